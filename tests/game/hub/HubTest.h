// The fixture for the lobby: the real scene with the local player at the entrance, and the test as its server.
#pragma once

#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "tests/support/ClientTest.h"

class BrawlerPrefab;

class HubTest : public ClientTest {
protected:
    static constexpr int64_t Me = 1001, Hazel = 1002, Bram = 1003;
    static constexpr Vec2 Entrance{928, 655};

    HubTest();

    void enterLobby();
    static record::PlayerSceneInfo player(int64_t userId, Vec2 at = Entrance);
    // Null unless that player is shown.
    static BrawlerPrefab* brawler(int64_t userId);
    static Vec2 placeOf(int64_t userId);
    // These two put the local brawler there at once, and let the contacts come.
    void standAt(Vec2 point);
    void stepInto(int triggerType);
    static GC_ACCEPT_FRIEND_INFO teamWithHazel();
};
