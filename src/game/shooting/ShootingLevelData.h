// A level of a duel: the server's record, the target's route in pieces, and how far the player has got with it.
#pragma once

#include <memory>
#include <vector>

#include "app/messages_cn/rodeo/RodeoMessages.h"
#include "engine/Geometry.h"
#include "game/shooting/ShootingDefined.h"
#include "varogame/Property.h"

class ShootingLevelData {
public:
    using LevelState = ShootingDefined::LevelState;

    // A run to the left, and the stop after it.
    struct Segment {
        float move = 0;  // the share of the way across the field at which it ends
        float delay = 0; // seconds to stand there; 0: the target goes straight on
        float speed = 0; // points a second
    };

    // Null, with a line in the log, for a level that nobody could play.
    static std::shared_ptr<ShootingLevelData> Create(const record::RodeoInfo& source);

    float BulletSpeed() const { return static_cast<float>(_source.bulletSpeed); }
    float GunSpeed() const { return static_cast<float>(_source.gunMoveSpeed); }
    float GunSpace() const { return static_cast<float>(_source.gunMoveRange); }
    int EnemyId() const { return _source.monsterId; }
    const std::vector<Segment>& GetPathArray() const { return _pathArray; }
    // The boxes within which a hit counts.
    Size BrawlerBody() const { return _brawlerBody; }
    Size BulletBody() const { return {_source.bulletRange, _source.bulletRange}; }

    void SetTarget() { state.set(LevelState::Target); }
    void SetBeat() { state.set(LevelState::Beat); }
    LevelState State() const { return state.get(); }
    bool IsBeat() const { return State() == LevelState::Beat; }

    const record::RodeoInfo& Reward() const { return _source; }
    bool IsDouble() const { return _source.rewardDouble == 1; }
    // Whether every shot has to miss.
    bool IsMiss() const { return _source.canBiHit == 0; }
    void SetMiss(int canBiHit) { _source.canBiHit = static_cast<int8_t>(canBiHit); }

    Property<LevelState> state{LevelState::None};

private:
    record::RodeoInfo _source;
    std::vector<Segment> _pathArray;
    Size _brawlerBody;
};
