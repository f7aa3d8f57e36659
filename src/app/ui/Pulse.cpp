#include "app/ui/Pulse.h"

#include "engine/Actions.h"
#include "engine/Random.h"

namespace {

constexpr PulseState Small{5, 0}, Full{20, 255}, Large{30, 0};
constexpr PulseStep Cycle[] = {{2, Full}, {1, Large}, {0.3f, Small}};
constexpr size_t StepCount = std::size(Cycle);

} // namespace

Action getSeqByStatesAndTime(const std::vector<PulseStep>& stateArray) {
    using namespace Actions;
    std::vector<Action> steps;
    for (const auto& [time, state] : stateArray) {
        steps.push_back(parallel({scaleTo(time, state.scale), fadeTo(time, static_cast<int>(state.opacity))}));
    }
    return forever(sequence(std::move(steps)));
}

Action getRandomRoundAction() {
    float phase = Random::real(0, Cycle[0].time + Cycle[1].time + Cycle[2].time);
    size_t first = 0;
    while (first + 1 < StepCount && phase >= Cycle[first].time) phase -= Cycle[first++].time;

    const PulseStep& cut = Cycle[first];
    const PulseState& from = Cycle[(first + StepCount - 1) % StepCount].state;
    const float share = phase / cut.time;
    const PulseState between{std::lerp(from.scale, cut.state.scale, share),
                             std::lerp(from.opacity, cut.state.opacity, share)};
    const bool invisible = first + 1 == StepCount;
    return getSeqByStatesAndTime({{cut.time - phase, cut.state},
                                  Cycle[(first + 1) % StepCount],
                                  Cycle[(first + 2) % StepCount],
                                  {phase, invisible ? Small : between}});
}
