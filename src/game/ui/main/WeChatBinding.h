// The main view's prompt to bind the account to WeChat, with the handling of the answer. After a refusal, the device
// gets its former login back; otherwise the next automatic login would go to another account.
#pragma once

#include <string>

#include "engine/Weak.h"
#include "host/Accounts.h"

class Dialog;
struct GC_ADD_USER_BOUNDID;

class WeChatBinding {
public:
    // Does nothing where players can't pay, in a debug build, or if the player is bound already.
    void AddWeChatBoundID();
    void oauthLogin(const Host::Authorization& data, umSharePlatform platform);
    void receiveAddUserBoundID(const GC_ADD_USER_BOUNDID& reply);

private:
    struct Login {
        std::string channel, platformId, boundId, accessToken, refreshToken;
    };
    static Login _StoredLogin();
    static void _Store(const Login& login);

    Weak<Dialog> _dialog;
    std::string _WeChatBoundID; // until the server has agreed
    Login _former;
};
