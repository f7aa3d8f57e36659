// The one way to ask the server for something and wait for its reply.
//
//     askServer<GC_BUY_ITEM>(CG_BUY_ITEM{.id = 3}, [shop = Weak<ShopView>(this)](const GC_BUY_ITEM& reply) {
//         if (!reply.errMsg.empty()) return Toast::show(LocalText(reply.errMsg));
//         UserInfo::addUserGold(-Price);
//         if (shop) shop->Refresh();
//     });
//
// Meanwhile the busy sign is up, and a second question with the same reply isn't sent. Each reply is handed over
// exactly once, also when the screen has been closed or the wait has ended: so apply it to the profile, and hold the
// screen by `Weak` only.
#pragma once

#include <functional>
#include <string_view>
#include <type_traits>

#include "app/messages_cn/Declare.h"
#include "engine/Weak.h"

class Control;

struct AskOptions {
    // Takes no tap during the wait, in place of the busy sign.
    Weak<Control> control;
    // Seconds after which the player is told that no reply came. A new link ends the wait at once.
    float patience = 10;
    std::function<void()> onGivenUp;
};

namespace AskServer {
using Handler = std::function<void(const void* reply)>;
bool ask(std::string_view replyName, const std::function<void()>& send, Handler onReply, AskOptions options);
} // namespace AskServer

// The handler takes the reply or nothing. False when the question wasn't sent, since an earlier one is still out.
template <class Reply, class Request, class OnReply>
bool askServer(const Request& request, OnReply onReply, AskOptions options = {}) {
    static_assert(Request::Name[0] == 'C' && Reply::Name[0] == 'G');
    const auto send = [&request] { sendDeclaredMessage(Request::MessageId, &request); };
    const auto hand = [onReply = std::move(onReply)]([[maybe_unused]] const void* reply) mutable {
        if constexpr (std::is_invocable_v<OnReply&, const Reply&>) {
            onReply(*static_cast<const Reply*>(reply));
        } else {
            onReply();
        }
    };
    return AskServer::ask(Reply::Name, send, hand, std::move(options));
}
