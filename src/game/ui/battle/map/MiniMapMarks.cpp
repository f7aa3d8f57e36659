#include "game/ui/battle/map/MiniMapMarks.h"

#include "app/i18n/i18n.h"
#include "app/messages_cn/replicateitem/ReplicateitemMessages.h"
#include "engine/Actions.h"
#include "engine/Sprite.h"
#include "varogame/UIBMLabel.h"

namespace {

constexpr float BombDiscRadius = 40; // of the picture
constexpr float DashSpace = 14;
// A dash of the route disappears this far ahead of the plane.
constexpr float PlaneNose = 5;
// How far beyond the minimap a plane flies before it is removed.
constexpr float PlaneMargin = 20;

// Where the way from a point leaves the minimap and its margin.
Vec2 marginPos(Size map, Vec2 from, Vec2 direction) {
    const auto wayTo = [](float at, float step, float extent) {
        if (step == 0) return INFINITY;
        return ((step > 0 ? extent + PlaneMargin : -PlaneMargin) - at) / step;
    };
    const float way = std::min(wayTo(from.x, direction.x, map.width), wayTo(from.y, direction.y, map.height));
    return from + direction * std::max(0.f, way);
}

} // namespace

void addMiniMapSignal(Node& signals, const MiniMapSignal& kind, Vec2 point, float radius) {
    using namespace Actions;
    const float unit = 2 * radius / kind.ringSize;
    const float start = std::max(kind.startScale * unit, kind.minStartScale);
    const auto signal = signals.addChild(Node::create(), point);
    const Action addRing = callWith([=](Node& node) {
        const auto ring = node.addChild(Sprite::create("#mini_map_tips_02.png"), {.scale = start});
        ring->setColor(kind.color);
        ring->runAction(sequence({scaleTo(kind.ringTime, kind.endScale * unit), fadeOut(0.1f), removeSelf()}));
    });
    const Action cycle = sequence({repeat(sequence({delay(kind.gap), addRing}), 3), delay(kind.pause)});
    signal->runAction(sequence({repeat(cycle, kind.cycles), removeSelf()}));
}

void addAirdropFlight(Node& map, const GC_START_AIRBOX& message, float ratio, bool isEaten) {
    using namespace Actions;
    const Vec2 start = Vec2{message.beginPointX, message.beginPointY} * ratio;
    const Vec2 drop = Vec2{message.boxPointX, message.boxPointY} * ratio;
    const Vec2 heading = (drop - start).normalized();
    const float angle = toDegrees(heading.angle());
    const float speed = std::max<float>(1, message.planeSpeed) * ratio;
    const auto group = map.addChild(Node::create());

    const auto route = group->addChild(Node::create());
    // Anything farther away is off the map.
    const float length = std::min(drop.distanceTo(start), 2 * (map.width() + map.height()));
    for (float back = 0; back + DashSpace <= length; back += DashSpace) {
        const auto dash = route->addChild(Sprite::create("#mini_airdrop_line.png"),
                                          {.at = drop - heading * back, .anchor = Anchor::Bottom});
        dash->setRotation(270 - angle);
        if (!isEaten) continue;
        dash->runAction(sequence({delay((dash->position().distanceTo(start) - PlaneNose) / speed), removeSelf()}));
    }
    route->addChild(Sprite::create("#mini_airdrop_sign.png"), drop);
    route->runAction(sequence({delay(drop.distanceTo(start) / speed), removeSelf()}));

    const Vec2 exit = marginPos(map.size(), drop, heading);
    const auto plane = group->addChild(Sprite::create("#mini_airdrop_plane.png"), start);
    plane->setRotation(90 - angle);
    plane->runAction(moveTo(exit.distanceTo(start) / speed, exit));
    group->runAction(sequence({delay(exit.distanceTo(start) / speed), removeSelf()}));
}

void announceSafeZone(Node& map, Vec2 center, float radius) {
    using namespace Actions;
    constexpr int Pulses = 6;
    constexpr float PulseTime = 0.8f, PulsePause = 0.1f;
    // Over the zone, but not beyond the map's edge.
    const float middle = map.width() / 2, room = std::max(0.f, middle - radius);
    const auto label = map.addChild(UIBMLabel::Create({.text = i18n::text("SafeZone")}),
                                    Vec2{std::clamp(center.x, middle - room, middle + room), center.y});
    label->setScale(2 * radius / (label->width() + 10));
    label->runAction(sequence({delay(Pulses * (PulseTime + PulsePause)), removeSelf()}));
    const float scale = radius / MiniSafeCircleRadius;
    const auto pulse = map.addChild(Sprite::create("#mini_safe_2.png"), {.at = center, .scale = scale});
    const Action beat = sequence({parallel({scaleTo(PulseTime, 1.3f * scale), fadeOut(PulseTime)}), delay(PulsePause),
                                  scaleTo(0, scale), fadeIn(0)});
    pulse->runAction(sequence({repeat(beat, Pulses), removeSelf()}));
}

std::shared_ptr<Node> addNoSafeZone(Node& map, Vec2 center) {
    return map.addChild(UIBMLabel::Create({.text = i18n::text("NoWhereToGo"), .size = 12, .color = {255, 0, 0}}),
                        center);
}

std::shared_ptr<Sprite> addBombDisc(Node& map) {
    const auto disc = map.addChild(Sprite::create("#mini_white_circle.png"));
    disc->setColor({255, 0, 0});
    disc->setOpacity(51);
    disc->setVisible(false);
    return disc;
}

void placeBombDisc(Sprite& disc, Vec2 center, float radius) {
    disc.setVisible(true);
    disc.setPosition(center);
    disc.setScale(radius / BombDiscRadius);
}
