// The sight of guns that fire when the attack stick is let go: holding the stick widens the view and narrows the
// spread, and the release fires one shot. BattlDragRangeView hands it the attack stick's touches.
#pragma once

#include "engine/Node.h"
#include "game/esc/Ref.h"

class GunManager;
class Sprite;
namespace component {
struct AutoAim;
struct ViewLookOut;
} // namespace component
namespace controller {
struct TouchChange;
}

class BattleGunRangeSight : public Node {
public:
    static std::shared_ptr<BattleGunRangeSight> Create();

    BattleGunRangeSight();

    void OnFMessage_TouchChange(const controller::TouchChange& message);
    // Drops any aim at once, and gives the player the normal view back.
    void Reset();

private:
    // In this order; an aim has a direction from AimReady on.
    enum class State { None, Began, AimReady, Aiming, AimMax, Attack, Release, DropDown };

    void onExit() override;
    void buildPictures();
    void showPictures(bool shown);

    void touchBegan();
    void touchMoved(float rad, Vec2 location);
    void touchEnded();
    void followPointer();

    // The steps of an aim, in their order.
    void update();
    void startPending();
    void start(GunManager& guns);
    void waitForGun();
    void getReady();
    void raiseView();
    void widen();
    void spreadShot();
    void shoot();
    void dropView();
    void finish();

    void setView(float height);
    void showSpread(float zoom, float range);
    void turnTo(float rad);

    State _state = State::None;
    bool _isHeld = false;
    // A touch has begun while the last shot still ran, or while a gun of another kind was in the hand.
    bool _isPending = false;
    bool _onCancel = false;
    int _delay = 0; // updates

    Ref<GunManager> _guns;
    Ref<component::ViewLookOut> _viewC;
    Ref<component::AutoAim> _aimC;
    float _rad = 0;
    float _spread = 0; // degrees
    float _range = 0;
    float _shownRange = 0;
    Vec2 _offset;
    float _muzzle = 0;

    std::shared_ptr<Node> _root;
    std::shared_ptr<Node> _arrow;
    std::shared_ptr<Sprite> _circle;
    std::shared_ptr<Sprite> _aimLine;
    std::shared_ptr<Sprite> _upperLine;
    std::shared_ptr<Sprite> _lowerLine;
    std::shared_ptr<Node> _cancel;
};
