// The shooting range's view model: the tries that the player has left, the duel, the ticket shops, and the requests
// that none of these sends by itself.
//
//     G_ShootingVM().Open(); // asks the server, and shows the range once it has answered
#pragma once

#include "app/manager/EventManager.h"
#include "game/shooting/ShootingShopModule.h"
#include "game/shooting/ShootingTestModule.h"

class ShootingViewModule {
public:
    void Open();

    // Between these two calls, the range opens as soon as the server's info comes.
    void OnEnter();
    void OnExit();
    // Whether the range's main view is there.
    bool IsInGame() const { return _inGame; }
    void ExitGame() { _inGame = false; }

    ShootingTestModule& Game() { return _game; }
    ShootingShopModule& ShopVM() { return _shopVM; }
    int GetLeftTimes() const { return leftTimes.get(); }
    // Gems for one try.
    int GetTimesPrice() const { return _buyTimesPrice; }

    void SendGetInfo();
    // Asks for a duel; `SHOOT_START` tells whether it has begun.
    void SendGameStart();
    // Buys tries; `leftTimes` and `bought` follow.
    void SendBuyTimes(int times);
    // Whether the reply begins a duel.
    bool OnReceiveGameStart(GC_RODEO_START_MESSAGE reply);

    // The duels that the player can still start.
    Property<int> leftTimes{0};
    // Tries have been paid for, and `leftTimes` counts them.
    Signal<> bought;

private:
    void _OnReceiveInfo(const GC_GET_RODEO_INFO_MESSAGE& info);
    void _OnReceiveBuyTimes(const GC_BUY_RODEO_TIMES_MESSAGE& reply);

    int _buyTimesPrice = 0;
    int _startRequest = 0;
    bool _inGame = false;
    bool _isEntered = false;
    ShootingTestModule _game;
    ShootingShopModule _shopVM;
    Connections _events;
};

ShootingViewModule& G_ShootingVM();
