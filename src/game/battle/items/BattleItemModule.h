// The items of a battle as the server tells of them: what lies on the ground of the running map, what every player
// carries, and the air drops on their way. It makes no nodes: it fills the lists of the map's MapItems component, from
// which BattleItemsSystem places and removes the ground items.
#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <vector>

#include "app/messages_cn/reconnect/ReconnectMessages.h"
#include "app/messages_cn/replicateitem/ReplicateitemMessages.h"
#include "engine/Signal.h"
#include "game/esc/components/Battle.h"
#include "game/esc/components/Carried.h"

class BasePrefab;
class BattlePropsModule;
struct GC_CREATE_GRENADE_ZONE;
struct GC_START_HEAL;

// Something was picked up: the payload of BattlePickupItem.
struct PickupNotice {
    CarriedItem item;
    // Empty when the item comes from a full list of the player's things, not from a pick-up.
    std::optional<int64_t> userId;
};

class BattleItemModule {
public:
    static std::shared_ptr<BattleItemModule> Create() { return std::make_shared<BattleItemModule>(); }
    BattleItemModule();
    ~BattleItemModule();

    // The battle view is open: applies what came while loading, tells the view, and listens from here on.
    void OnEnter();
    void OnExit() { _events.clear(); }

    // How many changes of the ground, of the followed player's things and of all equipment levels this client has
    // applied. The digest carries them.
    int SynItemState() const { return _synItemsState; }
    int SynEquipState() const { return _synEquipsState; }
    int SynEquipLvState() const { return _synEquipLvState; }
    void SetEquipsState(int v) { _synEquipsState = v; }
    void SetEquipsLvState(int v) { _synEquipLvState = v; }
    void ResetState();

    // What the local player can throw or use.
    BattlePropsModule& Props() const { return *_propsModule; }
    // The rich areas of the field, 1 to 9.
    const std::vector<int>& HeighAreaArray() const { return _highAreaArray; }
    // For the developer: the last full sync of the ground that was applied.
    const std::optional<GC_SYN_ITEMS>& DebugData() const { return _debugData; }

    // Puts the item on a player, with its effect on gun, speed and props.
    PickupNotice EquipItem(BasePrefab& brawler, const record::MapItem& item, const MapItemData& itemSource,
                           component::EquipItems& equipItemsC);
    // The same for all that the player has. Tells the screen if this is the followed player.
    void EquipAll(const Entity& brawler, const std::vector<record::MapItem>& items);
    // The server's lists of everybody's equipment and levels. They apply to living players on the ground.
    void SynEquips(const std::vector<record::PlayerEquipmentInfo>& players);
    void SynEquipLevels(const std::vector<record::PlayerEquipLv>& levels);
    // Tells the screen of what the followed player has picked up.
    void NotificationPickup(const PickupNotice& notice);

    // For the loading view, which gets these before the module listens.
    void OnLoadSynItems(const GC_SYN_ITEMS& data);
    void OnLoadAddItems(const GC_ADD_ITEMS& data);
    void OnLoadRemoveItems(const GC_REMOVE_ITEM& data);
    void OnLoadSynEquipItems(const GC_SYN_EQUIP& data);
    void OnLoadEquip(const GC_EQUIP_ITEM& data);
    void OnLoadSynEquipLv(const GC_SYN_PLAYER_EQUIP_LV& data);

private:
    struct AirTip {
        int x = 0;
        int y = 0;
        int64_t key = 0;
    };

    void _Listen();
    void _OnReceiveAddItems(const GC_ADD_ITEMS& data);
    void _OnReceiveRemoveItem(const GC_REMOVE_ITEM& data);
    void _OnReceiveSynItems(const GC_SYN_ITEMS& data);
    void _OnReceiveOpenBox(const GC_OPEN_BOX& data);
    void _OnReceiveEquipItem(const GC_EQUIP_ITEM& data);
    void _OnReceiveStartAirBox(const GC_START_AIRBOX& data);
    void _OnReceiveStartHeal(const GC_START_HEAL& data);
    void _OnReceiveUseProp(const GC_CREATE_GRENADE_ZONE& data);

    // EquipItem without its effect on the gun in the hand.
    PickupNotice _Carry(BasePrefab& brawler, const record::MapItem& item, const MapItemData& itemSource,
                        component::EquipItems& equipItemsC);
    // Null when the item lies there already, or has no definition.
    const GroundItem* _AddItem(const record::MapItem& item);
    void _RemoveItem(int64_t key);
    void _SynItems(const GC_SYN_ITEMS& data);
    void _AddAirBox(const GroundItem& box, bool isSyn);
    // The followed player has used one; `propId` tells the props apart.
    void _UseUp(int type, int propId, int left);
    void _UpdateLevel(component::EquipItems& itemsC, int64_t userId);
    void _Replay();

    int _synItemsState = -1;
    int _synEquipsState = -1;
    int _synEquipLvState = -1;
    bool _running = false;
    std::vector<AirTip> _airTips; // drops whose box hasn't landed
    std::vector<int> _highAreaArray;
    std::optional<GC_SYN_ITEMS> _debugData;
    std::unique_ptr<BattlePropsModule> _propsModule;

    // What came before `OnEnter`.
    std::optional<GC_SYN_ITEMS> _synItemsData;
    std::vector<record::PlayerEquipmentInfo> _synEquipsData;
    std::vector<record::PlayerEquipLv> _synEquipLvData;
    std::vector<GroundItem> _addAirBoxArray;
    std::vector<PickupNotice> _pickUpItemArray;

    Connections _events;
};
