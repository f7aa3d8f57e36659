// The kinds of traps. Each is built as it lies in wait.
#pragma once

#include "app/mapinfo/MapRecords.h"
#include "app/trigger/BaseTrigger.h"

namespace classic::TriggerFactory {

// Blows fire away from the side that it stands on: a flame at the "left" reaches right.
class Flame : public BaseTrigger {
public:
    explicit Flame(const std::string& direction);
    Rect getTriggerBox() const override;
    void activate() override;
    void inactivation() override;

private:
    std::string _direction;
    std::shared_ptr<Sprite> _flame;
};

// Spits from time to time.
class Lava : public BaseTrigger {
public:
    Lava();
    Rect getTriggerBox() const override;
    void activate() override;
    void inactivation() override;

private:
    std::shared_ptr<Sprite> _eruption;
};

// A bear trap: armed until it snaps, and then gone.
class MapTrap : public BaseTrigger {
public:
    MapTrap();
    void activate() override;
    void inactivation() override;

private:
    std::shared_ptr<Sprite> _jaws;
};

class Spikeweed : public BaseTrigger {
public:
    Spikeweed();
    Rect getTriggerBox() const override;
    void activate() override;
    void inactivation() override;

private:
    std::shared_ptr<Sprite> _spikes;
};

// Always hurts.
class Venom : public BaseTrigger {
public:
    Venom();
    void activate() override;

private:
    std::shared_ptr<Sprite> _pool;
};

// A blade that runs along its rail and back. It hurts from its first run on.
class Saw : public BaseTrigger {
public:
    Rect getTriggerBox() const override;
    void activate() override;
    void inactivation() override;

protected:
    // `start`: where the blade rests. `way`: how far it runs.
    Saw(std::string_view kind, Vec2 anchor, Vec2 start, const TrapRecord& trap, Vec2 direction);

private:
    std::shared_ptr<Sprite> _blade;
    Vec2 _start;
    Vec2 _way;
    ActionId _run = ActionId::None;
};

class SawHorizontal : public Saw {
public:
    explicit SawHorizontal(const TrapRecord& trap);
};

class SawVertical : public Saw {
public:
    explicit SawVertical(const TrapRecord& trap);
};

} // namespace classic::TriggerFactory
