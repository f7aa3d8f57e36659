// The small panel of the main menu that names the current step of the hub's step guide. A tap on it leads the hero to
// the building of that step. The main menu removes the panel on GUIDE_COMPLETED.
#pragma once

#include "engine/Node.h"

class UILanguageLabel;

class GuideInfomationBar : public Node {
public:
    static std::shared_ptr<GuideInfomationBar> Create();

    GuideInfomationBar();

    // Shows the current step, or ends the guide after the last one. Runs by itself whenever the step changes.
    void UpdateView();

protected:
    void onEnterTransitionFinish() override;
    void onExit() override;

private:
    static constexpr int UpdateCount = 60 * 15;

    void _AddPanel();
    void _AddTip();
    void autoGoSpet();
    void update();
    // Hides the hint. With a duration, shows the hint for that long first.
    void Destory(Node& hint, float duration = 0);

    std::shared_ptr<Node> _panel;
    std::shared_ptr<Node> _tip;
    std::shared_ptr<UILanguageLabel> _title;
    std::shared_ptr<UILanguageLabel> _content;
    int _updateCount = 0; // frames without a new step
};
