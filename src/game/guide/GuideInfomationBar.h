// The small panel of the main menu that names the present step of the hub's step guide, and on a tap leads the hero to
// the building that it asks for. The main menu takes it away on GUIDE_COMPLETED.
#pragma once

#include "engine/Node.h"

class UILanguageLabel;

class GuideInfomationBar : public Node {
public:
    static std::shared_ptr<GuideInfomationBar> Create();

    GuideInfomationBar();

    // Shows the present step; it follows every change by itself. After the last one it ends the guide.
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
    // Hides the hint; with a duration it shows it first, for so long.
    void Destory(Node& hint, float duration = 0);

    std::shared_ptr<Node> _panel;
    std::shared_ptr<Node> _tip;
    std::shared_ptr<UILanguageLabel> _title;
    std::shared_ptr<UILanguageLabel> _content;
    int _updateCount = 0; // frames without a new step
};
