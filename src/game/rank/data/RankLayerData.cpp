#include "game/rank/data/RankLayerData.h"

#include "app/events/LinkEvents.h"
#include "app/i18n/i18n.h"
#include "app/manager/EventManager.h"
#include "app/manager/data/TitleDataManager.h"
#include "app/utility/AskServer.h"
#include "app/utility/GameMarks.h"
#include "engine/Clock.h"
#include "engine/Find.h"
#include "engine/Log.h"
#include "engine/Modules.h"
#include "game/ClientConfig.h"

namespace {
struct RankDataSlot {
    std::shared_ptr<RankLayerDataManager> manager;
};

const char* logNameOf(int rankType) {
    const RankConfigInfo* board = RankConfigInfo::find(rankType);
    return board ? board->RankTypeText : "";
}

std::vector<int> lockSetOf(const std::vector<record::RankOpen>& boards) {
    std::vector<int> numbers;
    for (const record::RankOpen& board : boards) {
        numbers.push_back(board.rankType);
        if (RankLayerDataManager::IsSkipmatch(board.rankType))
            numbers.insert(numbers.end(), board.raidsIds.begin(), board.raidsIds.end());
    }
    std::ranges::sort(numbers);
    return numbers;
}
} // namespace

RankLayerDataManager& RankLayerDataManager::getInstance() {
    auto& manager = Modules::get<RankDataSlot>().manager;
    if (!manager) manager = std::make_shared<RankLayerDataManager>();
    return *manager;
}

RankLayerDataManager::RankLayerDataManager()
    : _sysTime(Clock::nowSeconds()), _askAnew(EventManager::addEventListener<ASK_ANEW>([this] { _AskAgain(); })) {
    logInfo("[RankLayerDataManager] 初始化");
}

void RankLayerDataManager::clear() {
    logInfo("[RankLayerDataManager] 销毁");
    const auto self = shared_from_this(); // the caller may be this object's own listener
    _finishCallFunc = nullptr;
    Modules::get<RankDataSlot>().manager = nullptr;
}

void RankLayerDataManager::_AskAgain() {
    if (_getListCounter > 0 && !_isOutdated) return;
    _isQuiet = true;
    _RankTypeArray.empty() ? OpenListMsg() : GetListMsg(std::max(1, _at.listType));
}

// If the screen was closed and opened again, it also accepts the reply to the first request.
void RankLayerDataManager::OpenListMsg() {
    const auto onReply = [](const GC_GET_RANK_OPEN_LIST& list) {
        if (const auto manager = Modules::get<RankDataSlot>().manager) manager->_OnReceiveOepnList(list);
    };
    askServer<GC_GET_RANK_OPEN_LIST>(CG_GET_RANK_OPEN_LIST{}, onReply,
                                     {.isQuiet = _isQuiet, .isLookUp = _isQuiet, .isRepeatable = true});
}

void RankLayerDataManager::_OnReceiveOepnList(const GC_GET_RANK_OPEN_LIST& list) {
    logInfo("[RankLayerDataManager] 收到所有榜单基本信息");
    _RankTypeArray.clear();
    for (const record::RankOpen& board : list.rankOpenArr) {
        const bool isListed = std::ranges::count(_RankTypeArray, board.rankType) > 0;
        // If a later version has added a board, this client knows neither its name nor its kind of row.
        if (!isListed && RankConfigInfo::find(board.rankType)) _RankTypeArray.push_back(board.rankType);
        _DataListInfo.emplace(board.rankType, board);
    }
    if (_RankTypeArray.empty()) return;
    SetlockRankInfo();
    if (_at.listType == 0) GetListMsg(1);
}

void RankLayerDataManager::GetListMsg(int listType, std::optional<int> raidsId) {
    if (_loading || listType < 1 || listType > static_cast<int>(_RankTypeArray.size())) return;
    const int rankType = _RankTypeArray[listType - 1];
    const bool isOther = rankType != _at.rankType || _isOutdated;
    const int level = isOther ? getFirstRaids(rankType) : raidsId.value_or(_raidsId);
    const bool isFirstPage = isOther || (IsSkipmatch(rankType) && level != _raidsId);
    if (!isFirstPage && _isEnd) return;

    _before = _at;
    const int startRow = isFirstPage ? 0 : _at.endRow + 1;
    _at = {listType, rankType, startRow, startRow + Length - 1, level};
    if (isFirstPage) _sysTime = Clock::nowSeconds();
    _loading = true;
    const CG_RANK_LIST request{IsSingleRank() ? 1 : 2, rankType, level, _at.startRow, _at.endRow};
    const auto onReply = [](const GC_RANK_LIST& page) {
        if (const auto manager = Modules::get<RankDataSlot>().manager) manager->_OnReceiveRankList(page);
    };
    const auto isAnswer =
        answerWith<GC_RANK_LIST>([place = _at](const GC_RANK_LIST& page) { return place.Holds(page); });
    const auto onGivenUp = [] {
        if (const auto manager = Modules::get<RankDataSlot>().manager) manager->_OnGivenUp();
    };
    askServer<GC_RANK_LIST>(request, onReply,
                            {.isQuiet = _isQuiet,
                             .isLookUp = _isQuiet,
                             .isRepeatable = true,
                             .isAnswer = isAnswer,
                             .onGivenUp = onGivenUp});
    logInfo("[RankLayerDataManager] {}:拉取 {}-{}, 副本: {}", logNameOf(rankType), _at.startRow, _at.endRow, level);
}

bool RankLayerDataManager::Place::Holds(const GC_RANK_LIST& page) const {
    return page.rankType == rankType && page.startRow == startRow &&
           (page.raidsId == raidsId || !IsSkipmatch(rankType));
}

void RankLayerDataManager::_OnReceiveRankList(const GC_RANK_LIST& page) {
    // The late answer to a question that was given up.
    if (!_loading || !_at.Holds(page)) return;
    _loading = false;
    if (_isOutdated && _at.startRow > 0) return _Refresh();

    ++_getListCounter;
    _isQuiet = false;
    logInfo("[RankLayerDataManager] 收到 {}数据", logNameOf(_at.rankType));
    _isOutdated = false;
    _rewardGroup = page.rewardGroup;
    _PlayerRank = page.playerRank;
    _isEnd = page.isEnd != 0;
    if (IsSkipmatch(_at.rankType)) _raidsId = page.raidsId;
    _titleAward = _at.rankType == RankTypes::Dailykill ? std::vector<TitleEntry>{} : gettitleData(_at.rankType);
    resetTime.set(page.resetTime);
    _AddRows(page);
    _Finish(_getListCounter == 1 ? FinishTypes::Open : _at.startRow == 0 ? FinishTypes::Rank : FinishTypes::Push);
}

// The listeners hear of a page once, with its last row.
void RankLayerDataManager::_AddRows(const GC_RANK_LIST& page) {
    Rows& rows = _DataListCell[_at.rankType];
    rows.eventEnabled(true);
    if (_at.startRow == 0) rows.clear();
    rows.eventEnabled(false);
    for (const record::RankInfo& info : page.ranks) {
        if (&info == &page.ranks.back()) rows.eventEnabled(true);
        if (IsSingleRank()) {
            rows.push(RankCellDataOne::Create(info));
        } else {
            rows.push(RankCellDataTwo::Create(info));
        }
    }
    rows.eventEnabled(true);
}

// The screen goes back to what it showed, and the next request asks for the same page again.
void RankLayerDataManager::_OnGivenUp() {
    if (!std::exchange(_loading, false)) return;
    if (_isOutdated && _at.startRow > 0) return _Refresh();
    _at = _before;
    if (_getListCounter > 0) _Finish(FinishTypes::Rank);
}

void RankLayerDataManager::_Finish(FinishTypes type) {
    if (const auto listener = _finishCallFunc) listener(type);
}

void RankLayerDataManager::UpdateTime() {
    if (resetTime.get() <= 0) return;
    const int64_t now = Clock::nowSeconds();
    const int passed = static_cast<int>(std::max<int64_t>(0, now - std::exchange(_sysTime, now)));
    if (passed == 0) return;
    resetTime.set(resetTime.get() - passed);
    if (resetTime.get() <= 0) _Refresh();
}

void RankLayerDataManager::_Refresh() {
    _isOutdated = true;
    _DataListCell[_at.rankType].clear();
    GetListMsg(_at.listType);
}

bool RankLayerDataManager::IsSingleRank() const {
    const RankConfigInfo* board = RankConfigInfo::find(_at.rankType);
    return !board || board->isSingle;
}

bool RankLayerDataManager::IsSkipmatch(int rankType) {
    const RankConfigInfo* board = RankConfigInfo::find(rankType);
    return board && board->haveLevel;
}

const record::RankOpen* RankLayerDataManager::RaidsInfo(int rankType) const { return findIn(_DataListInfo, rankType); }

std::vector<int> RankLayerDataManager::getRaidsArray(int rankType) const {
    const record::RankOpen* board = RaidsInfo(rankType);
    return board ? board->raidsIds : std::vector<int>{};
}

int RankLayerDataManager::getFirstRaids(int rankType) const {
    const std::vector<int> levels = getRaidsArray(rankType);
    return levels.empty() ? 0 : levels.front();
}

RankAwardData::Prizes RankLayerDataManager::AwardOf(int64_t rank) const {
    if (!G_ClientConfig::IsCanPay()) return {};
    return RankAwardData::getInstance().Of(_at.rankType, _rewardGroup, rank);
}

int RankLayerDataManager::TitleOf(int64_t rank) const {
    if (rank <= 0 || !i18n::IsCN()) return 0;
    const auto entry = std::ranges::find_if(_titleAward, [&](const TitleEntry& each) { return rank <= each.num; });
    return entry == _titleAward.end() ? 0 : entry->titleId;
}

std::vector<RankLayerDataManager::TitleEntry> RankLayerDataManager::gettitleData(int rankType) {
    std::vector<TitleEntry> entries;
    for (const TitleRow& row : TitleDataManager::getInstance().getTitleConfig()) {
        if (row.unlockType != TitleRow::ByLeaderboard || row.parameterType != rankType) continue;
        const std::string last = std::to_string(row.aimend);
        entries.push_back({row.aimbegin == row.aimend ? last : fmt::format("{}-{}", row.aimbegin, last), row.id,
                           std::max(row.aimend, entries.empty() ? 0 : entries.back().num)});
    }
    return entries;
}

void RankLayerDataManager::SetlockRankInfo() const {
    std::vector<record::RankOpen> boards;
    for (const auto& [rankType, board] : _DataListInfo) boards.push_back(board);
    GameInfo::setLockRankInfo(lockSetOf(boards));
}

bool RankLayerDataManager::ChecklockRankInfo(const GC_GET_RANK_OPEN_LIST& list) {
    return !list.rankOpenArr.empty() && lockSetOf(list.rankOpenArr) != GameInfo::getLockRankInfo();
}
