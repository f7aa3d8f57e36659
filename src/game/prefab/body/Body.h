// A shape in the physics world that stands for a prefab. Nothing is simulated: a body hangs under the scene's body root
// (G_Utility::AddBodyToRoot), and its owner moves, turns, scales and in the end destroys it.
#pragma once

#include <functional>
#include <optional>
#include <vector>

#include "engine/Node.h"
#include "game/prefab/body/BodyDefined.h"

class BasePrefab;
class PhysicsBody;
struct PhysicsShape;

class Body : public Node {
public:
    using ContactCallback = std::function<void(BodyDefined::CollisionTypes type, Body& other, const ContactData& data)>;

    Body();
    ~Body() override;

    // Shifts the shape inside the node.
    void SetPositionOffset(Vec2 offset);
    // 0 until there is a shape.
    uint32_t GetCategory() const { return _category; }

    // A new callback replaces the old one. It may capture the prefab: once the prefab is gone, it is no longer called.
    void RegisterContactCallFunc(ContactCallback callback) { _contactCallFunc = std::move(callback); }
    void OnContactBegin(Body& other, const ContactData& data);
    void OnContactSeperate(Body& other, const ContactData& data);

    // A disabled body has no contacts. A new body does, but IsEnable() is false until Enable is called.
    void Enable();
    void Disable();
    bool IsEnable() const { return _isEnable == true; }

    void SetPrefab(BasePrefab* prefab, std::optional<BodyDefined::PrefabType> name = std::nullopt);
    // Null if the body has no prefab, or if the prefab is gone.
    BasePrefab* Prefab() const;
    std::optional<BodyDefined::PrefabType> PrefabName() const { return _name; }

    void Destroy() { removeFromParent(); }

protected:
    // A second shape replaces the first.
    PhysicsBody& _AddBody(uint32_t category, uint32_t bitmask, const PhysicsShape& shape);
    void AddDebugBox(Size size);
    void AddDebugCircle(float radius);

private:
    void Forward(BodyDefined::CollisionTypes type, Body& other, const ContactData& data);
    void ApplyFilter();
    std::shared_ptr<Node> AddDebugPicture(std::string_view picture, float scaleX, float scaleY);

    std::shared_ptr<PhysicsBody> _body;
    ContactCallback _contactCallFunc;
    uint32_t _category = 0;
    uint32_t _bitmask = 0;
    std::optional<bool> _isEnable;
    Weak<Node> _debugBox;
    Weak<Node> _prefab;
    bool _hasPrefab = false;
    std::optional<BodyDefined::PrefabType> _name;
};

// A body that moves. Its shape is centered on the node.
class BaseDynamicBody : public Body {
public:
    static std::shared_ptr<BaseDynamicBody> Create() { return std::make_shared<BaseDynamicBody>(); }

    void AddRectBody(uint32_t category, uint32_t bitmask, Size size);
    void AddCircle(uint32_t category, uint32_t bitmask, float radius);
    // Convex, with any number of corners.
    void AddPolygonBody(uint32_t category, uint32_t bitmask, const std::vector<Vec2>& points);
    // Only the outline touches.
    void AddEdgePolygonBody(uint32_t category, uint32_t bitmask, const std::vector<Vec2>& points);
};

// A body that stays where the map has put it. Its box is centered on the node.
class BaseStaticBody : public Body {
public:
    static std::shared_ptr<BaseStaticBody> Create() { return std::make_shared<BaseStaticBody>(); }

    void AddRectBody(uint32_t category, uint32_t bitmask, Size size);

    int Tag() const { return tag(); }
    void SetTag(int tag) { setTag(tag); }
    int Area() const { return _area; }
    void SetArea(int area) { _area = area; }

private:
    int _area = 0;
};
