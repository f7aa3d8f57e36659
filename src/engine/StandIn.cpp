#include "engine/StandIn.h"

#include "engine/Texture.h"
#include "engine/text/Label.h"

namespace {
constexpr float CornerRadius = 12;
constexpr float RimWidth = 3;
constexpr Size IconSize{64, 64};

struct Look {
    Size size;
    Color fill;
};

Look lookFor(std::string_view name) {
    const auto says = [name](std::string_view word) { return name.find(word) != name.npos; };
    if (says("btn") || says("button")) return {{180, 64}, Color::hex(0x4f8fe0)};
    if (says("bg") || says("panel")) return {{192, 128}, Color::hex(0x39456b)};
    return {IconSize, Color::hex(0x7b86ad)};
}

// How far the point lies inside the rounded box; negative outside.
float depthInside(Vec2 point, Size size) {
    const Vec2 fromCenter = point - size.center();
    const Vec2 pastCorner{std::max(std::abs(fromCenter.x) - size.width / 2 + CornerRadius, 0.f),
                          std::max(std::abs(fromCenter.y) - size.height / 2 + CornerRadius, 0.f)};
    return CornerRadius - pastCorner.length();
}
} // namespace

Frame makeStandIn(std::string_view name) {
    const auto [size, fill] = lookFor(name);
    Image image = Image::filled(static_cast<int>(size.width), static_cast<int>(size.height), fill);
    for (int y = 0; y < image.height; ++y) {
        for (int x = 0; x < image.width; ++x) {
            const float depth = depthInside({x + 0.5f, y + 0.5f}, size);
            const auto alpha = static_cast<uint8_t>(255 * std::clamp(depth, 0.f, 1.f));
            if (depth < RimWidth) image.at(x, y) = Color::hex(0x1f2340).withAlpha(alpha);
        }
    }
    return std::make_shared<SpriteFrame>(
        SpriteFrame{std::make_shared<Texture>(std::move(image)), {{}, size}, std::string(name), true});
}

void drawStandInName(std::string_view name, Size box, const DrawState& state) {
    if (lookFor(name).size != IconSize) return;
    std::string words(name.substr(0, name.rfind('.')));
    std::replace_if(
        words.begin(), words.end(), [](char c) { return c == '_' || c == '/'; }, ' ');
    Label label({.text = words, .size = 14, .align = Align::Center, .maxSize = box * 0.85f});
    label.setPosition(box.center());
    label.visit(state);
}
