// Mishaps on request, for tests. Each one happens once, to the next message of that name, whoever it is for.
#pragma once

#include <functional>
#include <optional>

#include "app/messages_cn/MessageType.h"

namespace server {

class Switches {
public:
    struct Mishap {
        std::string name;
        int copies = 1;
        double delay = 0;
        std::optional<AnyMessage> instead;
    };

    // A request or an answer.
    void lose(std::string_view name) { _mishaps.push_back({std::string(name), 0}); }
    void repeat(std::string_view name) { _mishaps.push_back({std::string(name), 2}); }
    // An answer. Later messages overtake it.
    void delay(std::string_view name, double seconds) { _mishaps.push_back({std::string(name), 1, seconds}); }
    // The request is not carried out, and gets this answer.
    void refuse(std::string_view request, AnyMessage answer) {
        _mishaps.push_back({std::string(request), 0, 0, std::move(answer)});
    }

    Mishap take(std::string_view name) {
        for (auto mishap = _mishaps.begin(); mishap != _mishaps.end(); ++mishap) {
            if (mishap->name != name) continue;
            Mishap taken = std::move(*mishap);
            _mishaps.erase(mishap);
            return taken;
        }
        return {};
    }

    bool areSpent() const { return _mishaps.empty(); }

    // If set, a player gets what this makes of each message.
    std::function<AnyMessage(const AnyMessage&)> distort;
    // The links stay up, but nothing is heard or said.
    bool silent = false;
    // The same for the battle links alone.
    bool battleSilent = false;
    // Bots that have logged in are spared all of this.
    bool sparesBots = false;
    // If this isn't 0, everybody but this player is spared too.
    int64_t victim = 0;

private:
    std::vector<Mishap> _mishaps;
};

} // namespace server
