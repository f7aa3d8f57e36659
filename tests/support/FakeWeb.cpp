#include "tests/support/FakeWeb.h"

#include <algorithm>
#include <utility>

namespace {
const HttpResponse Offline{.completed = false, .error = "no network"};
} // namespace

void FakeWeb::install() {
    _stalled.clear();
    Http::setTransport([this](const HttpRequest& request, Http::Callback reply) {
        _requests.push_back(request);
        answer(request, std::move(reply));
    });
}

void FakeWeb::serve(std::string urlPiece, std::string body, int status) {
    _rules.push_back({std::move(urlPiece), {.completed = true, .status = status, .body = std::move(body)}});
}

void FakeWeb::refuse(std::string urlPiece) { _rules.push_back({std::move(urlPiece), Offline}); }

void FakeWeb::stall(std::string urlPiece) { _rules.push_back({std::move(urlPiece), {}, true}); }

void FakeWeb::release() {
    std::erase_if(_rules, [](const Rule& rule) { return rule.stalls; });
    for (auto& [request, reply] : std::exchange(_stalled, {})) answer(request, std::move(reply));
}

int FakeWeb::count(std::string_view urlPiece) const {
    return static_cast<int>(std::count_if(_requests.begin(), _requests.end(), [&](const HttpRequest& request) {
        return request.url.find(urlPiece) != std::string::npos;
    }));
}

void FakeWeb::answer(const HttpRequest& request, Http::Callback reply) {
    const auto rule = std::find_if(_rules.rbegin(), _rules.rend(), [&](const Rule& candidate) {
        return request.url.find(candidate.urlPiece) != std::string::npos;
    });
    if (rule == _rules.rend()) {
        reply(Offline);
    } else if (rule->stalls) {
        _stalled.emplace_back(request, std::move(reply));
    } else {
        reply(rule->response);
    }
}
