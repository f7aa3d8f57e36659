// The model behind the two lucky wheels: their state on the server, the prizes on the board, the cooldown, and every
// request that follows a video. It exists from the login on, so that a prize is given even if the page has closed.
//
//     keep(wheels().restTime.watch([this](int seconds) { _countdown->setString(countdown(seconds)); }));
#pragma once

#include <array>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "app/belongings/CounterHold.h"
#include "app/layer/luckdraw/data/LuckBoxData.h"
#include "app/messages_cn/RewardRecords.h"
#include "app/utility/AskServer.h"
#include "app/utility/BusyHold.h"
#include "engine/Signal.h"
#include "game/tables/LuckDrawTables.h"

struct GC_EXCHANGE_WEAPON_PIECE;
struct GC_GET_ROTARYTABLE_INFO;
struct GC_GET_TABLE_BOX_REWARD;
struct GC_GET_TURNTABLE_INFO;
struct GC_REFRESH_TABLE;
struct GC_RESET_ROTARY_TABLE_CD;
struct GC_RESET_TURN_TABLE_CD;
struct GC_ROTARYING_TABLE;
struct GC_TABLE_REWARD_BY_ADV;
struct GC_TURNING_TABLE;
class RewardDialog;
struct LUCK_DRAW_ACTION;

class LuckDrawDataManager {
public:
    enum class Wheel { Sports = 1, Dungeon = 2 };
    struct Arrived {
        bool dungeon = false;
        bool sports = false;
    };
    using Prizes = std::vector<record::TurnTableReward>;

    // The numbers of draws in a day at which the gift boxes open.
    static constexpr auto BoxDraws = LuckDrawTables::BoxDraws;
    // The name of the reward dialog, which a tripled or exchanged prize replaces.
    static constexpr std::string_view DialogName = "LUCK_DRAW_DIALOG_NAME";

    static LuckDrawDataManager& getInstance();
    LuckDrawDataManager();

    // --- The dungeon wheel.

    Property<int> luckRatio;       // 100 is full
    Property<int> drawTimesToday;  // also the progress of the boxes
    Property<int> drawLimit;       // a day
    Property<int> restTime;        // seconds until the next draw; 0 or less once it is over
    Property<int> freeDrawTimes;   // 1: a draw may be made now
    Property<int> freeChangeTimes; // 1: the next exchange of the prizes costs no video
    Property<int> maxChangeTimes;
    Property<int> changeTimes; // exchanges made today
    std::array<LuckBoxData, BoxDraws.size()> boxesData;

    // --- The sports wheel: spins left, and offers of three more.

    Property<int> left;
    Property<int> add;

    // --- Both.

    // Requests both lists under the busy sign. `callback` is called once, with the lists that have come: after 10
    // seconds at the latest, and not after `StopWaiting`.
    void GetList(std::function<void(Arrived)> callback);
    void StopWaiting();
    // Asks how long the dungeon wheel still rests, so that the menu is marked when the next free spin comes.
    void AskForRest();
    // Whether no draw can be made now.
    bool IsFrozen(Wheel wheel) const;

    // These put a wheel's prizes on the board and dispatch `LUCK_REFRESH`.
    void LoadDungeonTurntable();
    void LoadBattleTurntable();
    // At most ten, from the board's top clockwise.
    const std::vector<LuckDrawEntry>& getBoardData() const { return _items; }
    // Null for an id that isn't in the table.
    const LuckDrawEntry* getBoxData(int id) const;
    const LuckDrawEntry* GetBattleItem(int id) const;

    static constexpr const char* NoAnswer = "网络产生波动，获取奖励失败，请稍后再试";

    // Makes a draw on the dungeon wheel.
    void Draw();
    // Ends the cooldown.
    void Thaw();
    // A draw is under way; buttons and boxes wait for its end.
    bool isDrawing = false;
    // The server has drawn, and the board still has to show it.
    bool IsPlayedOut() const { return _result.has_value(); }
    // Shows the prize of the last draw, once, and ends the draw.
    void GiveReward();
    // Replaces the prizes with those that came with the last draw. False if none came.
    bool TakeNextPrizes();

    // Exchanges a prize of gun fragments for another kind, after a video.
    void ClickRenewChip(int weaponId, int pieceNum);

private:
    struct Result {
        Wheel wheel;
        int endId = 0;
        int backgems = 0; // paid instead of a prize that the player owns already
    };

    template <class Reply, class Request>
    void _Claim(const Request& request, std::function<int()> mark, AskOptions options = {});
    void stopDrawing();
    void _HearVideos();
    void _OnReceiveLuckDrawData(const GC_GET_TURNTABLE_INFO& reply);
    void _OnReceiveBattleTurntableList(const GC_GET_ROTARYTABLE_INFO& reply);
    void _OnReceiveDrawResult(const GC_TURNING_TABLE& reply);
    void _OnReceiveBattleRotarying(const GC_ROTARYING_TABLE& reply);
    void _OnReceiveMultiReward(const GC_TABLE_REWARD_BY_ADV& reply);
    void _OnReceiveBoxReward(const GC_GET_TABLE_BOX_REWARD& reply);
    void _OnReceiveRefreshTableContent(const GC_REFRESH_TABLE& reply);
    void _OnReceiveExchangeHeroPiece(const GC_EXCHANGE_WEAPON_PIECE& reply);
    void _OnReceiveResetCD(const GC_RESET_TURN_TABLE_CD& reply);
    void _OnReceiveBattleLuckAdd(const GC_RESET_ROTARY_TABLE_CD& reply);

    void _AskAnew();
    void _Arrive(bool Arrived::*list);
    void _FinishLoading();
    void _PlayOut(const Result& result, const LUCK_DRAW_ACTION& action);
    void _Refuse(const std::string& reason);
    bool _IsDungeonKnown() const { return drawLimit.get() > 0; }
    void _SetDrawState(int freeDraws, int rest);
    void setRestTime(int seconds);
    void updateRestTime();
    bool _RaiseMultipliers(const Prizes& prizes);
    void _FillBoard(const Prizes& prizes);

    std::shared_ptr<RewardDialog> showRewardDialog(const std::vector<record::Rewards>& rewards, int multiple,
                                                   bool showMulti);
    void _ReplaceRewardDialog(const std::vector<record::Rewards>& rewards, int multiple, bool showMulti);
    void ShowBattleReward(const Result& result);

    LuckDrawTables _tables;
    std::vector<LuckDrawEntry> _items;
    std::optional<Wheel> _onBoard;
    Prizes _dungeonArray;
    Prizes _battleArray;
    Prizes rewardIds; // the dungeon prizes last put on the board
    std::optional<Prizes> prepareData;

    std::optional<Result> _result;
    CounterHold _counters;                    // until the board has come to rest
    std::vector<record::Rewards> _getRewards; // of the last dungeon draw
    bool _canTriple = false;
    std::optional<record::Rewards> _renewChipData; // the fragments that are being exchanged
    // The last replies, to recognize repeated ones.
    std::array<int, 3> _lastDraw{};
    std::array<int, 3> _lastSpin{};
    int _addsToday = 0;
    bool _isOutdated = false; // the lists must be requested again when the board has come to rest

    std::function<void(Arrived)> _finishMsgCall;
    Arrived _arrived;
    BusyHold _sign;
    Connection _patience;

    int64_t restTagTime = 0; // the clock's second at which `restTime` was set; 0: never
    Connection _countdown;
    Connection _resetDelay;
    Connections _events;
};
