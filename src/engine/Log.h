// The log. A line begins with its module's name in square brackets and never holds a token, key or phone number.
#pragma once

#include <fmt/core.h>

#include <functional>
#include <string_view>

#include "engine/Signal.h"

namespace Log {
enum class Level { Info, Error, Off };

// May be called from any thread.
void write(Level level, fmt::string_view format, fmt::format_args args);
// Lines below this level aren't printed.
void setLevel(Level level);
// Hears every line written on the calling thread, printed or not.
Connection watch(std::function<void(Level, std::string_view)> watcher);
} // namespace Log

template <class... Args>
void logInfo(fmt::format_string<Args...> format, Args&&... args) {
    Log::write(Log::Level::Info, format, fmt::make_format_args(args...));
}

template <class... Args>
void logError(fmt::format_string<Args...> format, Args&&... args) {
    Log::write(Log::Level::Error, format, fmt::make_format_args(args...));
}
