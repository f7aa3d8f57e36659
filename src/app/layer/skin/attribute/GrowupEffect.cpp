#include "app/layer/skin/attribute/GrowupEffect.h"

#include "engine/Actions.h"
#include "engine/NineSlice.h"
#include "engine/ui/ClipRect.h"

namespace {
constexpr float Inset = 8;
constexpr int FullGlow = 178;

struct ArrowPath {
    float start; // in widths of the bar, from its center
    float end;   // in points
};
constexpr std::array<ArrowPath, 3> Paths{{{0.30f - 1.5f, 340.2f}, {0.45f - 1.5f, 358.56f}, {0.72f - 1.5f, 378}}};

Color lighter(Color color) {
    const auto half = [](uint8_t part) { return static_cast<uint8_t>((part + 255) / 2); };
    return {half(color.r), half(color.g), half(color.b)};
}

Action flash() {
    using namespace Actions;
    return sequence({fadeTo(GrowupEffect::GrowupFlash, FullGlow), fadeTo(GrowupEffect::GrowupFlash, 0)});
}
} // namespace

GrowupEffect::GrowupEffect(Size valueBox, Color tint) {
    const Size size{valueBox.width - Inset, valueBox.height - Inset};
    setSize(size);
    setAnchor(Anchor::Center);
    _bar = addChild(NineSlice::create("#public_white_fillet.png", size), size.center());
    _bar->setColor(tint);
    _bar->setOpacity(0);
    const auto window = addChild(ClipRect::create(size));
    for (size_t i = 0; i < _arrows.size(); ++i) {
        _arrows[i] = window->addChild(Sprite::create("#skin_dialog_arrows1.png"),
                                      Vec2{size.width * (0.5f + Paths[i].start), size.height / 2});
        _arrows[i]->setColor(lighter(tint));
    }
}

void GrowupEffect::RunArrowAction() {
    for (size_t i = 0; i < _arrows.size(); ++i) {
        const Vec2 centre = size().center();
        _arrows[i]->stopAllActions();
        _arrows[i]->setPosition(centre + Vec2{width() * Paths[i].start, 0});
        _arrows[i]->runAction(Actions::moveTo(2 * GrowupFlash, centre + Vec2{Paths[i].end, 0}));
    }
}

void GrowupEffect::RunFlashAction(float delay, float endDelay) {
    using namespace Actions;
    const Action sweep = call([this] { RunArrowAction(); });
    const auto cycle = [sweep](Node& bar) {
        bar.runAction(
            forever(sequence({flash(), Actions::delay(GrowupFlash), sweep, flash(), Actions::delay(GrowupFlash)})));
    };
    _bar->runAction(sequence({Actions::delay(delay), sweep, flash(), Actions::delay(endDelay), callWith(cycle)}));
}
