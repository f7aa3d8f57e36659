#include "app/layer/skin/chip/SkinChip.h"

#include "app/layer/skin/data/SkinItemData.h"
#include "engine/Actions.h"
#include "engine/Animation.h"
#include "engine/text/BitmapLabel.h"
#include "engine/ui/Progress.h"
#include "varogame/Plate.h"

namespace {
constexpr Size BarSize{194, 34};
constexpr float IconSide = 62;
constexpr Color CountGround = Color::hex(0x3b6bb8).withAlpha(153);
constexpr const char* Numbers = "fonts/pb_outline_1.fnt";
constexpr float NumberScale = 0.75f;
} // namespace

SkinChip::SkinChip() {
    addProgress();
    addCount();
}

void SkinChip::addProgress() {
    Pictures::loadSheet("plist/frameAni_10001");
    _progressNode = addChild(Node::create());
    _progressNode->addChild(Sprite::create("#skin_chip_Sliderbg.png"));
    _bar = _progressNode->addChild(ProgressBar::create("#skin_chip_SliderIn1.png"));
    _sparkle = _progressNode->addChild(Sprite::create());
    _sparkle->runAction(
        Actions::forever(Actions::animate(Animation::numbered("#frameAni_10001_%d.png", 0, 19, 0.04f))));
    const auto number = [this](Vec2 at, Vec2 anchor) {
        return _progressNode->addChild(BitmapLabel::create({.font = Numbers}),
                                       {.at = at, .anchor = anchor, .scale = NumberScale});
    };
    _held = number({-7, 0}, Anchor::Right);
    number({}, Anchor::Center)->setString("/");
    _needed = number({7, 0}, Anchor::Left);
    _icon = _progressNode->addChild(Sprite::create(), Vec2{-BarSize.width / 2 - 12, 0});
}

void SkinChip::addCount() {
    _countNode = addChild(Node::create());
    _countNode->addChild(plate({150, 40}, CountGround));
    _countIcon = _countNode->addChild(Sprite::create(), Vec2{-51, 0});
    _count = _countNode->addChild(label({}, Style::Body, 84), {.at = Vec2{-17, 0}, .anchor = Anchor::Left});
}

void SkinChip::updateValue(const SkinItemData& hero) {
    const int held = hero.haveChipNumber.get();
    updateProgress(held, hero.skinChipNumber.get());
    for (Sprite* icon : {_icon.get(), _countIcon.get()}) {
        icon->setPicture(fmt::format("#skin_chip_{}.png", hero.RoleId()));
        icon->setScale(IconSide / icon->height());
    }
    _count->setMyString(fmt::format("x{}", held));
}

void SkinChip::updateProgress(int held, int needed) {
    const bool full = held >= needed;
    _bar->setPicture(full ? "#skin_chip_SliderIn2.png" : "#skin_chip_SliderIn1.png");
    _bar->setPercent(full ? 100 : 100.f * static_cast<float>(held) / static_cast<float>(needed));
    _sparkle->setVisible(full);
    _held->setString(std::to_string(held));
    _needed->setString(std::to_string(needed));
}

void SkinChip::showNode(Mode mode) {
    _progressNode->setVisible(mode == Mode::Progress);
    _countNode->setVisible(mode == Mode::Count);
}

void SkinChip::HidNode() {
    _progressNode->setVisible(false);
    _countNode->setVisible(false);
}
