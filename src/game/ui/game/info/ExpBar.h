// The player's level in this run, and the way to the next.
#pragma once

#include "engine/Node.h"

class ProgressBar;
class UILanguageLabel;

class ExpBar : public Node {
public:
    explicit ExpBar(int exp);

    // Ends a running growth, without its `done`.
    void Set(int exp);
    void GrowTo(int exp, std::function<void()> done);

private:
    void _Show(float exp);

    std::shared_ptr<ProgressBar> _fill;
    std::shared_ptr<Node> _badge;
    std::shared_ptr<UILanguageLabel> _levelLabel;
    std::shared_ptr<UILanguageLabel> _amount;
    float _exp = 0;
    int _level = 0;
};
