// An item on the ground of a battle map. Its parts come from the match's pools while it is drawn. Only the local
// player's steps reach it. BattleItemsSystem makes and removes the items.
#pragma once

#include <functional>
#include <memory>

#include "game/battle/items/BattleGroundPrefab.h"
#include "game/esc/components/Battle.h"
#include "game/prefab/body/Body.h"

class Sprite;
struct CarriedItem;

class BattleBaseItem : public BattleGroundPrefab {
public:
    // Null for a type that never lies on the ground.
    static std::shared_ptr<BattleBaseItem> Create(const GroundItem& data);

    // The item's key on the map, which requests and removals name.
    int64_t ItemKey() const { return _data.key; }
    int Id() const { return _data.id; }
    int Type() const { return _data.type; }

    // The followed player now carries this much of the item's kind; null for nothing.
    virtual void UpdateCanPickUp(const CarriedItem* /*held*/) {}

protected:
    // Where the parts rest, and where the player's steps are felt, from the item's point.
    struct Shape {
        Size body;
        Vec2 bodyOffset;
        Vec2 icon;
        float shadowScale = 1;
        float footOffset = -50; // of the height that orders it among the brawlers
    };

    BattleBaseItem(std::string_view key, const GroundItem& data, const Shape& shape);

    const GroundItem& Data() const { return _data; }

    // Subclasses add their parts.
    void _Show() override { _UpdateBody(); }
    void _Hide() override;
    virtual void _OnContact(BodyDefined::CollisionTypes /*type*/, Body& /*other*/) {}
    void _OnExit() override;

    // These start and stop sensing the player's steps. The body itself exists only while the item is drawn: players
    // can't step on what is out of their view, and every body costs a little in each frame.
    void _AddBody();
    void _RemoveBody();
    void _AddIcon();
    void _AddShadow();
    void _AddLight();
    void _RemoveLight();
    // Icon and shadow, until they are drawn again.
    void _FadeParts(int opacity);
    // Gives all parts back to their pools.
    void _PutPrefab();

    void _PopIn(std::function<void()> onEnd = {});
    void _ShrinkAway();

private:
    void _UpdateBody();

    GroundItem _data;
    Shape _shape;
    std::shared_ptr<Sprite> _icon;
    std::shared_ptr<Sprite> _shadow;
    std::shared_ptr<Sprite> _light;
    bool _isTouchable = false;
    Weak<Body> _body;
};
