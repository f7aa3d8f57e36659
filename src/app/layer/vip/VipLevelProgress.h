// The player's VIP level, and how much is still to pay for the next.
#pragma once

#include "engine/Node.h"

class Label;
class ProgressBar;
class UILanguageLabel;
class UINumbericalSprite;

class VipLevelProgress : public Node {
public:
    VipLevelProgress();

    void setLevel(int level);
    void setPay() { refresh(); }

private:
    void addHelp();
    void refresh();

    std::shared_ptr<UINumbericalSprite> _number;
    std::shared_ptr<ProgressBar> _bar;
    std::shared_ptr<UILanguageLabel> _hint;
    std::shared_ptr<UILanguageLabel> _next; // null at the top
};
