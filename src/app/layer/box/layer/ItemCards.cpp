#include "app/layer/box/layer/ItemCards.h"

#include "app/i18n/i18n.h"
#include "app/layer/box/OpenBoxDefined.h"
#include "app/layer/weapon/WeaponDefined.h"
#include "app/layer/weapon/WeaponModule.h"
#include "app/layer/weapon/view/WeaponLook.h"
#include "app/layer/weapon/vm/WeaponCellVM.h"
#include "app/ui/Skydiving.h"
#include "app/utility/Sound.h"
#include "engine/Actions.h"
#include "engine/Director.h"
#include "engine/Sprite.h"
#include "engine/skeleton/Skeleton.h"
#include "game/tables/RoleIds.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Look.h"

namespace {
using OpenBoxDefined::ItemTypes;

constexpr int TwoPartDance = 9026;
constexpr float HeroTimeToLook = 1.4f;
constexpr Vec2 Feet{0, -165};
constexpr std::string_view UsualPattern = "#main_bg_sprite.png";
constexpr Color MeadowGround{43, 154, 21};

std::shared_ptr<Node> createMeadow() { return OpenBoxDefined::CreateBg(UsualPattern, MeadowGround); }

// `at` is the place of the figure's feet on the content.
std::shared_ptr<Node> createFigure(std::string_view path, std::string_view skin, std::string_view animation,
                                   Vec2 at = Feet, float scale = 1) {
    const auto content = Node::create();
    const auto figure = content->addChild(Skeleton::createUnshared(path), {.at = at, .scale = scale, .name = "figure"});
    if (!skin.empty()) figure->setSkin(skin);
    figure->play(animation, true);
    return content;
}

std::shared_ptr<Node> createHero(int heroId, std::string_view animation) {
    return createFigure(fmt::format("spine/mainPlayer/{}", heroId), "normal", animation);
}

std::shared_ptr<Node> createGun(int skinId) {
    const auto content = Node::create();
    content->addChild(Sprite::create(WeaponPicture(skinId)), {.scale = 1.6f})->setFlippedX(true);
    content->addChild(OpenBoxDefined::CreateLightEffect(
        {{{-150, 110}, 0.6f}, {{160, 90}, 0.5f}, {{120, -105}, 0.6f}, {{-130, -90}, 0.4f}, {{20, 140}, 0.5f}}));
    return content;
}

LocalText nameOf(const ItemTextInfo& info) { return ReadyText(info.name); }
LocalText textOf(const ItemTextInfo& info, const char* usual = "") {
    return info.description.empty() ? LocalText(usual) : ReadyText(info.description);
}
} // namespace

GetNewBrawlers::GetNewBrawlers(int heroId) {
    const int id = heroId < RoleIds ? RoleIds + heroId : heroId;
    const ItemTextInfo texts = i18n::getRoleInfo(id);
    const auto panel = _CreatePanel();
    panel->addChild(label(ReadyText(texts.nickname), {50, Colors::White, 3}, 600), Vec2{0, 110});
    panel->addChild(label(nameOf(texts), {25, Palette::Gold}, 600), Vec2{0, 62});
    panel->addChild(paragraph(textOf(texts), {28, Colors::White}, {600, 170}, Align::Center),
                    {.at = Vec2{0, 32}, .anchor = Anchor::Top});
    _Present(OpenBoxDefined::CreateBg(UsualPattern, {82, 150, 49}), createHero(id, "await"), panel);
    _AddHint();
    playEffect(localSound("effect_get_brawler"));
    OnCloseSwitch(HeroTimeToLook);
}

void GetNewBrawlers::_AddHint() {
    using namespace Actions;
    const auto hint = addChild(label("点击任意区域继续", Style::Heading), Vec2{0, 85 - Director::size().height / 2});
    hint->setVisible(false);
    hint->runAction(sequence({delay(0.5f), show(), repeat(sequence({delay(1), fadeTo(0.6f, 100), fadeIn(0.5f)}), 14)}));
}

GetNewWeapons::GetNewWeapons(int weaponId) {
    const auto cell = GetWeaponModuleInstance().GetWeaponVM(weaponId);
    const ItemTextInfo texts = i18n::getWeaponInfo(weaponId);
    const WeaponRarity& rarity = WeaponDefined::RarityInfo(cell ? cell->Info().rarity : 1);
    _Present(createMeadow(), createGun(weaponId),
             _CreatePanel({.title = ReadyText(cell ? cell->Info().name : texts.name),
                           .text = ReadyText(cell ? cell->Info().desc : texts.description),
                           .note = LocalText(rarity.title),
                           .noteColor = rarity.font}));
    playEffect(localSound("effect_get_weapon"));
}

GetNewWeaponPaint::GetNewWeaponPaint(int skinId) {
    const ItemTextInfo texts = i18n::getWeaponInfo(skinId);
    _Present(createMeadow(), createGun(skinId),
             _CreatePanel({.title = nameOf(texts),
                           .text = textOf(texts),
                           .note = "枪械皮肤",
                           .noteColor = WeaponDefined::RarityInfo(1).font}));
    playEffect(localSound("effect_get_weapon"));
}

GetDance::GetDance(const Data& data) {
    const ItemTextInfo texts = i18n::getItemInfo(data.id);
    _Present(createMeadow(), createHero(data.role, fmt::format("dance_{}", data.id)),
             _CreatePanel({nameOf(texts), textOf(texts)}));
}

GetNewDance::GetNewDance(int danceId) {
    const ItemTextInfo texts = i18n::getItemInfo(danceId);
    const int hero = OpenBoxDefined::GetBrawlerInfoByDanceId(danceId).brawler;
    const auto content = createHero(hero, fmt::format("dance_{}", danceId));
    if (danceId == TwoPartDance) {
        auto& figure = static_cast<Skeleton&>(*content->childByName("figure"));
        figure.play("dance_9026a", false);
        figure.onComplete([&figure](const SkeletonEvent& event) {
            if (event.animation == "dance_9026a") figure.play("dance_9026b", true);
        });
    }
    _Present(createMeadow(), content, _CreatePanel({nameOf(texts), textOf(texts)}));
}

GetNewFlag::GetNewFlag(int flagId) {
    const ItemTextInfo texts = i18n::getItemInfo(flagId);
    _Present(createMeadow(), createFigure(fmt::format("spine/mainFlag/{}", flagId), {}, "fly", {0, -165}, 1.35f),
             _CreatePanel({nameOf(texts), textOf(texts, "FlagUse")}), -420);
}

GetNewParachute::GetNewParachute(int id) {
    const ItemTextInfo texts = i18n::getItemInfo(id);
    const auto content = Node::create();
    content->addChild(createSkydiving(id), {.at = Vec2{0, -150}, .scale = 1.7f})->player->setSkin("green");
    _Present(createMeadow(), content, _CreatePanel({nameOf(texts), textOf(texts, "ParachuteUse")}));
}
