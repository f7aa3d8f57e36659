#include "app/trigger/TriggerFactory.h"

#include "app/manager/GameManager.h"
#include "app/manager/data/DataTables.h"
#include "app/ui/FrameRuns.h"
#include "engine/Actions.h"
#include "engine/Sprite.h"

namespace classic::TriggerFactory {
namespace {

constexpr Size FlameReach{460, 200};

// "<type>_<id>_<direction>"
struct TrapName {
    explicit TrapName(const TrapRecord& trap) : parts(DataManager::split(trap.name, "_")) { parts.resize(3); }

    const std::string& type() const { return parts[0]; }
    const std::string& direction() const { return parts[2]; }

    std::vector<std::string> parts;
};

void placeFlame(TrapRecord& trap, const std::string& direction) {
    const Rect& object = trap.box;
    const auto [length, width] = FlameReach;
    if (direction == "left") {
        trap.pos = {object.x, object.center().y};
        trap.box = {trap.pos.x, trap.pos.y - width / 2, length, width};
    } else if (direction == "right") {
        trap.pos = {object.right(), object.center().y};
        trap.box = {trap.pos.x - length, trap.pos.y - width / 2, length, width};
    } else if (direction == "up") {
        trap.pos = {object.center().x, object.top()};
        trap.box = {trap.pos.x - width / 2, trap.pos.y - length, width, length};
    } else if (direction == "down") {
        trap.pos = {object.center().x, object.y};
        trap.box = {trap.pos.x - width / 2, trap.pos.y, width, length};
    }
}

using namespace Actions;

constexpr float EffectFrameTime = 0.0333F;

} // namespace

TrapRecord createRectByData(TrapRecord trap) {
    constexpr float SawWidth = 40;
    static const std::map<std::string, Size> Extents{
        {"lava", {200, 300}}, {"maptrap", {111, 83}}, {"spikeweed", {50, 80}}, {"venom", {220, 138}}};

    const TrapName name(trap);
    if (name.type() == "flame") {
        placeFlame(trap, name.direction());
    } else if (name.type() == "saw") {
        trap.pos = trap.box.origin();
        (name.direction() == "v" ? trap.box.width : trap.box.height) = SawWidth;
    } else if (const auto extent = Extents.find(name.type()); extent != Extents.end()) {
        trap.pos = trap.box.center();
        trap.box = Rect::around(trap.pos, extent->second);
    }
    return trap;
}

std::shared_ptr<BaseTrigger> createByName(const TrapRecord& trap) {
    const TrapName name(trap);
    std::shared_ptr<BaseTrigger> node;
    if (name.type() == "flame") node = createFlame(name.direction());
    if (name.type() == "lava") node = createLava();
    if (name.type() == "maptrap") node = createMapTrap();
    if (name.type() == "spikeweed") node = createSpikeweed();
    if (name.type() == "venom") node = createVenom();
    if (name.type() == "saw") node = createSaw(trap, name.direction());
    if (!node) return nullptr;
    node->setPosition(trap.pos);
    node->setZ(GameManager::getZorder(trap.box.center().y));
    return node;
}

TrapLayer layerOf(const TrapRecord& trap) {
    const TrapName name(trap);
    return name.type() == "venom" ? TrapLayer::Floor : name.type() == "flame" ? TrapLayer::High : TrapLayer::Dynamic;
}

std::shared_ptr<Saw> createSaw(const TrapRecord& trap, const std::string& direction) {
    if (direction == "v") return std::make_shared<SawVertical>(trap);
    return std::make_shared<SawHorizontal>(trap);
}

std::shared_ptr<Node> creatCyclone() {
    auto node = Node::create();
    node->addChild(createRun("cyclone", EffectFrameTime), {.anchor = Anchor::Bottom});
    return node;
}

std::shared_ptr<Node> createNet() {
    auto node = Node::create();
    node->addChild(createRun("net", EffectFrameTime, 2));
    return node;
}

std::shared_ptr<Node> createSnowball() {
    constexpr float StepTime = 0.125F / 3;
    auto node = Node::create();
    node->addChild(Sprite::create("#snowball_shadow.png"), Vec2{0, 23});
    const auto ball = node->addChild(Sprite::create("#snowball.png"), Vec2{0, 100});
    std::vector<Action> roll{call([ball = ball.get()] { ball->setRotation(0); })};
    float turn = 0;
    for (const float height : {107, 104, 101, 98, 103, 105, 108, 100}) {
        roll.push_back(parallel({rotateTo(StepTime, turn -= 45), moveTo(StepTime, {0, height})}));
    }
    ball->runAction(forever(sequence(std::move(roll))));
    loopRun(*node->addChild(Sprite::create("#snowball_0.png"), {.at = Vec2{-10, 16}, .anchor = Anchor::BottomLeft}),
            "snowball", EffectFrameTime);
    node->setSize({ball->size().width, ball->size().height / 2});
    return node;
}

} // namespace classic::TriggerFactory
