// The bodies of the older scheme (G_BodyDefined), which meet by shared layers and report no contacts. Nothing that runs
// makes them; their successors in prefab/body have the same names.
#pragma once

#include "game/esc/BasePrefab.h"

class PhysicsBody;

namespace body_d {

// Adds a tag and a prefab, for bodies that stand for something visible.
class BaseStaticBody : public BasePrefab {
public:
    BaseStaticBody();

    // The body that a shape of the physics world belongs to; null for a shape of the newer scheme.
    static BaseStaticBody* Of(const PhysicsBody& shape);

    void AddBodyComponent(uint32_t type);
    // The box is centered on `root`, which is this node or one of its children.
    PhysicsBody& AddRectBody(uint32_t layers, Size size, Node* root = nullptr);
    // The box's layers; 0 until there is one.
    uint32_t GetCategory() const;

    void SetPrefab(Node* prefab) { _prefab = prefab; }
    Node* Prefab() const { return _prefab.get(); }
    void SetArea(int area) { _area = area; }
    int Area() const { return _area; }
    void SetTag(int tag) { setTag(tag); }
    int Tag() const { return tag(); }
    void Destory() { Destroy(); }

private:
    std::shared_ptr<PhysicsBody> _body;
    Weak<Node> _prefab;
    int _area = 0;
};

// A tree or a rock, whose sprite is made only while it is in view. It turns about its lower-left corner.
class ObstacleBody : public BaseStaticBody {
public:
    struct Source {
        std::string filename; // the name of a sprite frame
        Rect rect;
        bool fippedX = false;
        bool fippedY = false;
        float rotation = 0;
    };

    struct Record {
        std::string id;
        bool isFlippedX = false;
        bool isFlippedY = false;
        float angle = 0;
        Rect rect;
        int zorder = 0;
    };

    static std::shared_ptr<ObstacleBody> Create(const Source& source) { return std::make_shared<ObstacleBody>(source); }

    explicit ObstacleBody(const Source& source);

    const Record& Data() const { return _data; }

private:
    Record _data;
};

class RiversBody : public BaseStaticBody {
public:
    static std::shared_ptr<RiversBody> Create(Size size);
};

class WallBody : public BaseStaticBody {
public:
    static std::shared_ptr<WallBody> Create(Size size);
};

class BrawlerBody : public Node {
public:
    // A box of the rectangle's size, centered on its x and y.
    static std::shared_ptr<BrawlerBody> Create(const Rect& rect) { return std::make_shared<BrawlerBody>(rect); }

    explicit BrawlerBody(const Rect& rect);

    void SetLayers(uint32_t layers);
    void SetContactTestBitmask(uint32_t bitmask);
    void SetPrefab(Node* prefab) { _prefab = prefab; }
    Node* Prefab() const { return _prefab.get(); }
    void Destory() { removeFromParent(); }

private:
    std::shared_ptr<PhysicsBody> _body;
    Weak<Node> _prefab;
};

} // namespace body_d
