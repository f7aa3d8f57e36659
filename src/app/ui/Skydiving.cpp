#include "app/ui/Skydiving.h"

#include "app/utility/Values.h"
#include "engine/Actions.h"
#include "engine/Sprite.h"
#include "engine/skeleton/Skeleton.h"

namespace {

constexpr std::array Gliding{6008, 6013, 6015, 6016, 6017};
// These unfold once and then loop a second animation.
constexpr std::array TwoPhase{6008, 6009, 6013, 6014, 6015, 6016, 6018};

std::string pathOf(std::string_view part) { return fmt::format("spine/skydiving/skydiving_{}", part); }

std::shared_ptr<Skeleton> jumping(std::string_view part, bool loop = true) {
    const auto skeleton = Skeleton::create(pathOf(part));
    skeleton->play("jump", loop);
    return skeleton;
}

std::shared_ptr<Skeleton> canopyOf(int id) {
    const bool twoPhase = table::containsValue(TwoPhase, id).has_value();
    const auto canopy = jumping(std::to_string(id), !twoPhase);
    canopy->setY(id == 6016 ? 15 : -10);
    canopy->setScale(id == 6017 ? 0.8f : 1);
    if (twoPhase) {
        canopy->onComplete([self = canopy.get()](const SkeletonEvent& event) {
            if (event.animation == "jump") self->play("jump2", true);
        });
    }
    return canopy;
}

} // namespace

std::shared_ptr<Skydiving> createSkydiving(int id) {
    const auto figure = std::make_shared<Skydiving>();
    const bool glides = table::containsValue(Gliding, id).has_value();
    figure->player = figure->addChild(jumping("player"));
    figure->line = figure->addChild(jumping("line"), Vec2{0, glides ? -35 : 0}, glides ? -1 : 0);
    figure->line->setSkin(std::to_string(id));
    figure->parachute = figure->addChild(canopyOf(id));
    return figure;
}

std::shared_ptr<Node> createJumpCloud() {
    using namespace Actions;
    constexpr float FadeLag = 0.1f;
    std::vector<Action> puffs;
    for (const float growth : {1.0f, 0.8f, 0.7f, 0.6f}) {
        puffs.push_back(parallel({scaleTo(growth, 10), fadeOut(growth + FadeLag)}));
        puffs.push_back(callWith([](Node& cloud) {
            cloud.setOpacity(255);
            cloud.setScale(1);
        }));
    }
    puffs.back() = removeSelf();
    const auto cloud = Sprite::create("#cloud_jump_1.png");
    cloud->runAction(sequence(std::move(puffs)));
    return cloud;
}

std::vector<std::string> skydivingSkeletons() {
    constexpr int FirstParachute = 6001, LastParachute = 6018;
    std::vector<std::string> paths{pathOf("player"), pathOf("line")};
    for (int id = FirstParachute; id <= LastParachute; ++id) paths.push_back(pathOf(std::to_string(id)));
    return paths;
}
