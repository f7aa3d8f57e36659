// The tutorial battle's stand-in for the battle server. The match runs as usual; its requests to the server are
// answered here, step by step, from the objects of the tutorial's map. The scene says when a step begins and ends.
#pragma once

#include <vector>

#include "app/messages_cn/MatchRecords.h"
#include "app/scenes/guide/GameGuideDefined.h"
#include "app/scenes/guide/GameGuideMsg.h"
#include "engine/tilemap/TileMapData.h"

struct CG_FLASH;
struct CG_PLAYER_HIT;
struct CG_THROW_GRENADE;

namespace classic {

class Player;

class GameGuide {
public:
    using GuideTypes = GameGuideDefined::GuideTypes;
    static constexpr int64_t TrainerId = -120;
    static constexpr int GrenadeId = 5019;

    // The map must be loaded. From now on no request of the match reaches the battle server.
    void Start();
    void End();
    bool IsGuide() const { return _isGuide; }
    // `None` outside a tutorial.
    GuideTypes GuideType() const { return _guideType; }

    // Places the objects that the present step needs, and lets the player act.
    void UpdateGuideItems();
    // Goes to the next step, with the player back at the start and paused: heals, throws and flashes do nothing.
    void Finish();
    void Continue() { _isPause = false; }
    bool IsPause() const { return _isPause; }

    // Once a frame.
    void Update() { _sendMsgList.Update(); }

    // The damage that the player's guns have done to the trainer, in hit points.
    int GunOutPutPower() const { return _gunOutputPower; }
    // The map item with that key; null when nobody can pick it up.
    const record::MapItem* Item(int key) const;
    void PickUp(int key);

private:
    const MapObject* firstOf(GameGuideDefined::ObjTypes type) const;
    void placeFirst(GameGuideDefined::ObjTypes type);
    void placePath(int number);
    void place(const MapObject& object);
    void addItem(int id, Vec2 point);

    void receiveHit(const CG_PLAYER_HIT& hit);
    void receiveStartHeal();
    void receiveThrowGrenade(const CG_THROW_GRENADE& grenade);
    void receiveFlash(const CG_FLASH& flash);
    void hurt(const Player& player, int64_t attackerId, int weaponId, int damage, int delay = 0);
    void AIAttack();
    void hurtWhoeverWasMissed();

    bool _isGuide = false;
    bool _isPause = false;
    GuideTypes _guideType = GuideTypes::None;
    std::vector<MapObject> _activeArray;
    Vec2 _zero; // where the player starts
    std::vector<record::MapItem> _itemArray;
    int _keyMaker = 0;
    int _gunOutputPower = 0;
    SendMsgList _sendMsgList;
    Connections _requests;
    Connections _timers;
};

GameGuide& GetGameGuideInstance();

} // namespace classic
