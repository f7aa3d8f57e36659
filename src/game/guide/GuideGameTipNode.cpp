#include "game/guide/GuideGameTipNode.h"

#include "app/i18n/i18n.h"
#include "engine/Actions.h"
#include "engine/NineSlice.h"
#include "varogame/RichLabel.h"

namespace {
constexpr Size TipSize{372, 117};
constexpr Size TipField{343, 89};
constexpr float TipTextWidth = 312;
constexpr const char* TipTexts[] = {"GuideTipNextFloor", "GuideTipAfterSkill", "GuideTipGrowth", "GuideTipShoot"};

std::vector<Vec2> arrowPlaces(int type) {
    switch (type) {
        case GuideGameTipNode::NextFloor:
            return {};
        case GuideGameTipNode::Growth:
            return {{-300, 80}, {0, 80}, {300, 80}};
        case GuideGameTipNode::AfterSkill:
            return {{100, -70}};
        default:
            return {{0, -70}};
    }
}
} // namespace

std::shared_ptr<GuideGameTipNode> GuideGameTipNode::Create(int type) {
    return std::make_shared<GuideGameTipNode>(type);
}

GuideGameTipNode::GuideGameTipNode(int type) : _type(type) {
    setSize(TipSize);
    Addbg();
    AddIcon();
    TipText();
    Addarrow();
}

void GuideGameTipNode::Addbg() {
    addChild(NineSlice::create("#dialog_bg1.png", TipSize))->setRotation(-2);
    addChild(NineSlice::create("#dialog_bg2.png", TipSize));
    addChild(NineSlice::create("#pb_rect_white.png", TipField))->setColor({161, 138, 114});
}

void GuideGameTipNode::AddIcon() {
    const bool isRight = _type == NextFloor;
    addChild(Sprite::create("#guide_icon1.png"), Vec2{isRight ? 201 : -196, 0})->setFlippedX(isRight);
}

void GuideGameTipNode::TipText() {
    if (_type < NextFloor || _type > Shoot) return;
    addChild(RichLabel::create(
        {.text = i18n::text(TipTexts[_type - 1]), .fontSize = 24, .maxWidth = TipTextWidth, .align = Align::Center}));
    if (_type != Shoot) return;
    const auto button = addChild(Sprite::create("#joystick_attack1.png"), {.at = Vec2{-73, 0}, .scale = 0.3f});
    button->addChild(Sprite::create("#joystick_grenade_btn2.png"), Vec2{79.5, 82.5});
}

void GuideGameTipNode::Addarrow() {
    using namespace Actions;
    for (const Vec2 place : arrowPlaces(_type)) {
        const auto arrow = addChild(Sprite::create("#guide_arrow.png"), place);
        arrow->setFlippedY(_type == Growth);
        arrow->runAction(forever(sequence({moveBy(0.9f, {0, -10}), delay(0.1f), moveBy(0.9f, {0, 10})})));
    }
}
