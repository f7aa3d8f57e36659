// Work on another thread, such as decoding a picture. The game's thread takes the result in a later frame.
#pragma once

#include <exception>
#include <future>
#include <optional>

#include "engine/Clock.h"
#include "engine/Log.h"

template <class Result>
class Background {
public:
    // `work` returns an optional result.
    template <class Work, class... Values>
    void start(Work work, Values... values) {
        _result = std::async(std::launch::async, std::move(work), std::move(values)...);
    }
    bool isStarted() const { return _result.valid(); }
    // With a manual clock the result counts as ready at once, so that its frame doesn't depend on the machine's speed.
    bool isReady() const {
        return Clock::isManual() || _result.wait_for(std::chrono::seconds(0)) == std::future_status::ready;
    }
    // Waits for the result, which is empty if anything went wrong, such as too little memory.
    std::optional<Result> take() {
        try {
            return _result.get();
        } catch (const std::exception& error) {
            logError("[Background] {}", error.what());
            return std::nullopt;
        }
    }

private:
    std::future<std::optional<Result>> _result;
};
