// The airplane that carries all players over the field, with its clouds. The camera follows it until the player jumps.
#pragma once

#include <functional>

#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "engine/Audio.h"
#include "game/esc/BasePrefab.h"

class Sprite;

class AirPrefab : public BasePrefab {
public:
    // If the route is no longer than this, the plane has already left the map.
    static constexpr float MinRoute = 100;

    static std::shared_ptr<AirPrefab> Create();
    AirPrefab();

    // Builds the plane and the clouds, a little at a time. Call it when the node is on the air root.
    void Load(std::function<void()> finishCallBack);
    // Refuses a route of MinRoute or less.
    void Start(const GC_START_BATTLE& data);
    // The data of the last start, even if its route was too short; null before the first start.
    const GC_START_BATTLE* Data() const { return _data ? &*_data : nullptr; }

    void OnUpdate(float tick, float dt) override;

private:
    void _OnExit() override;
    void _AddCloud();
    void _CheckCloud(Vec2 plane);
    void _OnStop();

    std::optional<GC_START_BATTLE> _data;
    std::function<void()> _finishCallBack;
    std::vector<std::shared_ptr<Sprite>> _clouds;
    std::shared_ptr<Sprite> _haze;
    std::shared_ptr<Sprite> _plane;
    Vec2 _startPoint;
    bool _isStop = false;
    bool _canJump = false;
    SoundHandle _sound;
};
