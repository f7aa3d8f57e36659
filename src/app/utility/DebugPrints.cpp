#include "app/utility/DebugPrints.h"

#include "engine/Clock.h"
#include "engine/Log.h"
#include "engine/Modules.h"

namespace {

struct Stopwatches {
    std::map<std::string, double> started;
};

} // namespace

void PRINT(std::string_view data) { logInfo("[Utility] {}", data); }
void printWarn(std::string_view text) { logInfo("[Utility] warning: {}", text); }
void printErr(std::string_view text) { logError("[Utility] {}", text); }

void printTime(const std::string& tag) { Modules::get<Stopwatches>().started[tag] = Clock::processorTime(); }

void printTimeEnd(const std::string& tag) {
    if (const auto entry = Modules::get<Stopwatches>().started.extract(tag)) {
        logInfo("[Utility] {}time  : {:.4f}", tag, Clock::processorTime() - entry.mapped());
    }
}
