#include "app/belongings/CounterHold.h"

#include <utility>

#include "app/events/PlayerEvents.h"
#include "app/manager/EventManager.h"
#include "engine/Modules.h"

namespace {
struct Holds {
    int count = 0;
};
} // namespace

void CounterHold::take() {
    if (!std::exchange(_isHeld, true)) ++Modules::get<Holds>().count;
}

void CounterHold::release() {
    if (!std::exchange(_isHeld, false) || --Modules::get<Holds>().count > 0) return;
    EventManager::dispatchEvent(CHANGE_GOLD{.needAnimation = true});
    EventManager::dispatchEvent(CHANGE_GEM{});
    EventManager::dispatchEvent(CHANGE_ORE{.needAnimation = true});
    EventManager::dispatchEvent(CHANGE_MEDICINE{.needAnimation = true});
}

bool CounterHold::isAny() { return Modules::get<Holds>().count > 0; }
