// The web without a network: answers the client's HTTP requests from a table, and records them.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/Http.h"

class FakeWeb {
public:
    // Takes the network's place until the engine closes, and must live as long.
    void install();

    // Answers every address that holds `urlPiece`; of two rules the later wins. Other requests fail as if offline.
    void serve(std::string urlPiece, std::string body, int status = 200);
    void refuse(std::string urlPiece);
    // Leaves such requests unanswered until `release`, which answers them by the rules of that moment.
    void stall(std::string urlPiece);
    void release();

    // Oldest first.
    const std::vector<HttpRequest>& requests() const { return _requests; }
    int count(std::string_view urlPiece) const;

private:
    struct Rule {
        std::string urlPiece;
        HttpResponse response;
        bool stalls = false;
    };

    void answer(const HttpRequest& request, Http::Callback reply);

    std::vector<Rule> _rules;
    std::vector<HttpRequest> _requests;
    std::vector<std::pair<HttpRequest, Http::Callback>> _stalled;
};
