// The data of the leaderboard screen: the boards that the server has opened, the rows of the current one, page by page,
// the player's own entry, and the time until the board is reset. It lives as long as the screen.
#pragma once

#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <vector>

#include "game/rank/data/RankCellData.h"
#include "game/tables/RankAwardData.h"
#include "game/tables/RankDefined.h"
#include "varogame/BindArray.h"

class RankLayerDataManager : public std::enable_shared_from_this<RankLayerDataManager> {
public:
    using Rows = BindArray<std::shared_ptr<RankCellData>>;

    // Open: the very first page. Rank: the first page of another board or level, or of the same one again. Push: a
    // later page.
    enum class FinishTypes { Open = 1, Rank, Push };
    // The number of rows on a page.
    static constexpr int Length = 12;

    // A title for certain places on a board.
    struct TitleEntry {
        std::string text; // the places, as they are shown
        int titleId = 0;
        int num = 0; // the last place of this entry and those before it
    };

    // Made at the first call after a `clear`.
    static RankLayerDataManager& getInstance();
    RankLayerDataManager();

    void RegisterFinishEvent(std::function<void(FinishTypes)> listener) { _finishCallFunc = std::move(listener); }
    // Asks which boards are open, and then for the first page of the first.
    void OpenListMsg();
    // Requests the board at position `listType` of the open list (from 1), and its level, if one was chosen. For the
    // current board and level this is the next page. Does nothing while a page is on its way.
    void GetListMsg(int listType, std::optional<int> raidsId = {});
    // Updates the countdown. At its end the board is requested again.
    void UpdateTime();
    void clear();

    int RankType() const { return _at.rankType; }
    int getListType() const { return _at.listType; }
    int RaidsId() const { return _raidsId; }
    const Rows& DataArray() { return _DataListCell[_at.rankType]; }
    // False only for a board of pairs.
    bool IsSingleRank() const;
    static bool IsSkipmatch(int rankType);
    const std::vector<int>& getRankTypeArray() const { return _RankTypeArray; }
    // Null while that board isn't open.
    const record::RankOpen* RaidsInfo(int rankType) const;
    std::vector<int> getRaidsArray(int rankType) const;
    // 0 without levels.
    int getFirstRaids(int rankType) const;
    // Null before the first page.
    const record::RankInfo* getPlayerRank() const { return _PlayerRank ? &*_PlayerRank : nullptr; }

    // The rewards and the title for that place on the current board. Empty, and 0, if there are none.
    RankAwardData::Prizes AwardOf(int64_t rank) const;
    int TitleOf(int64_t rank) const;
    static std::vector<TitleEntry> gettitleData(int rankType);

    // The first remembers on this device which boards and levels were open. The second tells whether `list` differs
    // from them.
    void SetlockRankInfo() const;
    static bool ChecklockRankInfo(const GC_GET_RANK_OPEN_LIST& list);

    // Seconds; 0 or less: no countdown runs.
    Property<int> resetTime{0};

private:
    struct Place {
        int listType = 0;
        int rankType = RankTypes::None;
        int startRow = 0; // from 0, both included
        int endRow = 0;
        int raidsId = 0;

        bool Holds(const GC_RANK_LIST& page) const;
    };

    // Repeats the first request, or that at the end of the countdown, because the screen stays empty until they are
    // answered.
    void _AskAgain();
    void _OnReceiveOepnList(const GC_GET_RANK_OPEN_LIST& list);
    void _OnReceiveRankList(const GC_RANK_LIST& page);
    void _OnGivenUp();
    void _Refresh();
    void _AddRows(const GC_RANK_LIST& page);
    void _Finish(FinishTypes type);

    std::vector<int> _RankTypeArray;
    std::map<int, record::RankOpen> _DataListInfo;
    std::map<int, Rows> _DataListCell;
    Place _at;
    Place _before; // where `_at` was before the latest request
    int _raidsId = 6001001;
    int64_t _sysTime;
    bool _loading = false;
    bool _isQuiet = false; // the latest request was repeated automatically
    bool _isEnd = false;
    bool _isOutdated = false; // the rows are from before the end of the countdown
    int _getListCounter = 0;
    int _rewardGroup = 0;
    std::optional<record::RankInfo> _PlayerRank;
    std::vector<TitleEntry> _titleAward;
    std::function<void(FinishTypes)> _finishCallFunc;
    Connection _askAnew;
};
