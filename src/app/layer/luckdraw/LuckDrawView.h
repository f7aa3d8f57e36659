// The page of the two lucky wheels, which share one board. From the draw button until the prize is shown, a mask blocks
// every touch.
#pragma once

#include "app/layer/luckdraw/data/LuckDrawDataManager.h"
#include "game/ui/ViewContext.h"
#include "game/ui/load/task/LoadTextureTask.h"

class CCYBar;
class LuckDrawBoard;
class LuckDrawIce;
class LuckDrawLights;
class RadioGroup;
class UILanguageLabel;

class LuckDrawView : public ViewContext {
public:
    using Wheel = LuckDrawDataManager::Wheel;

    // The players' view tree and the developers' have different keys for this page.
    explicit LuckDrawView(std::string_view key) : ViewContext(std::string(key)) {}

    void OnEnterContext(const ViewArgs& args) override;
    void OnExitContext() override;
    // Shows a wheel, as its tab does. A page that is still loading will open with it.
    void Switch(Wheel wheel);

private:
    void _AddFrame();
    void _ListenToDraws();
    void _Close();
    void OnFMessage_Progress(const LoadTextureTask::Progress& message);
    void _OnLists(LuckDrawDataManager::Arrived arrived);

    void _AddBackground();
    void _AddContent();
    void _AddBoard();
    void _AddTabs();
    void _Show(Wheel wheel);

    void _Wait();
    void _OnResult(const LUCK_DRAW_ACTION& event);
    void _Land(int endId);
    void _Celebrate(int endId);
    void _Stop();
    void _OnDialogClosed(int left);
    void _UpdateIce(Wheel wheel, bool animated);

    std::shared_ptr<LoadTextureTask> _task;
    int _loadIndex = 0;
    std::optional<LuckDrawDataManager::Arrived> _lists; // once the wait for them is over
    std::optional<Wheel> _first;
    std::optional<Wheel> _shown;

    Weak<Node> _topTouchMask;
    Weak<CCYBar> _bar;
    Weak<LuckDrawBoard> _borad;
    Weak<LuckDrawLights> _lights;
    Weak<Node> _pointer;
    Weak<LuckDrawIce> _ice;
    Weak<RadioGroup> _tabs;
    Weak<UILanguageLabel> _refreshTips;
    Weak<Node> _select; // the panel of the wheel that is shown
};
