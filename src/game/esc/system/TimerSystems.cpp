#include "game/esc/system/TimerSystems.h"

#include "game/esc/EntityManager.h"
#include "game/esc/components/Timers.h"

namespace {

template <class T>
void runEnabled(void (*timer)(T&, float tick), float tick) {
    for (T& timerC : EntityManager::GetComponentArray<T>()) {
        if (timerC.IsEnable()) timer(timerC, tick);
    }
}

void LifeTimer(component::DurationDestory& lifeC, float) {
    if (++lifeC.timer <= lifeC.duration) return;
    lifeC.Disable();
    lifeC.timer = 0;
    if (!lifeC.callFunc) logInfo("[DurationDestorySystem] Timer() fail! (callFunc == nil)");
    RunCallback(lifeC.callFunc);
}

void DelayTimer(component::Delay& delayC, float tick) {
    if (!std::exchange(delayC.runing, true)) delayC.temp = delayC.delay;
    delayC.temp -= tick;
    if (delayC.temp > 0) return;
    delayC.runing = false;
    delayC.temp = 0;
    delayC.Disable();
    RunCallback(delayC.callFunc);
}

void EnableTimer(component::EnableDelay& delayC, float tick) {
    for (LateStart& late : delayC.array) {
        late.temp += tick;
        Component* component = delayC.Entity()->Get(late.type);
        if (component && late.temp >= late.delay) component->Enable();
    }
    std::erase_if(delayC.array, [](const LateStart& late) { return late.temp >= late.delay; });
    if (delayC.array.empty()) delayC.Disable();
}

void FissionTimer(component::TimFission& fissionC, float tick) {
    fissionC.temp -= tick;
    if (fissionC.temp > 0) return;
    fissionC.temp = fissionC.space;
    RunCallback(fissionC.callFunc, fissionC.id);
}

// The callback may push entries, empty the queue or disable it, so an entry leaves before it fires.
void QueueTimer(component::DelayArray& queueC, float tick) {
    auto& queue = queueC.array;
    for (size_t i = queue.size(); i-- > 0 && queueC.IsEnable();) {
        if (i >= queue.size()) continue;
        queue[i].temp += tick;
        if (queue[i].temp < queueC.delay || !queueC.callFunc) continue;
        queue.erase(queue.begin() + static_cast<std::ptrdiff_t>(i));
        RunCallback(queueC.callFunc);
    }
}

} // namespace

void DurationDestorySystem::OnUpdate(float tick, float) { runEnabled(LifeTimer, tick); }

void DelaySystem::OnUpdate(float tick, float) {
    runEnabled(DelayTimer, tick);
    runEnabled(EnableTimer, tick);
    runEnabled(FissionTimer, tick);
}

void DelayArraySystem::OnUpdate(float tick, float) { runEnabled(QueueTimer, tick); }
