// A countdown of the time that a section has left. Placed by its center.
#pragma once

#include <functional>

#include "engine/Node.h"

class UILanguageLabel;

class ShopCDTimeBar : public Node {
public:
    static std::shared_ptr<ShopCDTimeBar> Create() { return std::make_shared<ShopCDTimeBar>(); }
    ShopCDTimeBar();

    // Called once, when the time is over.
    void SetEndCallFunc(std::function<void()> onEnd) { _onEnd = std::move(onEnd); }
    // Counts down to `endTime`, a Unix time in seconds.
    void Run(int64_t endTime);

    // The time as a text with at most two units.
    static std::string getLabelStrBy(int64_t seconds);

private:
    void refresh();

    int64_t _endTime = 0;
    std::function<void()> _onEnd;
    std::shared_ptr<UILanguageLabel> _label;
};
