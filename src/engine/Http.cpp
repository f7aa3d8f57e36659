#include "engine/Http.h"

#include <fmt/format.h>

#include <set>

#include "engine/HttpWorker.h"
#include "engine/Modules.h"
#include "engine/Scheduler.h"

namespace {

struct State {
    // The callbacks never leave the game thread; the worker sees only weak pointers to them.
    std::set<std::shared_ptr<Http::Callback>> waiting;
    Http::Transport transport;
    std::unique_ptr<HttpWorker> worker;
};

State& state() { return Modules::lasting<State>(); }

Http::Callback awaitReply(Http::Callback callback) {
    const std::weak_ptr weak = *state().waiting.insert(std::make_shared<Http::Callback>(std::move(callback))).first;
    return [weak](const HttpResponse& response) {
        const auto waiting = weak.lock();
        if (waiting && state().waiting.erase(waiting) && *waiting) (*waiting)(response);
    };
}

Http::Callback inNextFrame(Http::Callback reply) {
    return [reply](const HttpResponse& response) { Scheduler::post([reply, response] { reply(response); }); };
}

} // namespace

void Http::send(HttpRequest request, Callback callback) {
    const Callback reply = awaitReply(std::move(callback));
    if (!HttpWorker::isAllowed(request)) return inNextFrame(reply)({.error = "The address is not https"});
    if (const Transport transport = state().transport) return transport(request, inNextFrame(reply));
    if (!state().worker) state().worker = std::make_unique<HttpWorker>();
    state().worker->start(std::move(request), reply);
}

std::string Http::percentEncode(std::string_view text) {
    std::string encoded;
    for (const char c : text) {
        const bool isPlain = (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || (c >= '0' && c <= '9') ||
                             std::string_view("-._~").find(c) != std::string_view::npos;
        encoded += isPlain ? std::string(1, c) : fmt::format("%{:02X}", static_cast<unsigned char>(c));
    }
    return encoded;
}

std::string Http::secureHostOf(const std::string& url) { return HttpWorker::secureHostOf(url); }

size_t Http::pending() { return state().waiting.size(); }

bool Http::isTransferring() { return state().worker && state().worker->isBusy(); }

void Http::waitForTransfers() {
    if (state().worker) state().worker->waitUntilIdle();
}

void Http::cancelAll() {
    state().worker.reset();
    const auto dropped = std::exchange(state().waiting, {});
}

void Http::setTransport(Transport transport) { state().transport = std::move(transport); }
