// The main view's prompt to bind the account to WeChat, and what comes of it. A refusal gives the device its former
// login back, or the next automatic one would go to another account.
#pragma once

#include <string>

#include "engine/Weak.h"
#include "host/Accounts.h"

class Dialog;
struct GC_ADD_USER_BOUNDID;

class WeChatBinding {
public:
    // Nothing happens where nobody can pay, in a debug build, and for a player who is bound already.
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
