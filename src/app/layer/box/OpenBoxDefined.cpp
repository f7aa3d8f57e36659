#include "app/layer/box/OpenBoxDefined.h"

#include "engine/ColorRect.h"
#include "engine/Director.h"
#include "engine/Sprite.h"

namespace {

constexpr float Reach = 1200;
constexpr float DriftSpeed = 20;

std::shared_ptr<Node> createPattern(std::string_view icon) {
    constexpr int Rows = 5, Columns = 7;
    constexpr float Pitch = 300, RowPitch = 200, Fall = 0.184f, Lean = 0.9f;
    const auto pattern = Node::create();
    for (int row = -Rows / 2; row <= Rows / 2; ++row) {
        // Whole icons further on, the pattern is the same.
        const float shift = std::remainder(Lean * RowPitch * static_cast<float>(row), Pitch);
        for (int column = -Columns / 2; column <= Columns / 2; ++column) {
            const float along = Pitch * static_cast<float>(column);
            pattern
                ->addChild(Sprite::create(icon),
                           Vec2{along - shift, -RowPitch * static_cast<float>(row) - Fall * along})
                ->setOpacity(30);
        }
    }
    return pattern;
}

} // namespace

std::shared_ptr<Node> OpenBoxDefined::CreateBg(std::string_view icon, Color bgColor) {
    const auto background = Node::create();
    const Size screen = Director::size();
    background->addChild(ColorRect::create(bgColor, screen),
                         {.at = Vec2{-screen.width / 2, -screen.height / 2}, .name = "bg"});
    for (const float start : {0.f, -Reach}) {
        Node& pattern = *background->addChild(createPattern(icon), Vec2{0, start});
        pattern.scheduleUpdate([&pattern](float dt) {
            const float y = pattern.position().y + DriftSpeed * dt;
            pattern.setY(y < Reach ? y : y - 2 * Reach);
        });
    }
    return background;
}
