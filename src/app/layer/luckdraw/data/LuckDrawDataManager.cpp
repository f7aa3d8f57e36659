#include "app/layer/luckdraw/data/LuckDrawDataManager.h"

#include "app/belongings/Belongings.h"
#include "app/events/LinkEvents.h"
#include "app/events/ShopEvents.h"
#include "app/layer/Toast.h"
#include "app/layer/skin/SkinDataManager.h"
#include "app/manager/EventManager.h"
#include "app/messages_cn/rotaryTable/RotaryTableMessages.h"
#include "app/messages_cn/turnTable/TurnTableMessages.h"
#include "app/sdk/EventDataStatistics.h"
#include "app/sdk/VideoManager.h"
#include "app/utility/AskServer.h"
#include "app/utility/UserInfo.h"
#include "engine/Clock.h"
#include "engine/Log.h"
#include "engine/Modules.h"
#include "engine/Scheduler.h"
#include "game/Enums.h"
#include "game/ui/Announcements.h"
#include "game/ui/Popup.h"
#include "game/ui/dialog/RewardDialog.h"
#include "game/ui/shop/ShowGetCommodity.h"
#include "game/utility/Requests.h"

namespace {
using EventManager::addEventListener;
using EventManager::dispatchEvent;

constexpr float Patience = 10;
constexpr int Triple = 3;
constexpr int SpinsInAnOffer = 3;

// The second ad network reports the end of a video only by the twin event.
template <class Event, class Twin>
void hearBoth(Connections& events, const std::function<void(const VideoOutcome&)>& handler) {
    events += addEventListener<Event>([handler](const Event& event) { handler(event.video); });
    events += addEventListener<Twin>([handler](const Twin& event) { handler(event.video); });
}

// A prize that grew after the draw is shown as a multiple. A count that can't be divided stands for single things, each
// of which is new.
std::vector<RewardEntry> toEntries(const std::vector<record::Rewards>& rewards, int multiple) {
    std::vector<RewardEntry> entries;
    for (const record::Rewards& reward : rewards) {
        const int factor = reward.count % multiple == 0 ? multiple : 1;
        entries.push_back(
            {.itemType = reward.itemType, .id = reward.itemId, .count = reward.count / factor, .multiple = factor});
    }
    return entries;
}

void enqueueInLobby(std::shared_ptr<Dialog> dialog) {
    Announcements::showInLobby([dialog = std::move(dialog)] { Popup::Enqueue(dialog); });
}

const LuckDrawEntry* findPrize(const LuckDrawTables::Table& table, int id) {
    const auto found = table.find(id);
    if (found != table.end()) return &found->second;
    logError("[LuckDrawDataManager] not find: {}", id);
    return nullptr;
}
} // namespace

LuckDrawDataManager& LuckDrawDataManager::getInstance() { return Modules::get<LuckDrawDataManager>(); }

LuckDrawDataManager::LuckDrawDataManager() : _tables(LuckDrawTables::Read()) {
    const auto hear = [this]<class Reply>(void (LuckDrawDataManager::*handler)(const Reply&)) {
        _events += addEventListener<Reply>(this, handler);
    };
    hear(&LuckDrawDataManager::_OnReceiveLuckDrawData);
    hear(&LuckDrawDataManager::_OnReceiveBattleTurntableList);
    hear(&LuckDrawDataManager::_OnReceiveDrawResult);
    hear(&LuckDrawDataManager::_OnReceiveBattleRotarying);
    hear(&LuckDrawDataManager::_OnReceiveMultiReward);
    hear(&LuckDrawDataManager::_OnReceiveBoxReward);
    hear(&LuckDrawDataManager::_OnReceiveRefreshTableContent);
    hear(&LuckDrawDataManager::_OnReceiveExchangeHeroPiece);
    hear(&LuckDrawDataManager::_OnReceiveResetCD);
    hear(&LuckDrawDataManager::_OnReceiveBattleLuckAdd);
    _events += addEventListener<ASK_ANEW>([this] { _AskAnew(); });
    _HearVideos();
    _countdown = Scheduler::every(0.1f, [this] { updateRestTime(); });
}

// The `_OnReceive` functions below handle every reply, so the callback does nothing.
template <class Reply, class Request>
void LuckDrawDataManager::_Claim(const Request& request, std::function<int()> mark, AskOptions options) {
    options.mark = std::move(mark);
    askServer<Reply>(
        request, [] {}, std::move(options));
}

// Called if no result comes: the wheel stops without a prize. The lists later show what has become of the draw.
void LuckDrawDataManager::stopDrawing() {
    isDrawing = false;
    dispatchEvent(LUCK_DRAW_STOP_ROTATE{});
    Toast::show(NoAnswer);
}

void LuckDrawDataManager::Draw() {
    dispatchEvent(LUCK_DRAW_ROTATE{});
    askServer<GC_TURNING_TABLE>(CG_TURNING_TABLE{}, [] {}, {.isQuiet = true, .onGivenUp = [this] { stopDrawing(); }});
}

void LuckDrawDataManager::Thaw() {
    _Claim<GC_RESET_TURN_TABLE_CD>(CG_RESET_TURN_TABLE_CD{}, [this] { return freeDrawTimes.get(); });
}

void LuckDrawDataManager::_HearVideos() {
    hearBoth<VIDEO_LUCK_DRAW, VIDEO_LUCK_DRAW_TOPON>(_events, [this](const VideoOutcome& video) {
        if (!video.isRewarded()) return;
        _resetDelay = Scheduler::once(0.1f, [this] { Thaw(); });
    });
    hearBoth<VIDEO_DRAW_CHANGE, VIDEO_DRAW_CHANGE_TOPON>(_events, [this](const VideoOutcome& video) {
        if (video.isRewarded()) _Claim<GC_REFRESH_TABLE>(CG_REFRESH_TABLE{}, [this] { return changeTimes.get(); });
    });
    hearBoth<VIDEO_LUCK_BATTLE_DRAW, VIDEO_LUCK_BATTLE_DRAW_TOPON>(_events, [this](const VideoOutcome& video) {
        if (!video.isOver()) return;
        if (!video.isRewarded()) return dispatchEvent(LUCK_DRAW_STOP_ROTATE{});
        dispatchEvent(LUCK_DRAW_ROTATE{});
        _Claim<GC_ROTARYING_TABLE>(CG_ROTARYING_TABLE{}, [this] { return left.get(); },
                                   {.isQuiet = true, .onGivenUp = [this] { stopDrawing(); }});
    });
    hearBoth<VIDEO_LUCK_BATTLE_ADD, VIDEO_LUCK_BATTLE_ADD_TOPON>(_events, [this](const VideoOutcome& video) {
        if (!video.isRewarded()) return;
        _Claim<GC_RESET_ROTARY_TABLE_CD>(CG_RESET_ROTARY_TABLE_CD{}, [this] { return _addsToday; });
        G_Utility::SendStatisticsEvent("PVP_watch_video_add");
    });
    // The reward dialog also sends these two for the second network.
    _events += addEventListener<VIDEO_MULTI_REWARD>([](const VIDEO_MULTI_REWARD& event) {
        if (!event.video.isOver()) return;
        // The link may have been lost during the video. The server triples a prize only once, and repeats its answer.
        const auto send = [] {
            G_Utility::PushTcpSafeMsg(GC_TABLE_REWARD_BY_ADV::MessageId, [] { SendCG_TABLE_REWARD_BY_ADV(); });
        };
        AskServer::ask(GC_TABLE_REWARD_BY_ADV::Name, send, [](const void*) {}, {.isRepeatable = true});
    });
    _events += addEventListener<VIDEO_RENEW_CHIP>([this](const VIDEO_RENEW_CHIP& event) {
        if (!event.video.isOver() || !_renewChipData) return;
        const auto [itemType, gun, count] = *_renewChipData;
        _Claim<GC_EXCHANGE_WEAPON_PIECE>(CG_EXCHANGE_WEAPON_PIECE{gun, count}, [gun] {
            return SkinDataManager::getInstance().getSkinChipNumberByRoleId(gun);
        });
    });
}

// --- The lists.

void LuckDrawDataManager::GetList(std::function<void(Arrived)> callback) {
    _finishMsgCall = std::move(callback);
    _arrived = {};
    _sign.take();
    _patience = Scheduler::once(Patience, [this] { _FinishLoading(); });
    SendCG_GET_TURNTABLE_INFO();
    SendCG_GET_ROTARYTABLE_INFO();
}

// The manager counts the rest down, so it has to be there when the answer comes.
void LuckDrawDataManager::AskForRest() {
    if (UserInfo::getLuckyFreeTimes() == 0) SendCG_GET_TURNTABLE_INFO();
}

// During a draw this waits, so that the board stops with the prizes with which it started.
void LuckDrawDataManager::_AskAnew() {
    _isOutdated = IsPlayedOut();
    if (_isOutdated || !_IsDungeonKnown()) return;
    SendCG_GET_TURNTABLE_INFO();
    SendCG_GET_ROTARYTABLE_INFO();
}

void LuckDrawDataManager::StopWaiting() {
    _finishMsgCall = nullptr;
    _patience.disconnect();
    _sign.release();
}

void LuckDrawDataManager::_Arrive(bool Arrived::*list) {
    _arrived.*list = true;
    if (_arrived.dungeon && _arrived.sports) _FinishLoading();
}

void LuckDrawDataManager::_FinishLoading() {
    const auto callback = std::exchange(_finishMsgCall, nullptr);
    StopWaiting();
    if (callback) callback(_arrived);
}

void LuckDrawDataManager::_OnReceiveLuckDrawData(const GC_GET_TURNTABLE_INFO& reply) {
    _dungeonArray = reply.rewardIds;
    prepareData.reset();
    _lastDraw = {};
    drawLimit.set(reply.turnLimit);
    luckRatio.set(reply.luckValue);
    freeChangeTimes.set(reply.isFreeRefresh);
    maxChangeTimes.set(reply.refreshMax);
    changeTimes.set(reply.refreshToday);
    for (size_t i = 0; i < std::min(boxesData.size(), reply.boxReceive.size()); ++i) {
        boxesData[i].rewardId.set(reply.boxReceive[i].boxId);
        boxesData[i].unlock.set(reply.turnToday >= BoxDraws[i]);
        boxesData[i].received.set(reply.boxReceive[i].received);
    }
    drawTimesToday.set(reply.turnToday);
    _SetDrawState(reply.turnCdTime == 0 ? 1 : reply.isFreeTurn, reply.turnCdTime);
    if (_onBoard == Wheel::Dungeon && !isDrawing) LoadDungeonTurntable();
    dispatchEvent(LUCK_LOCK_STATE{.lock = IsFrozen(Wheel::Dungeon)});
    _Arrive(&Arrived::dungeon);
}

void LuckDrawDataManager::_OnReceiveBattleTurntableList(const GC_GET_ROTARYTABLE_INFO& reply) {
    left.set(reply.turnLimit);
    add.set(reply.refreshMax);
    _addsToday = reply.refreshToday;
    _lastSpin = {};
    _battleArray = reply.rewardIds;
    if (_onBoard == Wheel::Sports && !isDrawing) LoadBattleTurntable();
    _Arrive(&Arrived::sports);
}

void LuckDrawDataManager::_OnReceiveRefreshTableContent(const GC_REFRESH_TABLE& reply) {
    _dungeonArray = reply.rewardIds;
    freeChangeTimes.set(reply.isFreeRefresh);
    changeTimes.set(reply.refreshToday);
    if (_onBoard == Wheel::Dungeon) LoadDungeonTurntable();
}

bool LuckDrawDataManager::TakeNextPrizes() {
    if (!prepareData) return false;
    _dungeonArray = *std::exchange(prepareData, std::nullopt);
    if (_onBoard == Wheel::Dungeon) LoadDungeonTurntable();
    return true;
}

// --- The board.

const LuckDrawEntry* LuckDrawDataManager::getBoxData(int id) const { return findPrize(_tables.gift, id); }

const LuckDrawEntry* LuckDrawDataManager::GetBattleItem(int id) const { return findPrize(_tables.battleTurnable, id); }

void LuckDrawDataManager::LoadDungeonTurntable() {
    const bool keepsPlaces = _RaiseMultipliers(_dungeonArray);
    rewardIds = _dungeonArray;
    if (keepsPlaces) return;
    _FillBoard(_dungeonArray);
    _onBoard = Wheel::Dungeon;
    dispatchEvent(LUCK_REFRESH{});
}

// If only multipliers have risen, the prizes keep their places. Returns false if anything else has changed.
bool LuckDrawDataManager::_RaiseMultipliers(const Prizes& prizes) {
    if (_onBoard != Wheel::Dungeon) return false;
    std::vector<record::TurnTableReward> raised;
    const auto keepsItsPlace = [&](const record::TurnTableReward& now, const record::TurnTableReward& before) {
        if (now.multiple > before.multiple) raised.push_back(now);
        return now.packageId == before.packageId && now.multiple >= before.multiple;
    };
    if (!std::ranges::equal(prizes, rewardIds, keepsItsPlace) || raised.empty()) return false;
    for (const record::TurnTableReward& prize : raised) {
        for (size_t slot = 0; slot < _items.size(); ++slot) {
            if (_items[slot].id != prize.packageId) continue;
            _items[slot].multiRate = prize.multiple;
            dispatchEvent(LUCK_DRAW_MULTI_ITEM{.index = static_cast<int>(slot) + 1, .itemData = &_items[slot]});
        }
    }
    return true;
}

// The rarest prizes come first; two swaps then spread them.
void LuckDrawDataManager::_FillBoard(const Prizes& prizes) {
    _items.clear();
    for (const record::TurnTableReward& prize : prizes) {
        const LuckDrawEntry* row = findPrize(_tables.award, prize.packageId);
        if (!row) continue;
        _items.push_back(*row);
        _items.back().multiRate = std::max(1, prize.multiple);
    }
    std::ranges::stable_sort(_items, std::greater(), &LuckDrawEntry::rare);
    if (_items.size() < 6) return;
    std::swap(_items[3], _items[1]);
    std::swap(_items[5], _items[1]);
}

void LuckDrawDataManager::LoadBattleTurntable() {
    _items.clear();
    for (const record::TurnTableReward& prize : _battleArray) {
        if (const LuckDrawEntry* row = GetBattleItem(prize.packageId)) _items.push_back(*row);
    }
    _onBoard = Wheel::Sports;
    dispatchEvent(LUCK_REFRESH{});
}

// --- The cooldown.

bool LuckDrawDataManager::IsFrozen(Wheel wheel) const {
    if (wheel == Wheel::Sports) return left.get() <= 0;
    return drawTimesToday.get() >= drawLimit.get() || freeDrawTimes.get() <= 0;
}

void LuckDrawDataManager::_SetDrawState(int freeDraws, int rest) {
    freeDrawTimes.set(freeDraws);
    setRestTime(rest);
    UserInfo::setLuckyFreeTimes(IsFrozen(Wheel::Dungeon) ? 0 : 1);
}

void LuckDrawDataManager::setRestTime(int seconds) {
    restTagTime = Clock::nowSeconds();
    restTime.set(seconds);
}

void LuckDrawDataManager::updateRestTime() {
    if (restTagTime == 0) return;
    if (restTime.get() > 0) {
        setRestTime(restTime.get() - static_cast<int>(std::max<int64_t>(0, Clock::nowSeconds() - restTagTime)));
    } else if (freeDrawTimes.get() != 1) {
        _SetDrawState(1, restTime.get());
        dispatchEvent(LUCK_LOCK_STATE{.lock = false});
    }
}

void LuckDrawDataManager::_OnReceiveResetCD(const GC_RESET_TURN_TABLE_CD& reply) {
    _SetDrawState(reply.isFreeTurn, reply.turnCdTime);
    if (reply.turnCdTime > 0) return Toast::show("转盘正在冰冻状态，请稍后重试。");
    dispatchEvent(LUCK_LOCK_STATE{.lock = false});
}

// --- Draws.

void LuckDrawDataManager::_OnReceiveDrawResult(const GC_TURNING_TABLE& reply) {
    if (!reply.errMsg.empty()) return _Refuse(reply.errMsg);
    const std::array draw{reply.turnToday, reply.awardId, reply.luckValue};
    if (std::exchange(_lastDraw, draw) == draw) return;
    GiveReward();
    // Each draw brings one. After a late reply, the player's record already includes it.
    if (!AskServer::isOverdue(reply.Name)) UserInfo::addMedicine(1);
    luckRatio.set(reply.luckValue);
    prepareData = reply.rewardIds;
    _getRewards = reply.getRewards;
    _counters.take();
    Belongings::bookReply(reply.Name, Belongings::gainsOf(reply.getRewards));
    drawTimesToday.set(reply.turnToday);
    _SetDrawState(reply.isFreeTurn, reply.turnCdTime);
    _PlayOut({.wheel = Wheel::Dungeon, .endId = reply.awardId}, {.endId = reply.awardId, .source = &reply});
}

void LuckDrawDataManager::_OnReceiveBattleRotarying(const GC_ROTARYING_TABLE& reply) {
    if (!reply.errMsg.empty()) return _Refuse(reply.errMsg);
    const std::array spin{reply.turnToday, reply.awardId, reply.backgems};
    if (std::exchange(_lastSpin, spin) == spin) return;
    GiveReward();
    if (!AskServer::isOverdue(reply.Name)) left.set(left.get() - 1); // else the list has told it already
    const LuckDrawEntry* prize = GetBattleItem(reply.awardId);
    _counters.take();
    if (reply.backgems > 0) {
        Belongings::bookReply(reply.Name, {{ItemType::GEM, ItemType::GEM, reply.backgems}});
    } else if (prize) {
        Belongings::bookReply(reply.Name, {{prize->type, prize->rewardId, prize->count}});
    }
    _PlayOut({.wheel = Wheel::Sports, .endId = reply.awardId, .backgems = reply.backgems},
             {.endId = reply.awardId, .sportsSource = &reply});
}

void LuckDrawDataManager::_Refuse(const std::string& reason) {
    Toast::show(LocalText(reason));
    // The refusal is for a later request than the result on the board.
    if (IsPlayedOut()) return;
    isDrawing = false;
    dispatchEvent(LUCK_DRAW_STOP_ROTATE{});
}

// If no page is there to turn the wheel, the prize is shown at once.
void LuckDrawDataManager::_PlayOut(const Result& result, const LUCK_DRAW_ACTION& action) {
    _result = result;
    isDrawing = true;
    dispatchEvent(action);
    if (EventManager::listenerCount(LUCK_DRAW_ACTION::Name) == 0) GiveReward();
}

void LuckDrawDataManager::GiveReward() {
    isDrawing = false;
    _counters.release();
    const auto result = std::exchange(_result, std::nullopt);
    if (_isOutdated) _AskAnew();
    if (!result) return;
    if (result->wheel == Wheel::Sports) return ShowBattleReward(*result);
    _canTriple = true;
    showRewardDialog(_getRewards, 1, true);
}

void LuckDrawDataManager::ShowBattleReward(const Result& result) {
    const LuckDrawEntry* row = GetBattleItem(result.endId);
    if (!row) return;
    enqueueInLobby(ShowGetCommodity::Create(
        {{.id = row->rewardId, .itemType = row->type, .count = row->count, .exchange = result.backgems}}));
    G_Utility::SendStatisticsEvent("PVP_try_grid_click",
                                   Json::object({{"result", Json::object({{"itemId", row->rewardId},
                                                                          {"itemType", row->type},
                                                                          {"awardId", result.endId},
                                                                          {"exchange", result.backgems}})}}));
}

void LuckDrawDataManager::_OnReceiveBattleLuckAdd(const GC_RESET_ROTARY_TABLE_CD& reply) {
    if (!reply.errMsg.empty() || std::exchange(_addsToday, reply.refreshToday) == reply.refreshToday) return;
    left.set(left.get() + SpinsInAnOffer);
    add.set(add.get() - 1);
}

// --- What can be made of a prize.

std::shared_ptr<RewardDialog> LuckDrawDataManager::showRewardDialog(const std::vector<record::Rewards>& rewards,
                                                                    int multiple, bool showMulti) {
    const auto dialog = RewardDialog::Create(
        {.name = std::string(DialogName),
         .showMulti = showMulti,
         .rewards = toEntries(rewards, multiple),
         .renewChip = [](int weaponId, int pieceNum) { getInstance().ClickRenewChip(weaponId, pieceNum); }});
    enqueueInLobby(dialog);
    return dialog;
}

// Opens the new dialog before the old one closes, so that the draw doesn't seem to have ended.
void LuckDrawDataManager::_ReplaceRewardDialog(const std::vector<record::Rewards>& rewards, int multiple,
                                               bool showMulti) {
    const auto dialog = showRewardDialog(rewards, multiple, showMulti);
    dialog->SetName("TMP_NAME");
    Popup::PopByName(DialogName);
    dialog->SetName(DialogName);
}

void LuckDrawDataManager::_OnReceiveMultiReward(const GC_TABLE_REWARD_BY_ADV& reply) {
    if (!reply.errMsg.empty()) return Toast::show(LocalText(reply.errMsg));
    const LuckDrawEntry* row = findPrize(_tables.award, reply.rewardId);
    if (!row || !std::exchange(_canTriple, false)) return;
    // The draw itself has already brought one part of the prize.
    for (const RewardEntry& entry : toEntries(reply.getRewards, Triple))
        Belongings::bookReply(reply.Name, {{entry.itemType, entry.id, entry.count * std::max(1, entry.multiple - 1)}});
    // Further pieces of equipment are shown beside the first.
    std::vector<record::Rewards> rewards;
    if (row->type == ItemType::EQUIP) rewards = _getRewards;
    rewards.insert(rewards.end(), reply.getRewards.begin(), reply.getRewards.end());
    _ReplaceRewardDialog(rewards, Triple, false);
}

void LuckDrawDataManager::_OnReceiveBoxReward(const GC_GET_TABLE_BOX_REWARD& reply) {
    if (!reply.errMsg.empty()) {
        Toast::show(LocalText(reply.errMsg));
        return SendCG_GET_TURNTABLE_INFO();
    }
    if (reply.index < 0 || reply.index >= static_cast<int>(boxesData.size())) return;
    LuckBoxData& box = boxesData[reply.index];
    if (box.received.get() == 1) return;
    box.received.set(reply.boxReceive.received);
    Belongings::bookReply(reply.Name, Belongings::gainsOf(reply.getRewards));
    showRewardDialog(reply.getRewards, 1, false);
}

void LuckDrawDataManager::ClickRenewChip(int weaponId, int pieceNum) {
    _renewChipData = {ItemType::WEAPONS_PIECE, weaponId, pieceNum};
    if (!GetVideoManager().VIDEO_OFF) EventDataStatistics::eventWithPlayerType("luckdraw_view_hero");
    GetVideoManager().showOrGrant(VideoSlot::lotteryRenewChip);
}

void LuckDrawDataManager::_OnReceiveExchangeHeroPiece(const GC_EXCHANGE_WEAPON_PIECE& reply) {
    if (!std::exchange(_renewChipData, std::nullopt) || reply.pieceNum <= 0) return;
    if (!AskServer::isOverdue(reply.Name))
        SkinDataManager::getInstance().addSkinChipNumberByRoleId(reply.weaponId, -reply.pieceNum);
    Belongings::bookReply(reply.Name, {{ItemType::WEAPONS_PIECE, reply.exchangeId, reply.pieceNum}});
    _ReplaceRewardDialog({{ItemType::WEAPONS_PIECE, reply.exchangeId, reply.pieceNum}}, 1, true);
}
