#include "game/ui/equipment/EquipmentResolve.h"

#include "app/layer/Toast.h"
#include "engine/Actions.h"
#include "engine/Renderer.h"
#include "engine/Sprite.h"
#include "engine/ui/ClipRect.h"
#include "game/ui/dialog/Question.h"
#include "game/ui/equipment/data/EquipModule.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Globe.h"
#include "varogame/Look.h"
#include "varogame/UINumbericalLabel.h"

namespace {
constexpr float Slow = 50; // points a second
constexpr float Quick = 300;
constexpr float BitSize = 248;
constexpr float BoxSize = 120; // half of the mill's window
constexpr float BitHeight = 66;
constexpr float HeatTime = 0.3f;
constexpr float GrindTime = 1;
constexpr Vec2 MillPlace{EquipmentResolve::PanelSize.width / 2, 408};
constexpr float WindowDepth = 132; // from the picture's top to the window's middle
constexpr float DustDepth = 217;
constexpr float TogglePitch = 118;
constexpr float ToggleY = 208;
constexpr Vec2 ButtonPlace{EquipmentResolve::PanelSize.width / 2, 98};
constexpr int OrnamentLayer = 5;
constexpr int BlockerLayer = 20;

EquipModule& pieces() { return *Globe::get<EquipModule>(); }
} // namespace

EquipmentResolve::EquipmentResolve() : _speed(Slow) {
    setSize(PanelSize);
    setAnchor(Anchor::Center);
    addChild(Sprite::create("#equip_top1.png"), Vec2{PanelSize.width / 2, PanelSize.height - 18}, OrnamentLayer);
    _AddMill();
    _AddToggles();
    _button = addChild(UIButton::create([this] { _OnClick(); }), {.at = ButtonPlace, .name = "salvage"});
    _button->initMuchSprite("#equip_btn_5_1.png", "#equip_btn_5_2.png");
    const ButtonLabel caption{.text = "Salvage", .size = 34, .offset = {0, 4}, .outline = {Palette::Ink, 3}};
    _button->addSelectLabel(caption);
    _button->addNormalLabel(caption);
    _blocker = addChild(ButtonFactory::touchFullScreenButton(), PanelSize.center(), BlockerLayer);
    _blocker->setVisible(false);
    keep(pieces().resolveSelectCount.bind([this](int count) { _UpdateResolveCount(count); }));
}

void EquipmentResolve::_AddMill() {
    const auto mill = addChild(Sprite::create("bg/equip_resolve_bg.png"), MillPlace);
    const float middle = mill->width() / 2;
    const auto window = mill->addChild(ClipRect::create({2 * BoxSize, BitHeight}),
                                       Vec2{middle - BoxSize, mill->height() - WindowDepth - BitHeight / 2});
    for (auto& bit : _bits) {
        bit =
            window->addChild(Sprite::create("#equip_bit.png"), {.at = Vec2{0, BitHeight / 2}, .anchor = Anchor::Left});
        const auto light = bit->addChild(Sprite::create("#equip_bit_light.png"), bit->size().center());
        light->setBlend(Blend::Additive);
        light->setOpacity(0);
        _lights.push_back(light);
    }
    _bits[0]->setX(BoxSize);
    _MoveBits(0);
    scheduleUpdate([this](float dt) { _MoveBits(dt); });

    const Vec2 tray{middle, mill->height() - DustDepth};
    mill->addChild(Sprite::create("#main_stone.png"), {.at = tray - Vec2{62, 0}, .scale = 0.75f});
    _ore = mill->addChild(UINumbericalLabel::create({.font = "fonts/lv_numbers.fnt", .size = 32}),
                          {.at = tray + Vec2{22, 0}, .name = "ore"});
    _ore->shrinkToWidth(124);
}

// Both strips jump back by a whole length, so that the window never shows an end.
void EquipmentResolve::_MoveBits(float dt) {
    float lead = _bits[0]->position().x + dt * _speed;
    while (lead > 2 * BoxSize) lead -= BitSize;
    _bits[0]->setX(lead);
    _bits[1]->setX(lead - BitSize);
}

void EquipmentResolve::_AddToggles() {
    constexpr int Count = EquipDefined::QualityTypes::Orange;
    _toggles.resize(Count);
    for (int i = 0; i < Count; ++i) {
        Toggle& toggle = _toggles[i];
        toggle.quality = i + 1;
        const Vec2 place{PanelSize.width / 2 + TogglePitch * (static_cast<float>(i) - 1.5f), ToggleY};
        const bool outer = i == 0 || i == Count - 1;
        addChild(Sprite::create(outer ? "#equip_btn_bg5.png" : "#equip_btn_bg6.png"), place)
            ->setFlippedX(i >= Count / 2);
        toggle.light = addChild(Sprite::create(fmt::format("#equip_btn_bg_q{}.png", toggle.quality)), place);
        toggle.light->setVisible(false);

        const std::string quality = EquipDefined::ConverQuality(toggle.quality);
        const auto button =
            addChild(UIButton::create([this, &toggle] { _OnClickSelect(toggle); }), {.at = place, .name = quality});
        button->initMuchSprite(fmt::format("#equip_btn_q{}_1.png", toggle.quality),
                               fmt::format("#equip_btn_q{}_2.png", toggle.quality));
        const ButtonLabel caption{
            .text = LocalText(quality), .size = 22, .offset = {0, 3}, .outline = {Palette::Ink, 2}};
        button->addSelectLabel(caption);
        button->addNormalLabel(caption);
    }
}

void EquipmentResolve::_Switch(Toggle& toggle, bool on) {
    toggle.on = on;
    toggle.light->setVisible(on);
}

void EquipmentResolve::_OnClickSelect(Toggle& toggle) {
    using EquipDefined::SelectState;
    _Switch(toggle, !toggle.on);
    pieces().ResolveSelectGroup(toggle.quality, toggle.on ? SelectState::Select : SelectState::Normal);
}

void EquipmentResolve::_UpdateResolveCount(int count) {
    if (count <= 0) {
        for (Toggle& toggle : _toggles) _Switch(toggle, false);
        _Rest();
    }
    _ore->setNumber(pieces().GetResolveNumber().ore);
}

void EquipmentResolve::_OnClick() {
    if (_speed == Quick) return;
    if (pieces().ResolveSelectCount() <= 0) return Toast::show("EquipChooseToSalvage");
    if (pieces().GetHeighSelectResolve().empty()) return _RunResolve();
    askPlayer({.text = "您分解的装备中含有稀有装备， 是否确认分解？",
               .onYes =
                   [panel = Weak<EquipmentResolve>(this)] {
                       if (panel) panel->_RunResolve();
                   },
               .title = "提示",
               .yes = "确认"});
}

void EquipmentResolve::_RunResolve() {
    // A new list may have taken the ticks away during the question.
    if (pieces().ResolveSelectCount() <= 0) return;
    _blocker->setVisible(true);
    _speed = Quick;
    _ShowHeat(true);
    _sending = after(GrindTime, [this] {
        const auto rest = [panel = Weak<EquipmentResolve>(this)] {
            if (panel) panel->_Rest();
        };
        // Not sent while the server still owes the reply to an earlier salvage.
        if (!pieces().SendResolve({.control = _button, .onGivenUp = rest})) _Rest();
    });
}

void EquipmentResolve::_Rest() {
    stopAction(_sending);
    _blocker->setVisible(false);
    if (_speed == Slow) return;
    _speed = Slow;
    _ShowHeat(false);
}

void EquipmentResolve::_ShowHeat(bool hot) {
    for (const auto& light : _lights) {
        light->stopAllActions();
        light->runAction(Actions::fadeTo(HeatTime, hot ? 255 : 0));
    }
}
