#include "app/layer/box/layer/GetPowerPoints.h"

#include "app/i18n/i18n.h"
#include "app/layer/box/OpenBoxDefined.h"
#include "app/layer/main/mode/MovingIcon.h"
#include "app/layer/weapon/WeaponModule.h"
#include "app/layer/weapon/view/WeaponLook.h"
#include "app/layer/weapon/view/WeaponPowerBar.h"
#include "app/utility/Sound.h"
#include "engine/Actions.h"
#include "engine/text/BitmapLabel.h"
#include "engine/ui/Arrange.h"
#include "varogame/Plate.h"

namespace {
constexpr float PowerFrame = 1.f / 25;
constexpr float StartDelay = 8;
constexpr Color DeepRays{21, 47, 154}, PurpleRays{109, 54, 183}, BrightRays{162, 40, 220};
constexpr Size BadgeSize{205, 225}, BadgeInside{197, 217};
constexpr Vec2 BadgePlace{0, 82}, StripPlace{0, -52}, BarPlace{0, -185};

// `frames` are frames of this card.
Action wait(float frames) { return Actions::delay(frames * PowerFrame); }
Action grow(float frames, float x, float y) { return Actions::scaleTo(frames * PowerFrame, x, y); }

std::shared_ptr<Node> addHidden(Node& parent, std::shared_ptr<Node> node, Vec2 at) {
    node->setVisible(false);
    return parent.addChild(std::move(node), at);
}

void enterBadge(Node& badge) {
    using namespace Actions;
    badge.setVisible(true);
    badge.setPosition(BadgePlace - Vec2{0, 336});
    badge.setRotation(-20.31f);
    badge.setScale(0.6f, 0.43f);
    badge.setSkewX(14.4f);
    badge.runAction(skewTo(5 * PowerFrame, 0));
    badge.runAction(rotateTo(5 * PowerFrame, 0));
    badge.runAction(sequence({moveTo(5 * PowerFrame, BadgePlace - Vec2{0, 26}), moveTo(5 * PowerFrame, BadgePlace)}));
    badge.runAction(sequence({grow(5, 1.12f, 1.31f), grow(3, 1.14f, 1.08f), grow(2, 1.2f, 1.2f), grow(13, 1.18f, 1.18f),
                              grow(3, 0.98f, 0.92f), grow(4, 1, 1)}));
    Node& mask = *badge.childByName("mask");
    mask.setColor({255, 0, 246});
    mask.setOpacity(110);
    mask.runAction(sequence({tintTo(8 * PowerFrame, Colors::White), fadeOut(2 * PowerFrame), wait(13),
                             fadeTo(4 * PowerFrame, 154), fadeOut(4 * PowerFrame)}));
}

void enterStrip(Node& strip) {
    using namespace Actions;
    strip.runAction(sequence({wait(19), show(), grow(0, 1, 0.57f), grow(1, 1, 1.6f), grow(2, 1, 1)}));
    Node& energy = *strip.childByName("energy");
    energy.setVisible(false);
    energy.setScale(2);
    energy.runAction(sequence({wait(22), show(), grow(6, 0.96f, 0.96f), grow(2, 1, 1)}));
}

void enterBar(Node& bar) {
    using namespace Actions;
    bar.setScale(1.18f);
    bar.runAction(sequence({wait(37), show(), grow(2, 0.88f, 0.88f), grow(1, 1, 1)}));
}
} // namespace

GetPowerPoints::GetPowerPoints(int weaponId, int count) : _addCount(count) {
    using namespace Actions;
    const auto ground = addChild(OpenBoxDefined::CreateEmitBg(DeepRays, "#main_effect_bg_2.png"));
    ground->childByName("bg")->runAction(
        sequence({wait(10), tintTo(8 * PowerFrame, PurpleRays), tintTo(10 * PowerFrame, BrightRays),
                  tintTo(17 * PowerFrame, PurpleRays)}));
    _AddTitle();
    const auto root = addChild(Node::create(), Vec2{0, 50});
    const auto badge = addHidden(*root, _CreateBadge(weaponId), BadgePlace);
    const auto strip = addHidden(*root, _CreateStrip(), StripPlace);
    _power = _CreateBar(weaponId);
    addHidden(*root, _power, BarPlace);
    root->after(StartDelay * PowerFrame, [this, badge = badge.get(), strip = strip.get()] {
        enterBadge(*badge);
        enterStrip(*strip);
        enterBar(*_power);
    });
    after(1 + 40 * PowerFrame, [this, root = root.get()] { _SendEnergy(*root); });
    playEffect(localSound("effect_get_powers"));
}

void GetPowerPoints::_AddTitle() {
    using namespace Actions;
    const auto title =
        addChild(label("枪械能量", {64, Colors::White, 4}, 900), {.at = Vec2{0, 316}, .scale = 1.57f, .z = 1});
    title->setOpacity(135);
    title->runAction(sequence({grow(6, 0.79f, 0.79f), grow(2, 1, 1)}));
    title->runAction(fadeIn(6 * PowerFrame));
}

std::shared_ptr<Node> GetPowerPoints::_CreateBadge(int weaponId) const {
    const auto badge = Node::create();
    badge->addChild(plate(BadgeSize, Colors::White));
    badge->addChild(plate(BadgeInside, Colors::Black));
    badge->addChild(plate({189, 172}, {255, 229, 52}), Vec2{0, 18});
    badge->addChild(fit(Sprite::create(WeaponPicture(weaponId)), {172, 156}), Vec2{0, 18});
    badge->addChild(label(ReadyText(i18n::getWeaponInfo(weaponId).name), {18, Colors::White}, BadgeSize.width - 20),
                    Vec2{0, -90});
    badge->addChild(plate(BadgeSize, Colors::White), {.name = "mask"});
    badge->cascadeOpacityThroughout();
    return badge;
}

std::shared_ptr<Node> GetPowerPoints::_CreateStrip() const {
    const auto strip = Node::create();
    strip->addChild(Sprite::create("#open_box_power_bg_2.png"), {.anchor = Anchor::Top});
    const auto number = BitmapLabel::create({.text = fmt::format("+{}", _addCount), .font = NumberFont});
    number->setScale(0.8f);
    const auto icon = Sprite::create("#weapon_energy.png");
    icon->setScale(0.85f);
    strip->addChild(row({number, icon}, 8), {.at = Vec2{0, -36}, .anchor = Anchor::Center, .name = "energy"});
    return strip;
}

std::shared_ptr<WeaponPowerBar> GetPowerPoints::_CreateBar(int weaponId) const {
    const auto bar = WeaponPowerBar::CreateBySize();
    const auto info = GetWeaponModuleInstance().GetWeaponInfo(weaponId);
    if (info && !info->isMax) {
        bar->SetValues(info->power - _addCount, info->upgradePower);
    } else {
        bar->SetValues(0, 0);
    }
    return bar;
}

void GetPowerPoints::_SendEnergy(Node& root) {
    constexpr Vec2 BarIcon{-112, 0};
    root.addChild(MovingIcon::create({.count = _addCount,
                                      .type = MovingIcon::Type::Power,
                                      .startPos = BadgePlace - Vec2{0, 100},
                                      .endPos = BarPlace + BarIcon,
                                      .callBack = [this](int count) { _power->AddPower(count); },
                                      .startMaxRange = 200,
                                      .startDelayTime = 3 * PowerFrame,
                                      .spCount = 10}));
}
