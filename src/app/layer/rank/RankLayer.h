// The first generation's leaderboard: how far players, and pairs, have come in this week's dungeons.
#pragma once

#include <map>
#include <memory>

#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "game/ui/PageView.h"

class ListView;
class UILanguageLabel;

namespace classic {

class RankLayer : public PageView {
public:
    static constexpr std::string_view RouteKey = "ClassicRankLayer";

    RankLayer() : PageView(std::string(RouteKey), "rank") {}

    void OnEnterContext(const ViewArgs& args) override;
    void OnExitContext() override;

    // "Whispering Woods floor 3", from the dungeon and the floor in one number.
    static std::string getRankInfoByCount(int64_t count);

private:
    // A board's `rankModel`, 1 for single players and 2 for pairs, times 10, and its `rankType`.
    using Tag = int;
    struct Board {
        Weak<ListView> list;
        Weak<Node> loadSign; // the last item, while more rows may follow
        int rows = 0;
        std::optional<record::RankInfo> own;
    };

    void _AddTabs();
    void _AddList(Tag tag);
    void _AddHeader();
    void _AddOwnRank();

    void _Choose(int listType);
    void showChildListLayer();
    void _Ask(Tag tag, int startRow, bool isQuiet = false);
    void _AskAgain();
    void receiveRankList(const GC_RANK_LIST& reply);
    void refreshRankList(Board& board, const GC_RANK_LIST& reply);
    void _AskForMore(Tag tag);
    void setCurrInfo(const record::RankInfo& own, Tag tag);

    int _listType = 1;
    std::map<Tag, Board> _boards;
    Weak<Node> _content;
    Weak<Node> _ownRank;
    Weak<UILanguageLabel> _nameTitle, _noStats, _ownPlace, _ownRecord;
};

} // namespace classic
