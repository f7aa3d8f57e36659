// Who sees and hears a player: in grass, in houses, from the air, and through the camera of somebody who watches.
#pragma once

#include <cstdint>
#include <map>
#include <optional>

#include "engine/Action.h"
#include "engine/Weak.h"

class Node;

namespace classic {

class Player;

class PlayerSight {
public:
    explicit PlayerSight(Player& player) : _player(player) {}

    // The grass tile and the house where the player stands. The grass and the frame step write them.
    std::optional<uint32_t> grass;
    std::optional<int> house;

    // --- Watching. Only a watched player drives the screen's displays. The local player always counts as watched.

    void setBeObserving();
    void setNotBeObserving();
    bool isBeObserving() const;
    bool IsWatched() const { return _isBeObserving; }

    // --- Grass. The player's side fades a little, enemies wholly, unless they are hit or shoot.

    void SelfMoveInGrass();
    void SelfMoveOutGrass();
    void OtherMoveInGrass();
    void OtherMoveOutGrass();
    void InMyArea();
    void OutMyArea();
    void OtherInjuredShow();
    void StopOtherInjuredShow();
    bool InGrassVisible() const { return _inGrassVisible; }

    // --- Marks around this player that point to players who are heard from beyond the screen.

    void addSoundSource(const Player& player);
    void removeSoundSource(int64_t userId);
    void updateSoundSource();
    void clearSoundSources();
    bool isHasPlayerInMyScreen() const;

    void updateIsInHouse();
    void updateOpacity();
    void updateVisible(const Player* displayPlayer);

private:
    // Fade the weapons together with the figure, or with the bar.
    void fadeFigure(int opacity, int tag);
    void fadeAll(int opacity);
    void aim(Node& mark, const Player& heard) const;

    Player& _player;
    bool _isBeObserving = false;
    bool _inGrassVisible = true;
    bool _isInMyArea = false; // in grass that the player's side sees into
    int _opacity = 255;
    ActionId _reveal = ActionId::None;
    std::map<int64_t, Weak<Node>> _soundSources;
};

} // namespace classic
