#include "varogame/BackKey.h"

#include "engine/Node.h"

void onBackKey(Node& node, std::function<bool()> handler) {
    node.setKeyHandler([handler = std::move(handler)](const KeyEvent& event) {
        return event.key == Key::Back && !event.pressed && handler();
    });
}
