// An item that lies on the map of the first generation's match: a gun, gear, a prop, gold, or a box to open. The map
// layer makes a node for every item in view, and tells it whether the followed player could take it.
#pragma once

#include <optional>

#include "app/messages_cn/MatchRecords.h"
#include "engine/Node.h"

struct GC_OPEN_BOX;

namespace classic {

class Player;
namespace ItemLogic {
struct EquipInfo;
}

class ItemNode : public Node {
public:
    // `isLanded`: it has been in view before, and doesn't pop up again.
    explicit ItemNode(const record::MapItem& item, bool isLanded = false);

    int Id() const { return _data.id; }
    int Key() const { return _data.key; }
    // With level and type from the item table, if the table has the item.
    const record::MapItem& Data() const { return _data; }
    int StackNumber() const { return _stackNumber; }
    bool IsGun() const { return isA("gun"); }
    bool IsBox() const { return isA("box"); }
    bool IsGrenade() const { return isA("grenade"); }
    // Its place on the map, without the movement of its animation.
    Vec2 MapPoint() const { return {static_cast<float>(_data.x), static_cast<float>(_data.y)}; }

    // A request for it is under way, or it has yet to land.
    bool isMarked = true;
    // Call after asking the server for the item. Without an answer, it can be asked for again after a second.
    void markRequested();
    // The grass tile and the house where it lies. Only a player in the same place sees it.
    std::optional<uint32_t> grass;
    std::optional<int> house;

    // An item that can be taken glows and bobs; the others are dim.
    void setCanbePickup(bool canbePickup);

    // --- A box.

    // In milliseconds.
    int OpenTime() const { return _openTime; }
    // The player has gone away from it.
    void StopOpen() { isMarked = false; }
    // Plays the opening, and hands out the contents.
    void opened(Player* player, const GC_OPEN_BOX& message);

private:
    bool isA(std::string_view kind) const { return _data.itemType.find(kind) != std::string::npos; }
    void initSprite();
    void InitHeighEquip(const ItemLogic::EquipInfo& kind);
    void addShadow();
    void addLight();
    void addLevel();
    void runToGroundAction(bool isLanded);

    record::MapItem _data;
    int _gunId = 0; // with its skin
    int _stackNumber = 1;
    int _openTime = 0;
    std::optional<bool> _isCanbePickup;
    std::shared_ptr<Node> _item;
    Vec2 _originPos; // of the picture, at rest
    std::shared_ptr<Node> _shadow;
    std::shared_ptr<Node> _light;
};

} // namespace classic
