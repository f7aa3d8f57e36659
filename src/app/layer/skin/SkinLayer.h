// The roster page: the dungeon heroes in a list, the selected one on a stage, and beside it all that can be done with
// it. It opens from the hub's hero camp.
#pragma once

#include "app/layer/skin/SkinItem.h"
#include "game/ui/PageView.h"

class BitmapLabel;
class UINumbericalLabel;

class SkinLayer : public PageView {
public:
    SkinLayer() : PageView("SkinLayer", "Adventure Camp") {}

    void OnEnterContext(const ViewArgs& args) override;
    void OnExitContext() override;

private:
    void _Close() override;
    void _AddBackdrop();
    void _AddPower();
    void _AddDetails();
    void _OnSelectUpdate();
    void _OnShowLevelState();
    void showNewBrawler(int heroId);

    Weak<BitmapLabel> _powerLabel;
    Weak<Node> _addedPower;
    Weak<UINumbericalLabel> _addedNumber;
};
