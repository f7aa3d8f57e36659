// The bodies of brawlers, and of the map's walls, water and trigger areas.
#pragma once

#include "game/prefab/body/Body.h"

class BrawlerBody : public BaseDynamicBody {
public:
    static std::shared_ptr<BrawlerBody> Create() { return std::make_shared<BrawlerBody>(); }

    // A box of the rectangle's size, raised by its y: (0, height / 2, width, height) stands on the feet.
    void AddBody(uint32_t category, uint32_t contact, const Rect& rect);
    void Point(float x, float y) { setPosition({x, y}); }
};

class WallBody : public BaseStaticBody {
public:
    static std::shared_ptr<WallBody> Create(Size size);
};

class RiversBody : public BaseStaticBody {
public:
    static std::shared_ptr<RiversBody> Create(Size size);
};

// An area that brawlers' trigger boxes meet: a door, a portal, an item box.
class TriggerBody : public BaseStaticBody {
public:
    static std::shared_ptr<TriggerBody> Create(Size size);

    // One of G_GameDefined::TriggerTypes.
    int Type() const { return _type; }
    void SetType(int type) { _type = type; }

private:
    int _type = 0;
};

// The same, round and moving: a rescue circle.
class TriggerDynamicBody : public BaseDynamicBody {
public:
    static std::shared_ptr<TriggerDynamicBody> CreateCircle(float radius);

    int Type() const { return _type; }
    void SetType(int type) { _type = type; }

private:
    int _type = 0;
};
