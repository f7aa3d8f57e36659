// The battle camp, where the player chooses the hero, parachute and flag for the battle mode: the showcase on the left,
// the choice on the right. Parachute and flag are told to the server at the tap, the hero when the camp is left.
#pragma once

#include "game/ui/PageView.h"

class BattleCaSkillsInfo;
class BattleCampsiteTable;
class GoodsDisplayNode;
class LoadTextureTask;
class RadioGroup;
struct GC_WEAR_NEW_EQUIPMENTS;

class BattleCampsiteView : public PageView {
public:
    BattleCampsiteView();

    void OnEnterContext(const ViewArgs& args) override;
    void OnExitContext() override;

    // From 1: heroes, parachutes, flags and props. Nothing happens while the page is still loading.
    void ShowTab(int index);

private:
    void OnFMessage_Complete();
    void AddBoards();
    void AddTabs();
    void _OnClickChange(int index);
    void updateUIByData();
    static void OnWorn(const GC_WEAR_NEW_EQUIPMENTS& reply);
    static void SendHero();

    std::shared_ptr<LoadTextureTask> _task;
    Weak<RadioGroup> _tabs;
    Weak<Node> _content;
    Weak<BattleCampsiteTable> _table;
    Weak<Node> _stage;
    Weak<GoodsDisplayNode> _showcase;
    Weak<BattleCaSkillsInfo> _skills;
};
