// Ready-made phrases over the match's chat panel. Its origin is the tip that points down at the button which opened it.
#pragma once

#include <functional>
#include <string>

#include "engine/Node.h"

namespace classic {

class QuickChatLayer : public Node {
public:
    static std::shared_ptr<QuickChatLayer> Create() { return std::make_shared<QuickChatLayer>(); }

    QuickChatLayer();

    // `callback` gets the chosen phrase; then the window closes.
    void AddSelectCallFunc(std::function<void(const std::string& phrase)> callback) {
        _selectCallFunc = std::move(callback);
    }

private:
    void _OnSelect(const std::string& phrase);

    std::function<void(const std::string& phrase)> _selectCallFunc;
};

} // namespace classic
