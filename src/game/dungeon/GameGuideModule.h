// The progress of a new player through the tutorial dungeon, as a numbered step that the hints follow. Roster, doors
// and controls call its hooks in every dungeon; in any other they do nothing.
#pragma once

#include <optional>

#include "engine/Geometry.h"
#include "engine/Weak.h"
#include "varogame/Property.h"

struct GC_PVE_GAME_OVER;
struct GC_SWITCH_TO_BATTLE_GROUND;

class GameGuideModule {
public:
    static constexpr int GuideIndex = 6001000; // the tutorial dungeon

    // What has just happened at each step.
    enum Steps {
        FirstRoom = 1,
        SecondRoom = 3,
        FirstFight,
        FirstFightWon,
        ThirdRoom = 7,
        SkillOffered,
        SkillUsed,
        SecondFightWon,
        LastRoom = 12,
        LastFightWon,
        Over,
    };

    static std::shared_ptr<GameGuideModule> Create() { return std::make_shared<GameGuideModule>(); }

    Property<int> step;

    void Start(const GC_SWITCH_TO_BATTLE_GROUND& data);
    bool IsGuide() const { return _isGuide; }
    int Step() const { return step.get(); }
    void NextStep();
    // Hits on the local player are not reported.
    bool IsGod() const { return _isGod; }
    bool VisibleSkill() const { return !_isGuide || Step() >= SkillOffered; }

    void OnEnterLevel(int level);
    void OnExitLevel() { NextStep(); }
    void AddMonster();
    // The third death with a point drops the player's first piece of equipment.
    void DeadMonster(std::optional<Vec2> point);
    void OpenDoor();
    void ReceiveSkill();
    void GameOver(GC_PVE_GAME_OVER& data) const;

    // --- Lent to the hints.

    void PushSkill(Node* skill);
    Node* SkillButton() const { return _skillButton.get(); }
    void PushDoor(Node* door) { _door = door; }
    // On the map; nothing without a door.
    std::optional<Vec2> DoorPoint() const;
    void SetRoot(Node* v) { _root = v; }
    Node* Root() const { return _root.get(); }

private:
    bool _isGuide = false;
    bool _isGod = false;
    bool _isFightOn = false; // before the player has come in
    int _monsterCount = 0;
    Weak<Node> _skillButton;
    Weak<Node> _door;
    Weak<Node> _root;
};
