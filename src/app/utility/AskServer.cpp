#include "app/utility/AskServer.h"

#include <map>
#include <vector>

#include "app/belongings/Belongings.h"
#include "app/dialog/ReconnectDialog.h"
#include "app/events/LinkEvents.h"
#include "app/layer/Toast.h"
#include "app/manager/EventManager.h"
#include "app/utility/BusyHold.h"
#include "engine/Clock.h"
#include "engine/Log.h"
#include "engine/Modules.h"
#include "engine/Reach.h"
#include "engine/Scheduler.h"
#include "engine/ui/Control.h"

namespace {
// A reply that hasn't come after so many seconds is lost: the next message of that name answers another question.
constexpr double LatestAnswer = 60;

struct Question {
    AskServer::Handler handler;
    std::function<bool(const void* reply)> isAnswer;
    double askedAt = Clock::now();
};

// The state of all questions that have this kind of reply.
struct Ask {
    bool waiting = false;
    // Everything owned has been asked for since, and may already include what the reply gives; or a later question has
    // been answered first, and the balances in this reply are older.
    bool isOutdated = false;
    AskOptions options;
    std::function<void()> send;
    std::function<void()> claim; // asks again, unless the server has booked it
    BusyHold sign;
    Connection limit;
    // The last one is the question now waiting; replies to the earlier ones may still come.
    std::vector<Question> questions;
    Connection listener;
};

struct AskState {
    std::map<std::string_view, Ask> byReply;
    std::vector<std::function<void()>> claims; // to run once everything owned has been looked up
    Connection newLink;
};

std::map<std::string_view, Ask>& asks() { return Modules::get<AskState>().byReply; }

AskOptions endWait(Ask& ask) {
    ask.waiting = false;
    ask.claim = nullptr;
    ask.limit.disconnect();
    ask.sign.release();
    if (ask.options.control) ask.options.control->setEnabled(true);
    return std::exchange(ask.options, {});
}

void giveUpAsk(std::string_view replyName);

void waitOn(std::string_view replyName) {
    Ask& ask = asks()[replyName];
    ask.limit = Scheduler::once(ask.options.patience, [=] { giveUpAsk(replyName); });
}

void giveUpAsk(std::string_view replyName) {
    Ask& ask = asks()[replyName];
    if (!ask.waiting) return;
    // A repeatable request waits until the link is restored.
    if (ask.options.isRepeatable && ReconnectDialog::isShown()) return waitOn(replyName);
    logError("[AskServer] no {} came", replyName);
    if (ask.claim) Modules::get<AskState>().claims.push_back(ask.claim);
    const AskOptions options = endWait(ask);
    if (!options.isLookUp) Belongings::askAnew();
    if (!options.isQuiet) Toast::show("AnswerLookedUp");
    if (options.onGivenUp) options.onGivenUp();
}

void send(std::string_view replyName) {
    Ask& ask = asks()[replyName];
    waitOn(replyName);
    const auto send = ask.send; // the reply may come, and end the question, at once
    send();
}

void dropLost(Ask& ask) {
    if (ask.waiting) return;
    std::erase_if(ask.questions, [](const Question& asked) { return asked.askedAt < Clock::now() - LatestAnswer; });
}

// The replies to earlier questions that are still waiting come out of turn.
void noteAnswered(const Question& question) {
    for (auto& [replyName, ask] : asks())
        ask.isOutdated |= ask.waiting && ask.questions.back().askedAt < question.askedAt;
}

void receiveReply(std::string_view replyName, const void* reply) {
    Ask& ask = asks()[replyName];
    dropLost(ask);
    const auto isAnswered = [reply](const Question& question) {
        return !question.isAnswer || question.isAnswer(reply);
    };
    const auto found = std::find_if(ask.questions.rbegin(), ask.questions.rend(), isAnswered);
    if (found == ask.questions.rend()) return;
    if (found == ask.questions.rbegin() && ask.waiting) endWait(ask);
    noteAnswered(*found);
    const AskServer::Handler handler = std::move(found->handler);
    ask.questions.erase(std::next(found).base());
    handler(reply);
}

// What was sent on the lost link may never be answered.
void startAnew() {
    std::vector<std::string_view> waiting; // a handler may ask for something else
    for (auto& [replyName, ask] : asks()) {
        if (ask.waiting) {
            waiting.push_back(replyName);
            ask.questions.erase(ask.questions.begin(), ask.questions.end() - 1);
        } else {
            ask.questions.clear();
        }
    }
    for (const std::string_view replyName : waiting) {
        if (asks()[replyName].options.isRepeatable) {
            send(replyName);
        } else {
            asks()[replyName].questions.clear();
            giveUpAsk(replyName);
        }
    }
}
} // namespace

bool AskServer::ask(std::string_view replyName, std::function<void()> send, Handler onReply, AskOptions options) {
    Ask& ask = asks()[replyName];
    if (ask.waiting) return false;
    Input::noteAsked();
    Connection& newLink = Modules::get<AskState>().newLink;
    if (!newLink.connected()) newLink = EventManager::addEventListener<GameReConnect>(&startAnew);
    if (!ask.listener.connected())
        ask.listener = EventManager::listen(replyName, [=](const void* reply) { receiveReply(replyName, reply); });
    ask.waiting = true;
    ask.isOutdated = false;
    if (options.mark && options.tries > 1) {
        AskOptions next = options;
        --next.tries;
        next.isQuiet = false; // the screen that showed the wait has given up
        ask.claim = [=, before = options.mark()] {
            if (next.mark() == before) AskServer::ask(replyName, send, onReply, next);
        };
    }
    ask.questions.push_back({std::move(onReply), options.isAnswer});
    ask.options = std::move(options);
    ask.send = std::move(send);
    if (ask.options.control) {
        ask.options.control->setEnabled(false);
    } else if (!ask.options.isQuiet) {
        ask.sign.take();
    }
    ::send(replyName);
    return true;
}

void AskServer::settle(std::string_view replyName) {
    if (!isAwaited(replyName)) return;
    Ask& ask = asks()[replyName];
    endWait(ask);
    ask.questions.pop_back();
}

bool AskServer::isAwaited(std::string_view replyName) {
    const auto ask = asks().find(replyName);
    return ask != asks().end() && ask->second.waiting;
}

void AskServer::noteLookUp() {
    for (auto& [replyName, ask] : asks()) ask.isOutdated = ask.waiting;
}

void AskServer::noteLookedUp() {
    for (const auto& claim : std::exchange(Modules::get<AskState>().claims, {})) claim();
}

bool AskServer::isOverdue(std::string_view replyName, Comes comes) {
    const auto ask = asks().find(replyName);
    if (ask == asks().end()) return false;
    if (ask->second.waiting) return ask->second.isOutdated;
    dropLost(ask->second);
    return !ask->second.questions.empty() || comes == Comes::AsReply;
}
