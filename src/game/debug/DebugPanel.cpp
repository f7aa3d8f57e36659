#include "game/debug/DebugPanel.h"

#include "config.h"
#include "engine/Director.h"
#include "engine/Modules.h"
#include "varogame/ButtonFactory.h"

namespace {

constexpr Size PanelButton{214, 76};
constexpr int ButtonsInRow = 6;

struct PanelOnScreen {
    DebugPanel* panel = nullptr;
    Weak<Node> root;
};

// The button's place from the screen's upper left corner. Numbers count from 1.
Vec2 placeInMenu(int number) {
    const int row = number / ButtonsInRow;
    const int column = number % ButtonsInRow + (row > 0 ? 1 : 0);
    return {210.f * static_cast<float>(column) - 100, -45 - 70.f * static_cast<float>(row)};
}

} // namespace

DebugPanel* DebugPanel::Current() {
    const auto& [panel, root] = Modules::get<PanelOnScreen>();
    return root ? panel : nullptr;
}

void DebugPanel::OnEnterContext(const ViewArgs& args) {
    ViewContext::OnEnterContext(args);
    Modules::get<PanelOnScreen>() = {this, Root()};
}

bool DebugPanel::Run(std::string_view operation) {
    const auto found = _operations.find(operation);
    if (found == _operations.end()) {
        Print(fmt::format("there is no operation {}", operation));
        return false;
    }
    found->second();
    return true;
}

std::shared_ptr<Node> DebugPanel::_AddButtons(std::span<const Button> buttons) {
    const Size screen = Director::size();
    const auto menu = Add(Node::create(), {.at = Vec2{0, screen.height}});
    menu->setScale(std::min(1.f, screen.width / CONFIG_SCREEN_WIDTH));
    for (int number = 1; const auto& [label, operation] : buttons) {
        menu->addChild(
            ButtonFactory::createNormalYellowLabelButton(PanelButton, label, [this, operation] { Run(operation); }),
            placeInMenu(number++));
    }
    menu->cascadeOpacityThroughout();
    return menu;
}
