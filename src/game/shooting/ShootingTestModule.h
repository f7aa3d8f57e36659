// A duel: its levels, the running attempt, and the lives bought in it. It runs from one start reply to its settlement;
// an attempt is ten seconds and one shot at the current level. The play field drives it, and listens to its events. The
// levels won are saved on the device until the server has settled the duel, no matter how it ends.
#pragma once

#include "game/shooting/ShootingLevelData.h"

struct AskOptions;

class ShootingTestModule {
public:
    using Levels = std::vector<std::shared_ptr<ShootingLevelData>>;

    // Seconds of an attempt.
    static constexpr float LeftTimes = 10;

    // Begins an attempt at the current level.
    void Start();
    // Takes the seconds that have really gone by.
    void OnUpdate(float dt);
    void Stop() { _isRuning = false; }
    // Ends the attempt, which the play field hears as `PopUpShootingTestBuyDialog`.
    void Fail();
    // Ends the attempt and clears the level.
    void Hit();
    // The attempt's one shot is gone.
    void Shooting() { _shootingEnable = false; }
    bool IsShootingEnable() const { return _isRuning && _shootingEnable; }
    bool IsRuning() const { return _isRuning; }
    // Whole seconds left.
    int CDTimes() const;
    void SetCD(float seconds) { _cd = seconds; }

    int Level() const { return level.get(); }
    int LevelCount() const { return static_cast<int>(_levelArray.size()); }
    // The levels of the last duel stay until the next one.
    const Levels& LevelArray() const { return _levelArray; }
    // The current level; null once the last one is cleared.
    const ShootingLevelData* LevelData() const;

    // Whether every shot at the current level has to miss.
    bool IsMiss() const;
    void SetMiss(bool miss);
    // To miss, a bullet may become faster by up to this share of its speed.
    float QuicklyRange() const { return _quicklyRange; }
    void SetQuicklyRange(float range) { _quicklyRange = range; }

    int BuyTimes() const { return _buyTimes; }
    int BuyMax() const { return _buyMax; }
    int BuyLifePrice() const { return _buyLifePrice; }

    // Buys another attempt. `SHOOT_LIFE` tells the outcome; if none can be found out, the duel is settled.
    void SendBuyTimes();
    // Settles the duel with `lv` levels. `SHOOT_RESULT` follows when it is paid, otherwise `SHOOTING_CLOSE`.
    void SendResult(int lv);
    // If the player has left a duel, or the client has ended during one, settles it with the levels won.
    void Settle();

    // Returns false and changes nothing if there are no levels, or if one of them can't be played.
    bool _OnReceiveGameStart(const GC_RODEO_START_MESSAGE& data);
    void OnReceiveBuyLife(const GC_BUY_RODEO_LIFE_MESSAGE& data);

    // From 1; 0 once the last one is cleared.
    Property<int> level{1};

private:
    void Success();
    // The duel can't go on.
    void GiveUp();
    void Note();
    void askForDuel();
    void askForPrizes(int lv, std::function<void(const GC_GET_RODEO_REWARD_MESSAGE&)> onReply, AskOptions options);

    bool _isRuning = false;
    bool _shootingEnable = false;
    // The duel continues only with the reply to the latest request.
    int _request = 0;
    float _cd = 0;
    int _buyTimes = 0;
    int _buyMax = 0;
    int _buyLifePrice = 0;
    float _quicklyRange = 0.11f;
    Levels _levelArray;
};
