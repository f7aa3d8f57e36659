// The traps in the camera's view. The server sets them off, and is told when the followed player stands in one.
#pragma once

#include "app/layer/map/MapPart.h"

struct GC_TRIGGER;

namespace classic {

class BaseTrigger;
struct TrapRecord;

class MapMechanisms : public MapPart {
public:
    using MapPart::MapPart;

    void Listen() override;
    void Clear() override { _triggerNodes.clear(); }

    // Keeps the nodes of the traps in view, and only those.
    void updateMapTrigger(const Rect& view);
    void updateMapTriggerCollision(float dt, const Player* followed);
    // Turns back the bullets of the weapon `bulletId` that are within `radius` of the player.
    void receiveBounceBullet(int64_t userId, int bulletId, float radius) const;

private:
    void receiveTrigger(const GC_TRIGGER& message);
    std::shared_ptr<BaseTrigger> createTrigger(const TrapRecord& trap) const;

    std::map<std::string, std::shared_ptr<BaseTrigger>, std::less<>> _triggerNodes; // by name
};

} // namespace classic
