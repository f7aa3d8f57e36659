// One participant of the first generation's match: the local player, a partner, an enemy, or a dungeon's monster. The
// match manager makes it from the server's record and keeps it; the map layer drives it once a frame and hands it the
// battle's messages.
//
// The node itself is the figure and its life. What else it can do lies in its parts, each with its own state:
//
//     player->Movement().addTargetPosition({message.x, message.y});
#pragma once

#include "app/messages_cn/MatchRecords.h"
#include "engine/Node.h"

class Skeleton;

namespace classic {

class BrawlerBody;
class Entity;
class MapLayer;
class PlayerAttack;
class PlayerBars;
class PlayerBoxes;
class PlayerEffects;
class PlayerGear;
class PlayerMovement;
class PlayerSight;
class PlayerTips;

class Player : public Node {
public:
    // The weapon's mount, above the feet: every shot and aim starts there.
    static constexpr Vec2 WeaponPos{0, 50};

    // Called by `GameManager::addPlayer`, which also puts it on the map.
    Player(const record::PlayerCombatInfo& info, MapLayer& mapLayer);
    ~Player() override;

    // The server's record of the player. The parts also write into it.
    record::PlayerCombatInfo data;

    int64_t UserId() const { return data.userId; }
    bool IsSelf() const { return _isSelf; }
    bool IsAlive() const { return data.isAlive == 1; }
    bool IsMonster() const { return data.isMonster == 1; }
    // On the ground, not on a parachute.
    bool IsDown() const { return data.height == 0; }
    int RoleId() const { return data.wearingEquipment; }
    // A dungeon's boss is larger; everybody else 1.
    float BossScale() const { return _bossScale; }
    MapLayer& Map() const { return _mapLayer; }

    // --- Its parts. They live as long as the player.

    PlayerMovement& Movement() const { return *_movement; }
    PlayerAttack& Attack() const { return *_attack; }
    PlayerGear& Gear() const { return *_gear; }
    PlayerBoxes& Boxes() const { return *_boxes; }
    PlayerEffects& Effects() const { return *_effects; }
    PlayerSight& Sight() const { return *_sight; }
    PlayerBars& Bars() const { return *_bars; }
    PlayerTips& Tips() const { return *_tips; }

    // --- Its life.

    // Brings the figure into the state of a record, whatever state it was in: its layer, place, body, bars and weapons,
    // and its life. `MatchScene::synPlayer` does the same for all that shows the player elsewhere.
    void setData(const record::PlayerCombatInfo& info);
    // `godTime`: how long the player is protected afterwards, in milliseconds.
    void Respawn(const record::PlayerCombatInfo& info, int64_t godTime);
    void dead();
    bool IsDead() const { return _isDead; }
    void stopAttackAndMove();
    void playHurt();
    // Whether the player looks through the telescope.
    void setEyeing(bool isEyeing);
    bool IsEyeing() const { return _isEyeing; }
    // The highest order id of a telescope message that was applied; the map layer drops older ones.
    int64_t eyeOrderId = 0;
    // Asks the server for a heal: what the heal slot does.
    void sendTreat();
    // True once the last computed step of the local player is shown.
    bool isReallyStop() const;

    // --- Its figure.

    // Does nothing when that animation plays already.
    void playSpineAnimation(std::string_view name, bool repeat);
    Skeleton& Body() const { return *_skeleton; }
    // Holds the effects behind a running player. It is mirrored so that +x is the running direction.
    Node& Trail() const { return *_trail; }
    // Puts the player among the things on the ground, or above them all while in the air.
    void EnterLayer();
    // The player is in the part of the map that is on the screen.
    bool isInSelfPlayerScreen() const;

    // --- Its body in the physics world. It exists while the player lives, and is in the scene after `BodyAddTo`.

    void BodyAddTo(Node& root);
    void BodyDestory();
    // Null while the player is dead.
    Entity* GetEntity() const;
    void MoveBody(Vec2 point);
    // Marks the player's body as the one that the view follows.
    void AddWatchTarget();

    // The frame step; and whether `displayPlayer` sees this player, who may also be dead.
    void update(float dt);
    void updateVisible(const Player* displayPlayer);

protected:
    void onEnter() override;
    void onExit() override;

private:
    // Puts the flash and the heal into the local player's slots.
    void offerSkills();
    void rise();
    void updateBossScale();
    void updateSpeed();

    MapLayer& _mapLayer;
    bool _isSelf = false;
    int _voiceSex = 0; // 0, 1 or 2, as in the names of the sounds
    float _bossScale = 1;
    bool _isDead = false;
    bool _isEyeing = false;
    std::string _animation;
    // The speed for which the running animation was last timed.
    float _currSpeed = 200;
    ActionId _hurtVoice = ActionId::None;
    Connection _noPowerShake;
    std::shared_ptr<Node> _trail;
    std::shared_ptr<Node> _runSmoke;
    std::shared_ptr<Skeleton> _skeleton;
    std::shared_ptr<BrawlerBody> _body;

    std::unique_ptr<PlayerMovement> _movement;
    std::unique_ptr<PlayerAttack> _attack;
    std::unique_ptr<PlayerGear> _gear;
    std::unique_ptr<PlayerBoxes> _boxes;
    std::unique_ptr<PlayerEffects> _effects;
    std::unique_ptr<PlayerSight> _sight;
    std::unique_ptr<PlayerBars> _bars;
    std::unique_ptr<PlayerTips> _tips;
};

} // namespace classic
