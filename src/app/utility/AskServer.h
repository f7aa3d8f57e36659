// The one way to ask the server for something and wait for its reply.
//
//     askServer<GC_BUY_ITEM>(CG_BUY_ITEM{.id = 3}, [shop = Weak<ShopView>(this)](const GC_BUY_ITEM& reply) {
//         if (!reply.errMsg.empty()) return Toast::show(LocalText(reply.errMsg));
//         if (shop) shop->Refresh();
//     });
//
// Meanwhile the busy sign is up, and a second question with the same reply isn't sent. Each reply is handed over
// exactly once, also when the screen has been closed or the wait has ended: so hold the screen by `Weak` only. What the
// reply gives or costs has been booked by then (app/belongings); when none comes, the client finds out by itself how
// things stand.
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
    // Shows neither the busy sign nor that no reply came.
    bool isQuiet = false;
    // Seconds after which the player is told that no reply came. A new link ends the wait at once.
    float patience = 10;
    // Asked because of ASK_ANEW: if no reply comes, that isn't told once more.
    bool isLookUp = false;
    // Goes out again on a new link, and waits for one. Only for what costs nothing, or what the server books once
    // however often it comes (a result, a settlement): never for a purchase.
    bool isRepeatable = false;
    // For what has been paid with a watched video: something that changes as soon as the server has booked it. When no
    // reply came, all that is owned is looked up, and if this is still the same then, the request goes out again.
    std::function<int()> mark;
    int tries = 3; // with a mark
    // Tells the reply from others of its name; see `answerWith`.
    std::function<bool(const void* reply)> isAnswer;
    std::function<void()> onGivenUp;
};

// `{.isAnswer = answerWith<GC_USER_INFO>([id](const GC_USER_INFO& card) { return card.user.userId == id; })}`
template <class Reply, class Test>
std::function<bool(const void*)> answerWith(Test test) {
    return [test = std::move(test)](const void* reply) { return test(*static_cast<const Reply*>(reply)); };
}

namespace AskServer {
using Handler = std::function<void(const void* reply)>;
bool ask(std::string_view replyName, std::function<void()> send, Handler onReply, AskOptions options);
// Another message has answered: ends the wait. Whoever hears that message does the rest.
void settle(std::string_view replyName);
// Whether a question for such a reply is out.
bool isAwaited(std::string_view replyName);
// Whether a reply of that name that comes now is late, or comes a second time, or may come after its gains were told.
// One that also comes unasked isn't overdue for want of a question.
enum class Comes { AsReply, AlsoUnasked };
bool isOverdue(std::string_view replyName, Comes comes = Comes::AsReply);
// All that is owned is being asked for anew, and has come.
void noteLookUp();
void noteLookedUp();
} // namespace AskServer

// The handler takes the reply or nothing. False when the question wasn't sent, since an earlier one is still out.
template <class Reply, class Request, class OnReply>
bool askServer(const Request& request, OnReply onReply, AskOptions options = {}) {
    static_assert(Request::Name[0] == 'C' && Reply::Name[0] == 'G');
    const auto send = [request] { sendDeclaredMessage(Request::MessageId, &request); };
    const auto hand = [onReply = std::move(onReply)]([[maybe_unused]] const void* reply) mutable {
        if constexpr (std::is_invocable_v<OnReply&, const Reply&>) {
            onReply(*static_cast<const Reply*>(reply));
        } else {
            onReply();
        }
    };
    return AskServer::ask(Reply::Name, send, hand, std::move(options));
}
