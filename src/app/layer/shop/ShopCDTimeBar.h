// The time that is left of a section. Placed by its centre.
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
    // To that second of the clock.
    void Run(int64_t endTime);

    // In at most two units.
    static std::string getLabelStrBy(int64_t seconds);

private:
    void refresh();

    int64_t _endTime = 0;
    std::function<void()> _onEnd;
    std::shared_ptr<UILanguageLabel> _label;
};
