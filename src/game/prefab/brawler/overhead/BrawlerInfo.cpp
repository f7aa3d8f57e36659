#include "game/prefab/brawler/overhead/BrawlerInfo.h"

#include "app/events/PlayerEvents.h"
#include "app/manager/EventManager.h"
#include "app/utility/UserInfo.h"
#include "engine/Sprite.h"
#include "engine/text/Label.h"
#include "game/catalogue/GameDebugData.h"
#include "game/prefab/brawler/data/BrawlerData.h"

namespace {
constexpr Color SelfColor{71, 255, 80};
constexpr float NameY = 5;
constexpr int BelowBars = 12;
constexpr int Male = 1;
} // namespace

void BrawlerInfo::AddElementCompoent(component::Element& elementC) {
    elementC.sleeping = true;
    const BrawlerData& data = *Owner().Get<component::Brawler>()->data;
    _name = addChild(Label::create({.text = data.Name(), .size = 18, .outline = {Colors::Black, 2}}), Vec2{0, NameY});
    if (const auto sex = Data<element::BrawlerInfo>().sex) _AddSex(*sex);
    if (data.Id() == UserInfo::getUserId()) {
        _name->setColor(SelfColor);
        listen<CHANGE_NAME>(this, [this] { SetName(UserInfo::getUserName()); });
    }
    keep(data.heroId.bind([this](int heroId) { _UpdateHero(heroId); }));
    _UpdateHero(data.HeroId());
}

void BrawlerInfo::SetName(std::string_view text) { _name->setString(text); }

void BrawlerInfo::_AddSex(int sex) {
    addChild(Sprite::create(sex == Male ? "#pb_gender_m.png" : "#pb_gender_w.png"),
             {.at = Vec2{-_name->width() / 2, NameY}, .anchor = Anchor::Right, .scale = 0.7f});
}

void BrawlerInfo::_UpdateHero(int heroId) {
    if (const ModelEntry* hero = G_GameDebugData::GetBrawler(heroId)) setPosition({0, hero->hpPos - BelowBars});
}
