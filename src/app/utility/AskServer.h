// The one way to ask the server for something and wait for its reply.
//
//     askServer<GC_BUY_ITEM>(CG_BUY_ITEM{.id = 3}, [shop = Weak<ShopView>(this)](const GC_BUY_ITEM& reply) {
//         if (!reply.errMsg.empty()) return Toast::show(LocalText(reply.errMsg));
//         if (shop) shop->Refresh();
//     });
//
// Meanwhile the busy sign is up, and a second question with the same reply isn't sent. Each reply is handed over
// exactly once, even if the screen has been closed or the wait has ended: so hold the screen by `Weak` only. By then
// the gains and costs in the reply have been booked (app/belongings). If no reply comes, the client itself asks the
// server what the player now owns.
#pragma once

#include <functional>
#include <string_view>
#include <type_traits>

#include "app/messages_cn/Declare.h"
#include "engine/Weak.h"

class Control;

struct AskOptions {
    // This control is disabled during the wait; the busy sign isn't shown.
    Weak<Control> control;
    // Shows no busy sign, and no message if no reply comes.
    bool isQuiet = false;
    // Seconds after which the player is told that no reply came. A new link ends the wait at once.
    float patience = 10;
    // The question itself answers ASK_ANEW: if no reply comes, ASK_ANEW isn't dispatched again.
    bool isLookUp = false;
    // Sends the request again on a new link, and waits for that link. Only for a request that costs nothing, or that
    // the server books once however often it comes (a result, a settlement): never for a purchase.
    bool isRepeatable = false;
    // For a reward that the player has paid for by watching a video: returns a value that changes as soon as the server
    // has booked the request. If no reply comes, the client looks up all that is owned; if the value is still the same
    // then, it sends the request again.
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
// Ends the wait because another message has answered the question. The listener of that message does the rest.
void settle(std::string_view replyName);
// Whether a question with this reply is waiting.
bool isAwaited(std::string_view replyName);
// Whether a reply of that name, if it comes now, is late or a repetition, or may give what the client has already
// looked up. `AlsoUnasked` is for a message that the server also sends by itself: it isn't overdue just because nobody
// asked.
enum class Comes { AsReply, AlsoUnasked };
bool isOverdue(std::string_view replyName, Comes comes = Comes::AsReply);
// Called when the client begins to look up all that is owned, and when it has finished.
void noteLookUp();
void noteLookedUp();
} // namespace AskServer

// The handler takes the reply or no argument. False if the question wasn't sent, as an earlier one is still waiting.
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
