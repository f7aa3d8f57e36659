// The login layer, and a server that answers as far as a test wants.
#pragma once

#include "app/manager/NetworkManager.h"
#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "app/messages_cn/equip/EquipMessages.h"
#include "app/messages_cn/friends/FriendsMessages.h"
#include "app/messages_cn/heartbeat/HeartbeatMessages.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "app/messages_cn/userRecharge/UserRechargeMessages.h"
#include "app/scenes/LoginScene.h"
#include "game/scenes/GameSceneDeprecated.h"
#include "tests/support/AccountTest.h"

class Login : public AccountTest {
protected:
    static constexpr int64_t Me = 4711;

    void openLogin(const Names& modes = {"visitor", "sdk_jg", "wechat"}) {
        GameInfo::setLoginModes(modes);
        GameInfo::setCheckJVLoginUrl("https://check.test/");
        show(LoginScene::create());
        frames(2);
    }

    static GC_REQUEST_LOGIN reply(int raidsId = 0, int levelId = 0) {
        return {.token = "session", .raidsId = raidsId, .levelId = levelId, .userInfo = {.userId = Me, .gold = 100}};
    }

    static std::vector<AnyMessage> answers() {
        return {GC_ACCEPT_FRIEND_INFO{},  GC_ADD_PLAYER_SCENE{.players = {{.userId = Me}}},
                GC_GET_USER_EQUIP_LIST{}, GC_FRIEND_LIST{},
                GC_GET_FIRSTBLOOD_INFO{}, GC_GET_FIRSTEXCHANGE_INFO{}};
    }

    // Up to the request for the matching state.
    void logIn(const GC_REQUEST_LOGIN& message = reply()) {
        openLogin();
        tap("visitor");
        deliver(message);
        for (const AnyMessage& answer : answers()) deliver(answer);
        frames(2);
    }

    void waitOnALivingLink(int seconds) {
        for (int second = 0; second < seconds; ++second) {
            deliver(GC_HEARTBEAT_TCP{});
            wait(1);
        }
    }

    Names buttons() const {
        Names names;
        for (const char* name : {"visitor", "phone", "wechat"}) {
            if (shown(name)) names.push_back(name);
        }
        return names;
    }

    bool inLobby() const { return findOfType<GameSceneDeprecated>(); }
    CG_REQUEST_LOGIN lastLogin() const { return sent<CG_REQUEST_LOGIN>().at(sent<CG_REQUEST_LOGIN>().size() - 1); }
};
