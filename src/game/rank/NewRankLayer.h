// The leaderboards over the lobby: a tab for each open board, its rows, which come a page at a time, and the player's
// own entry. The hub's ranking building opens them.
#pragma once

#include "game/rank/data/RankLayerData.h"
#include "game/ui/ViewContext.h"
#include "varogame/BindTableView.h"

class RankRaidsList;
class RankSelfInfo;
class RadioGroup;
class UIButton;
class UILanguageLabel;

class RankLayer : public ViewContext {
public:
    RankLayer() : ViewContext("RankLayer") {}

    void OnEnterContext(const ViewArgs& args) override;
    void OnExitContext() override;

private:
    using Finish = RankLayerDataManager::FinishTypes;
    using Table = BindTableView<std::shared_ptr<RankCellData>>;

    void _OnUpdate(float dt) override;
    void _Close();

    void _AddFrame();
    void initLeftButton();
    void initCentreLayer();
    std::shared_ptr<Table> _CreateTable(bool isSingle);
    void AddSelfInfo();
    void createHelpView();

    void _OnOpenFinish(Finish type);
    void showChildListLayer();
    void SetSelfInfo();
    void ClickHaveRaidsButton(int listType);
    void _ChooseRaids(int raidsId);
    void _OnScrollEvent(const Table& table);
    void _KeepRowsInView();
    void _UpdateRestTime(int seconds);
    static std::string _formattingTime(int seconds);

    RankLayerDataManager* _rankData = nullptr; // null unless the screen is open
    int _updateCount = 0;
    bool _runing = false; // the next page has been asked for
    std::optional<float> _showViewSize;

    Weak<Node> _content;
    Weak<RadioGroup> _tabs;
    Weak<RankRaidsList> _raids;
    Weak<Table> _single, _pairs;
    Weak<RankSelfInfo> _self;
    Weak<UILanguageLabel> _boardName, _valueTitle, _noStats, _countdownTitle, _restTime;
    Weak<Node> _countdown;
    Weak<UIButton> _help;
};
