// The target of a duel: a hero who runs a level's route across the field, from the right to the left. Its parent has
// the field's lower-left corner as its origin; one `OnUpdate` is one step.
#pragma once

#include "engine/Node.h"
#include "game/shooting/ShootingLevelData.h"

class Skeleton;

class ShootingBrawler : public Node {
public:
    static constexpr float StartX = ShootingDefined::Width + 90;
    static constexpr float StartY = ShootingDefined::Height - 300;
    // Of the whole run, which ends beyond the left edge.
    static constexpr float MaxWidth = ShootingDefined::Width + 180;

    static std::shared_ptr<ShootingBrawler> Create() { return std::make_shared<ShootingBrawler>(); }

    // A hero who faces left with a gun in the hand, at rest.
    static std::shared_ptr<Skeleton> CreateModel(int id);

    // Begins the level's route.
    void Reset(const ShootingLevelData& level);
    void OnUpdate();
    // Where a hit counts, now and after each of the next steps.
    Rect Box() const { return BoxAt(_run.x); }
    std::vector<Rect> GetBoxArray(size_t count) const;
    Size Body() const { return _body; }
    void SetBody(Size body) { _body = body; }

    // The speed on the current segment of the route. SetSpeed changes it for the whole route.
    float Speed() const { return _pathArray.empty() ? 0 : _pathArray[_run.index].speed; }
    void SetSpeed(float speed);

    void Dance();
    // Stops the run until the next `Reset`.
    void Dead();

private:
    struct Run {
        size_t index = 0; // of the segment
        float x = StartX;
        bool isDelay = false; // stands at the segment's end
        float delay = 0;

        void Step(const std::vector<ShootingLevelData::Segment>& path);
        void GoOn(size_t segments);
    };

    Rect BoxAt(float x) const;
    void ShowModel(int id);
    void Play(std::string_view animation, bool loop);

    std::vector<ShootingLevelData::Segment> _pathArray;
    Run _run;
    Size _body;
    bool _isRuning = false;
    int _brawlerId = 0;
    std::shared_ptr<Skeleton> _hero;
    Weak<Node> _weapon;
};
