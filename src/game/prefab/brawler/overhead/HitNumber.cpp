#include "game/prefab/brawler/overhead/HitNumber.h"

#include "engine/Actions.h"
#include "engine/Node.h"
#include "engine/Random.h"

std::string HitNumber::text(int hp, bool isCrit) { return std::to_string(hp) + (isCrit ? "\"" : ""); }

void HitNumber::hopAside(Node& number, Vec2 from, float phase, float endScale, std::function<void(Node&)> faded) {
    using namespace Actions;
    constexpr float StartScale = 1.4f;
    const Vec2 scatter{Random::real(-100, 100), Random::real(-50, 50)};
    const Vec2 hop{Random::real(56, 80) * (scatter.x > 0 ? 1.f : -1.f), Random::real(-60, 60)};
    number.setPosition(from + scatter);
    number.setScale(StartScale);
    number.runAction(scaleTo(phase, endScale));
    number.runAction(sequence({ease(Ease::CubicOut, bezierBy(phase, {0, 43.2f}, {0, 72}, hop)), fadeOut(phase),
                               callWith([faded = std::move(faded)](Node& node) {
                                   if (faded) faded(node);
                               })}));
}
