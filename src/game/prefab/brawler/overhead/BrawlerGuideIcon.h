// The arrows around the local player in a battle, which point at footsteps, the safe zone and a gun. BattleGuideIconSys
// adds and removes them by way of the player's GuideIconReceiver.
#pragma once

#include <vector>

#include "game/esc/BaseElement.h"

namespace component {
struct GuideIconSend;
struct Point;
} // namespace component

class BrawlerGuideIcon : public BaseElement {
public:
    BrawlerGuideIcon() : BaseElement("BrawlerGuideIcon") {}
    void OnUpdate(float tick, float dt) override;

private:
    struct Hint {
        int id = 0; // the sender's
        Ref<component::Point> pointC;
        std::shared_ptr<Node> root; // turned towards the target
        std::shared_ptr<Node> icon;
    };

    void AddElementCompoent(component::Element& elementC) override;
    void _Add(int type, const component::GuideIconSend& sendC);
    void removeById(int id);
    void _UpdateRad();

    std::vector<Hint> _hints;
};
