#include "app/layer/weapon/view/WeaponBooth.h"

#include "app/layer/weapon/WeaponDefined.h"
#include "app/layer/weapon/view/RankEmblem.h"
#include "app/layer/weapon/view/WeaponCupsBar.h"
#include "app/layer/weapon/view/WeaponLevel.h"
#include "app/layer/weapon/view/WeaponLook.h"
#include "app/layer/weapon/vm/WeaponPropVM.h"
#include "engine/Actions.h"
#include "engine/Animation.h"
#include "engine/NineSlice.h"

namespace {
constexpr float StripHeight = 46;
constexpr float BoothWidth = WeaponBooth::BoothSize.width;
constexpr float BoothTop = WeaponBooth::BoothSize.height;
} // namespace

WeaponBooth::WeaponBooth() {
    setSize(BoothSize);
    setAnchor(Anchor::Center);
    addChild(NineSlice::create("#weapon_panel.png", BoothSize), BoothSize.center());
    _rays = addChild(Sprite::create("#weapon_rays.png"), Vec2{BoothWidth / 2, 230});
    _rays->runAction(Actions::forever(Actions::rotateBy(40, 360)));

    const float stripY = BoothTop - StripHeight / 2;
    _strip =
        addChild(NineSlice::create("#weapon_rarity_bg.png", {BoothWidth, StripHeight}), Vec2{BoothWidth / 2, stripY});
    _rarity = addChild(label("", WeaponPlateText, 190), {.at = Vec2{18, stripY}, .anchor = Anchor::Left});
    _cupsGroup = addChild(Node::create(), Vec2{BoothWidth - 216, stripY});
    _cups = _cupsGroup->addChild(WeaponCupsBar::CreateByWidth(200));
    _cups->HideMax();
    _emblem = _cupsGroup->addChild(RankEmblem::Create(), Vec2{0, -2});

    const float nameY = BoothTop - StripHeight - 40;
    _name = addChild(label("", {30, Colors::White, 2, Colors::Black}, 270),
                     {.at = Vec2{18, nameY}, .anchor = Anchor::Left, .name = "name"});
    _level = addChild(WeaponLevel::Create(), Vec2{BoothWidth - 78, nameY - 8});
}

void WeaponBooth::SetVM(std::shared_ptr<WeaponPropVM> vm) {
    _vm = std::move(vm);
    _link = _vm->level.bind([this](int) { OnUpgrade(); });
    SetInfo(_vm->Info());
}

void WeaponBooth::SetInfo(const WeaponPropInfo& info) {
    const WeaponRarity& rarity = WeaponDefined::RarityInfo(info.rarity);
    _strip->setColor(rarity.bg);
    _rays->setColor(rarity.bg);
    _rarity->setStringByKey(LocalText(rarity.title));
    _rarity->setColor(rarity.font);
    _name->setMyString(info.name);
    _level->SetLevel(info.lv);
    _cupsGroup->setVisible(info.lv > 0);
    if (info.lv <= 0) return;
    _cups->SetCups(info.cups, info.cupsMin, info.cupsMax);
    _emblem->SetRank(info.rank);
}

void WeaponBooth::OnUpgrade() {
    using namespace Actions;
    _level->SetLevel(_vm->Info().lv);
    const auto burst = addChild(Sprite::create("#big_effect_1.png"), {.at = BoothSize.center(), .scale = 2.f, .z = 9});
    burst->runAction(sequence({Actions::animate(Animation::numbered("big_effect_%d.png", 1, 9, 0.09f)), removeSelf()}));
}
