// The roster of a last-one-standing match: the server's record of every player and, while one is shown, its prefab, in
// the air or on the ground. It applies what the server says about players, counts those alive, and chooses whom the
// local player watches after dying.
#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <optional>
#include <vector>

#include "app/messages_cn/MatchRecords.h"
#include "engine/Color.h"
#include "engine/Signal.h"
#include "engine/Weak.h"
#include "game/battle/BattleBuffManager.h"

class BattleBrawlerPrefab;
class BattleGameModule;
struct GC_ADD_PVP_ROLE;
struct GC_ATTACK_STATE;
struct GC_CHANGE_GUN_BULLUTE;
struct GC_CHANGE_HP;
struct GC_CREATE_BUFF;
struct GC_CREATE_GRENADE_ZONE;
struct GC_FLASH;
struct GC_KILL_PLAYER;
struct GC_MOVE_POSITION;
struct GC_PLAYER_FALLING_DOWN;
struct GC_PLAYER_LEAVE;
struct GC_PLAYER_SHOOT;
struct GC_PVP_PLAYER_JUMP;
struct GC_PVP_RESPAWN;
struct GC_PVP_SUPPORT_PARTNER;
struct GC_REMOVE_BUFF;
struct GC_SYN_NEW_PVP_BATTLE_BUFF;
struct GC_SYN_PVP_PLAYER;

class BattleBrawlerManager {
public:
    using BuffEntry = BattleBuffManager::Entry;

    struct Player : record::PlayerCombatInfo {
        Player() = default;
        Player(const record::PlayerCombatInfo& info) : PlayerCombatInfo(info) {}

        bool IsInAir() const { return height > 0; }
        bool IsDown() const { return hp <= 0 && stay > 0; }
        bool IsDead() const { return hp <= 0 && stay <= 0; }

        std::vector<BuffEntry> buffArray;
        // What the player wears, from the last full sync of the equipment.
        std::vector<record::MapItem> items;
        // Still in the airplane: gets no prefab before the jump.
        bool isAboard = false;
    };
    using Prefabs = std::map<int64_t, Weak<BattleBrawlerPrefab>>;
    struct Death {
        std::string killer; // empty for a death by gas, bombing or bleeding
        int64_t weaponId = 0;
    };

    // The `killWeaponId` of a death by gas or by a bombing.
    static constexpr int GasDeath = 6001, BombDeath = 6002;

    // `game` outlives the roster.
    explicit BattleBrawlerManager(BattleGameModule& game);
    ~BattleBrawlerManager();

    // Loading is complete: shows the players collected, and listens to the server from here on.
    void OnEnter();
    void OnExit() { _events.clear(); }

    // Without an id, the local player. Null for players who aren't shown: the dead, and those still in the airplane.
    BattleBrawlerPrefab* Get(std::optional<int64_t> userId = std::nullopt) const;
    const Prefabs& GetAll() const { return _prefabMap; }
    // The same for the records. Null for an unknown player; the dead keep theirs.
    Player* GetData(std::optional<int64_t> userId = std::nullopt);
    // The local player's death, once the server has told of it.
    const std::optional<Death>& OwnDeath() const { return _ownDeath; }
    // How many are alive, in the airplane, in the air or on the ground, the downed included.
    int Left() const;

    // How many changes of the players, and of their buffs, this client has applied. The digest carries both.
    int SynState() const { return _synState; }
    void SetSynState(int v) { _synState = v; }
    int SynBuffState() const { return _synBuffState; }
    void SetSynBuffState(int v) { _synBuffState = v; }
    void ChangeSynBuffState() { ++_synBuffState; }

    // The airplane starts: everybody is aboard, and nobody is shown.
    void CleanAllPrefab();
    // Applies the server's list of all players. The caller has checked that the list is new.
    void SynAllPlayers(const GC_SYN_PVP_PLAYER& message);

    // For the loading view, which gets these before the roster listens. They make no prefabs.
    void OnLoadSynPlayers(const GC_SYN_PVP_PLAYER& message);
    void OnLoadJump(const GC_PVP_PLAYER_JUMP& message);
    void OnLoadMove(const GC_MOVE_POSITION& message);
    void OnLoadChangeHp(const GC_CHANGE_HP& message);
    void OnLoadSynBuff(const GC_SYN_NEW_PVP_BATTLE_BUFF& message);
    void OnLoadAddBuff(const GC_CREATE_BUFF& message);
    void OnLoadRemoveBuff(const GC_REMOVE_BUFF& message);
    // GC_START_BATTLE has come: everybody known so far is aboard the airplane.
    void OnLoadStartBattle();

    // For a player who comes back into a match already dead: does what follows a death in the match. The game object
    // calls it last in its OnEnter, when its views are open.
    void CheckOwnDeath();
    // Watches the next player, in the order of the ids.
    void LookNext();
    // The local player has entered, or left, the rescue circle of a downed one.
    void SalvageStart(int64_t userId) { _SendSalvage(userId, true); }
    void SalvageStop(int64_t userId) { _SendSalvage(userId, false); }

private:
    int _BrawlerType(int64_t userId) const;
    bool _IsTeamMember(int64_t userId) const;

    // Null for the dead, whose record is kept all the same. A player who is shown already keeps the prefab.
    BattleBrawlerPrefab* _AddPlayer(const Player& info);
    BattleBrawlerPrefab* _Show(const Player& player);
    void _CheckViewState(const Player& player, BattleBrawlerPrefab& prefab);
    void _TellMemberHead(int64_t userId, BattleBrawlerPrefab& prefab) const;
    void _RemovePrefab(int64_t userId);
    // The local player has died, and sees the match with that player's eyes.
    bool _IsWatched(int64_t userId) const;
    // Rebuilds the player: under the parachute, or landed.
    void _Replace(const Player& info);
    void _OnLeave(int64_t userId);
    static Player _Listed(const GC_SYN_PVP_PLAYER& list, const record::PlayerCombatInfo& info);
    void _SynPlayer(const Player& info);
    void _SynShown(const Player& info, BattleBrawlerPrefab& prefab);

    static void _OnDying(BattleBrawlerPrefab& prefab);
    void _OnDead(int64_t userId, BattleBrawlerPrefab& prefab);
    void _OnRespawn(const record::PlayerCombatInfo& info);

    void _SynStateChange() { ++_synState; }
    void _DispatchLeftEvent() const;

    // BattleBrawlerManagerPrefabs.cpp
    std::shared_ptr<BattleBrawlerPrefab> _CreateFlyPrefab(const Player& info) const;
    std::shared_ptr<BattleBrawlerPrefab> _CreateDownPrefab(const Player& info) const;

    // BattleBrawlerManagerEvents.cpp
    void _Listen();
    void _OnReceiveAddPlayer(const GC_ADD_PVP_ROLE& message);
    void _OnReceiveLeavePlayer(const GC_PLAYER_LEAVE& message);
    void _OnReceivePlayerJump(const GC_PVP_PLAYER_JUMP& message);
    void _OnReceivePlayerDown(const GC_PLAYER_FALLING_DOWN& message);
    void _OnReceiveMovePosition(const GC_MOVE_POSITION& message);
    void _OnReceiveShoot(const GC_PLAYER_SHOOT& message);
    void _OnReceiveAttack(const GC_ATTACK_STATE& message);
    void _OnReceiveChangeHp(const GC_CHANGE_HP& message);
    void _OnReceiveKill(const GC_KILL_PLAYER& message);
    void _OnReceiveFlash(const GC_FLASH& message);
    void _OnReceiveRespawn(const GC_PVP_RESPAWN& message);
    void _OnReceiveOtherReloading(const GC_CHANGE_GUN_BULLUTE& message);
    void _OnReceiveSelfReloading();
    void _OnReceiveSelfReloadFinish();
    void _OnReceiveThrowProp(const GC_CREATE_GRENADE_ZONE& message);
    void _OnReceiveAddBuff(const GC_CREATE_BUFF& message);
    void _OnReceiveRemoveBuff(const GC_REMOVE_BUFF& message);
    void _OnReceiveSynBuff(const GC_SYN_NEW_PVP_BATTLE_BUFF& message);
    // These three turn the server's buff ids into the client's.
    static std::vector<BuffEntry> _ConverBuffs(const std::vector<record::Buff>& buffs);
    static BuffEntry _KeepBuff(std::vector<BuffEntry>& buffArray, const GC_CREATE_BUFF& message);
    static int _DropBuff(std::vector<BuffEntry>& buffArray, const GC_REMOVE_BUFF& message);
    void _Reload(int64_t userId);
    void _AddHp(BattleBrawlerPrefab& prefab, const GC_CHANGE_HP& message);
    void _SubHp(BattleBrawlerPrefab& prefab, const GC_CHANGE_HP& message);
    void _SubStamina(BattleBrawlerPrefab& prefab, const GC_CHANGE_HP& message);
    void _Kill(int64_t userId, BattleBrawlerPrefab& prefab);

    // BattleBrawlerManagerNumbers.cpp
    void _AddJumpHpLabel(const BattleBrawlerPrefab& prefab, const GC_CHANGE_HP& message);
    void _ShowHealing(const BattleBrawlerPrefab& prefab, int hp);
    void _ShowStamina(const BattleBrawlerPrefab& prefab, const GC_CHANGE_HP& message);
    void _PlaySubJump(const BattleBrawlerPrefab& prefab, const std::string& text, bool isCrit,
                      std::optional<Color> color);

    // BattleBrawlerManagerLook.cpp
    BattleBrawlerPrefab* _LookTarget();
    bool _ChangeNextLook(int64_t referenceId);
    void _RecordLook(const GC_KILL_PLAYER& message);
    void _CheckLooking(const BattleBrawlerPrefab& fallen);
    void _StartLooking();
    void _OnReceiveSalvage(const GC_PVP_SUPPORT_PARTNER& message);
    void _SendSalvage(int64_t userId, bool isStart);

    BattleGameModule& _game;
    std::map<int64_t, Player> _dataMap;
    Prefabs _prefabMap;
    std::map<int64_t, std::vector<BuffEntry>> _loadBuffs;
    int _synState = 0;
    int _synBuffState = 0;
    int64_t _moveOrder = 0; // of the newest move applied, of any player
    int _salvageState = 0;  // rescue requests sent
    int64_t _lookKillerUserId = 0;
    std::optional<Death> _ownDeath;
    Connections _events;
};
