#include "app/utility/AskServer.h"

#include <map>
#include <vector>

#include "app/events/LinkEvents.h"
#include "app/layer/Toast.h"
#include "app/manager/EventManager.h"
#include "app/utility/BusyHold.h"
#include "engine/Log.h"
#include "engine/Modules.h"
#include "engine/Scheduler.h"
#include "engine/ui/Control.h"

namespace {
// What is asked for one kind of reply.
struct Ask {
    bool waiting = false;
    AskOptions options;
    BusyHold sign;
    Connection limit;
    // The last one belongs to the question at hand; the others' replies may still come.
    std::vector<AskServer::Handler> handlers;
    Connection listener;
};

struct AskState {
    std::map<std::string_view, Ask> byReply;
    Connection newLink;
};

std::map<std::string_view, Ask>& asks() { return Modules::get<AskState>().byReply; }

AskOptions endWait(Ask& ask) {
    ask.waiting = false;
    ask.limit.disconnect();
    ask.sign.release();
    if (ask.options.control) ask.options.control->setEnabled(true);
    return std::exchange(ask.options, {});
}

void giveUpAsk(std::string_view replyName) {
    Ask& ask = asks()[replyName];
    if (!ask.waiting) return;
    logError("[AskServer] no {} came", replyName);
    const AskOptions options = endWait(ask);
    Toast::show("ServerNoAnswer");
    if (options.onGivenUp) options.onGivenUp();
}

void receiveReply(std::string_view replyName, const void* reply) {
    Ask& ask = asks()[replyName];
    if (ask.handlers.empty()) return;
    const AskServer::Handler handler = std::move(ask.handlers.back());
    ask.handlers.pop_back();
    if (ask.waiting) endWait(ask);
    handler(reply);
}

// The reply to what was sent on the lost link may never come.
void listenForNewLinks() {
    Connection& newLink = Modules::get<AskState>().newLink;
    if (newLink.connected()) return;
    newLink = EventManager::addEventListener<GameReConnect>([] {
        for (const auto& [replyName, ask] : asks()) giveUpAsk(replyName);
    });
}
} // namespace

bool AskServer::ask(std::string_view replyName, const std::function<void()>& send, Handler onReply,
                    AskOptions options) {
    Ask& ask = asks()[replyName];
    if (ask.waiting) return false;
    listenForNewLinks();
    if (!ask.listener.connected())
        ask.listener = EventManager::listen(replyName, [=](const void* reply) { receiveReply(replyName, reply); });
    ask.waiting = true;
    ask.handlers.push_back(std::move(onReply));
    ask.options = std::move(options);
    ask.limit = Scheduler::once(ask.options.patience, [=] { giveUpAsk(replyName); });
    if (ask.options.control) {
        ask.options.control->setEnabled(false);
    } else {
        ask.sign.take();
    }
    send();
    return true;
}
