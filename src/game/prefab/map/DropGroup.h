// The things that one drop has scattered over a dungeon room. They can be collected once they have landed, and the
// group is done when all of them are gone.
#pragma once

#include <functional>
#include <vector>

#include "engine/Geometry.h"
#include "engine/Weak.h"

class DropGroup {
public:
    // Where one thing lands: to the left or right of the drop's point, a little lower, and within the room's walls.
    static Vec2 RandomPlace(Vec2 point);

    // Collects all things, as soon as the group has landed.
    void PickUp();
    void OnUpdate(float dt);
    bool IsDone() const;
    // Removes what is left, lying or flying.
    void Clean();

protected:
    explicit DropGroup(float landingTime) : _untilLanded(landingTime) {}

    // A thing removes itself when its flight ends.
    template <class Thing>
    void Add(const std::shared_ptr<Thing>& thing) {
        _things.push_back({thing, [thing = thing.get()] { thing->PickUp(); }});
    }

private:
    struct Entry {
        Weak<Node> node;
        std::function<void()> pickUp;
    };

    void CheckPickUp();

    std::vector<Entry> _things;
    float _untilLanded;
    bool _asked = false;
    bool _flying = false;
};
