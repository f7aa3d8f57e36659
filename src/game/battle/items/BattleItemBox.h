// The boxes that dead players leave and that airplanes drop. A player who stands still on one opens it after a while;
// moving restarts the wait.
#pragma once

#include "game/battle/items/BattleBaseItem.h"

class BattleBaseBox : public BattleBaseItem {
public:
    void OnUpdate(float tick, float dt) override;
    void Destroy() override;

protected:
    // The frames of the opening effect, with "%d" for 1 to 5.
    struct Opening {
        std::string_view frames;
        float scale = 1;
    };

    BattleBaseBox(std::string_view key, const GroundItem& data, const Shape& shape, const Opening& opening);

    void _OnExit() override;

private:
    void _OnContact(BodyDefined::CollisionTypes type, Body& other) override;
    void _Begin();
    void _Start();
    void _Stop();
    void _OpenFinish();

    Opening _opening;
    float _tempTime = 0;     // seconds left of the present wait
    bool _ready = false;     // the player has stood still: the box is being opened
    bool _isDown = false;    // the player waits for help
    Ref<::Entity> _visitorE; // stands on the box
    Ref<::Entity> _brawlerE; // the same, while the box is to be opened
};

class BattleItemBox : public BattleBaseBox {
public:
    explicit BattleItemBox(const GroundItem& data);

private:
    void _Show() override;
};

// It first comes down on a parachute. Until it has landed, it isn't drawn as a box and can't be touched.
class BattleAirBoxPrefab : public BattleBaseBox {
public:
    explicit BattleAirBoxPrefab(const GroundItem& data);

private:
    void _Show() override;

    bool _isPlayShow = false; // it has landed
};
