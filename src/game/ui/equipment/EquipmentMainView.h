// The forge's page. On the left the worn pieces, the furnace or the mill, by tab; on the right the pieces that can be
// put on, strengthened or salvaged there.
#pragma once

#include "game/ui/PageView.h"
#include "game/ui/load/task/LoadTextureTask.h"

class EquipData;
class EquipmentTable;
class RadioGroup;
class UIButton;

class EquipmentMainView : public PageView {
public:
    static constexpr int WearTab = 1, ForgeTab = 2, SalvageTab = 3;

    EquipmentMainView() : PageView("EquipmentMainView", "Forge") {}

    // `args` may hold the first tab.
    void OnEnterContext(const ViewArgs& args) override;
    void OnExitContext() override;

private:
    void OnFMessage_Progress(const LoadTextureTask::Progress& message);
    void OnFMessage_Complete();
    void _AddBoard();
    void _OnClickChange(int index, EquipData* params = nullptr);
    std::shared_ptr<Node> _CreateLeftView(int index, EquipData* params);
    void checkRed(int index);
    void _Close() override;

    int _firstTab = WearTab;
    std::shared_ptr<LoadTextureTask> _loadTask;
    Weak<UIButton> _topTouchMask; // while the pictures load
    Weak<Node> _view;
    Weak<Node> _leftView; // the present tab's; none before the first has opened
    Weak<EquipmentTable> _tableView;
    Weak<RadioGroup> _radioGroup;
};
