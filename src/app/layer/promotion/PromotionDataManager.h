// The events that the server runs for the player, as the events page lists them, and the claims of their rewards.
#pragma once

#include "app/messages_cn/login/LoginMessages.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "app/utility/AskServer.h"
#include "engine/Signal.h"

class PromotionDataManager {
public:
    static PromotionDataManager& getInstance();
    PromotionDataManager();

    // `PROMOTION_RED_TIP` tells that the list has come; `FIRST_PAY_STATE` that the first top-up has changed.
    static void ask();
    bool isListed() const { return _listed; }
    static bool isClaimable();

    // The button takes no tap until the server has answered. Without an answer `askAgain` shall ask for the page's
    // rows, as the reward may be paid all the same.
    template <class Request>
    static void claim(const Request& request, Weak<Control> button, std::function<void()> askAgain = {}) {
        const auto onReply = [] {}; // the lobby shows the reward, and the server tells the new states
        askServer<GC_GET_REWARD>(request, onReply, {.control = button, .onGivenUp = [askAgain] {
                                                        ask();
                                                        if (askAgain) askAgain();
                                                    }});
    }

private:
    void receiveList(const GC_PROMOTION_LIST& reply);

    bool _listed = false;
    Connections _replies;
};
