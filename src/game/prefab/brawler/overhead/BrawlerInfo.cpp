#include "game/prefab/brawler/overhead/BrawlerInfo.h"

#include "app/events/PlayerEvents.h"
#include "app/i18n/i18n.h"
#include "app/manager/EventManager.h"
#include "app/utility/UserInfo.h"
#include "engine/Sprite.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/text/Label.h"
#include "game/catalogue/GameDebugData.h"
#include "game/esc/elements/BrawlerRecords.h"
#include "game/prefab/brawler/data/BrawlerData.h"
#include "game/ui/main/MainViewModule.h"
#include "game/ui/photo/PhotoCache.h"
#include "game/utility/SceneRoots.h"

namespace {
constexpr float NameY = 5;
constexpr int BelowBars = 30;
constexpr int GrandTitle = 24; // the only animated title
} // namespace

void InfoLabel::_AddName(std::string_view text, float y) {
    _name = addChild(Label::create({.text = std::string(text), .size = 15, .outline = {Colors::Black, 1}}), Vec2{0, y});
}

void InfoLabel::SetName(std::string_view text) { _name->setString(text); }
void InfoLabel::SetSelf() { _name->setColor({71, 255, 80}); }
void InfoLabel::SetNormal() { _name->setColor(Colors::White); }
void InfoLabel::SetBuddy() { _name->setColor({71, 255, 227}); }

void BrawlerInfo::AddElementCompoent(component::Element& elementC) {
    elementC.sleeping = true;
    const BrawlerData& data = *Owner().Get<component::Brawler>()->data;
    _AddName(data.Name(), NameY);
    if (const auto sex = Data<element::BrawlerInfo>().sex) _AddSex(*sex);
    if (data.Id() == UserInfo::getUserId()) {
        SetSelf();
        listen<CHANGE_NAME>(this, [this] { SetName(UserInfo::getUserName()); });
    } else if (MainViewModule::get().Team().IsInTeammate(data.Id())) {
        SetNormal();
    }
    // Only Chinese players see titles.
    if (i18n::IsCN()) keep(data.title.watch([this](int id) { ShowTitle(id); }));
    keep(data.heroId.watch([this](int heroId) { _UpdateHero(heroId); }));
}

void BrawlerInfo::_AddSex(int sex) {
    addChild(G_PhotoCache::CreateSexSign(sex),
             {.at = Vec2{-_name->width() / 2, NameY}, .anchor = Anchor::Right, .scale = 0.7f});
}

void BrawlerInfo::ShowTitle(int id) {
    if (_title) _title->removeFromParent();
    if (id == GrandTitle) {
        const auto spine = G_Utility::CreateSpineNoCache("spine/mainUI/shenhaochenhao");
        spine->play("animation", true);
        _title = addChild(spine, {.at = Vec2{0, 20}, .scale = 1.3f});
    } else if (const Frame logo = Pictures::find(fmt::format("#title_logo_{}.png", id))) {
        _title = addChild(Sprite::create(logo), {.at = Vec2{0, 40}, .scale = 0.8f});
    }
}

void BrawlerInfo::_UpdateHero(int heroId) {
    if (const ModelEntry* hero = G_GameDebugData::GetBrawler(heroId)) setPosition({0, hero->hpPos - BelowBars});
}

void BrawlerBattleInfo::AddElementCompoent(component::Element& elementC) {
    constexpr float Height = 118;
    elementC.sleeping = true;
    _AddName(Owner().Get<component::Brawler>()->name, Height);
    if (Owner().Get<component::SelfTag>()) SetSelf();
}
