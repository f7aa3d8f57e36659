// Shows the players of the lobby as brawlers on the hub, and keeps them up to date with the server: who is there, where
// they walk, and what they look like.
#pragma once

#include <map>
#include <vector>

#include "engine/Signal.h"
#include "engine/Weak.h"
#include "game/esc/system/BaseSystem.h"

class BrawlerPrefab;
struct GC_ADD_PLAYER_SCENE;
struct GC_SCENE_MOVE;
struct GC_SEND_EXPRESSION;
struct GC_SET_USER_HERO;
struct GC_SET_USER_WEAPON;
namespace record {
struct PlayerSceneInfo;
}

class MainBrawlerSystem : public BaseSystem {
public:
    using Players = std::vector<record::PlayerSceneInfo>;

    // Adds the players that the server named before the lobby existed.
    MainBrawlerSystem();

    void OnUpdate(float, float) override {}
    void Destroy() override { _events.clear(); }

    // A player who is shown already stays as is.
    void AddBrawler(const record::PlayerSceneInfo& info);
    void AddBrawlerArray(const Players& players);
    // These three do nothing unless the list holds exactly one player, who is already shown: the server reports a
    // change in this way.
    void ModelChange(const Players& players);
    void TitleChange(const Players& players);
    void NameChange(const Players& players);
    // Gives the local brawler the lobby's model of a weapon, which never fires. The hub itself shows the dungeon guns.
    void ChangeLobbyGun(int weaponId);

private:
    template <class Message>
    void _Listen(void (MainBrawlerSystem::*handler)(const Message&));
    BrawlerPrefab* _Get(int64_t userId) const;
    BrawlerPrefab* _Self() const;
    BrawlerPrefab* _Changed(const Players& players) const;
    void _Remove(int64_t userId);

    void _OnAddPlayers(const GC_ADD_PLAYER_SCENE& message);
    void _EnterAnew();
    void _OnMove(const GC_SCENE_MOVE& message);
    void _OnSetWeapon(const GC_SET_USER_WEAPON& reply);
    void _OnSetHero(const GC_SET_USER_HERO& reply);
    void _OnExpression(const GC_SEND_EXPRESSION& message);

    Weak<Node> _root; // the lobby's prefab root
    std::map<int64_t, Weak<BrawlerPrefab>> _brawlers;
    Connections _events;
};
