#include "engine/Log.h"

#include <spdlog/logger.h>
#include <spdlog/sinks/stdout_color_sinks.h>

namespace {
spdlog::logger& logger() {
    // Never destroyed: workers and destructors may still log while the process ends.
    static auto* const logger = [] {
        auto* made = new spdlog::logger("game", std::make_shared<spdlog::sinks::stderr_color_sink_mt>());
        made->set_pattern("%T.%e %^%L%$ %v");
        return made;
    }();
    return *logger;
}

spdlog::level::level_enum toSpdlog(Log::Level level) {
    if (level == Log::Level::Off) return spdlog::level::off;
    return level == Log::Level::Error ? spdlog::level::err : spdlog::level::info;
}

using Watchers = Signal<Log::Level, std::string_view>;
thread_local Watchers* threadWatchers = nullptr;
} // namespace

void Log::write(Level level, fmt::string_view format, fmt::format_args args) {
    const std::string line = fmt::vformat(format, args);
    logger().log(toSpdlog(level), spdlog::string_view_t(line));
    if (threadWatchers) threadWatchers->emit(level, line);
}

void Log::setLevel(Level level) { logger().set_level(toSpdlog(level)); }

Connection Log::watch(std::function<void(Level, std::string_view)> watcher) {
    if (!threadWatchers) threadWatchers = new Watchers;
    return threadWatchers->connect(std::move(watcher));
}
