// The progress display of the loading scenes: a framed bar at the foot of the screen, and a line above it.
#pragma once

#include "engine/Node.h"
#include "varogame/LocalText.h"

class ProgressBar;
class UILanguageLabel;

class LoadingBar : public Node {
public:
    static std::shared_ptr<LoadingBar> create();

    LoadingBar();

    void setText(const LocalText& text);
    void setPercent(float percent);
    // The bar and the line "LoadingPercent" for a share from 0 to 1.
    void showLoaded(float progress);
    void fill(float seconds, std::function<void()> done);
    // Leaves the line alone on the screen, for work whose progress is unknown.
    void setBarVisible(bool visible);

private:
    std::shared_ptr<Node> _frame;
    std::shared_ptr<ProgressBar> _bar;
    std::shared_ptr<Node> _plate; // keeps the line readable on a bright picture
    std::shared_ptr<UILanguageLabel> _label;
};
