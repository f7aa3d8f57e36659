// The playing picture of a bullet, a blast or a trail. Take one from the game object (GetFlyBullet, GetExposionBullet),
// set it up, Play it and add it to a parent.
//
// Its pool hands it out again as soon as nobody holds it. Whoever wants to reach it later keeps the shared_ptr, never
// a Weak, which might by then show somebody else's bullet.
#pragma once

#include "engine/Node.h"
#include "game/prefab/bullet/anim/BulletPicture.h"

struct BulletLook;

class BulletAnim : public Node {
public:
    using CallFunc = std::function<void()>;

    // An id without a row is logged, and shows nothing.
    static std::shared_ptr<BulletAnim> CreateShow(int id, CallFunc callFunc = {});
    // These two give null for an id without a row.
    static std::shared_ptr<BulletAnim> CreateExposion(int id, CallFunc callFunc = {});
    static std::shared_ptr<BulletAnim> CreateTail(int id, CallFunc callFunc = {});

    // From the beginning; time passes while the node is on stage.
    void Play();
    // Whether a play ever runs the callback.
    bool Ends() const { return _picture.length || _isSkeleton; }
    // Runs when a play ends; a skeleton runs it after every loop.
    void RegisterCallFunc(CallFunc callFunc) { _showCallFunc = std::move(callFunc); }
    // The node leaves its parent right after the callback.
    void AutoRemove() { _isAutoRemove = true; }
    void Destory() { removeFromParent(); }

    int Id() const { return _id; }
    // Where the look wants to be drawn; only flying looks say.
    std::optional<int> ZOrder() const { return _zorder; }

    // These three act on the picture inside the node.
    void setFlippedX(bool flipped);
    void SetAnchorPoint(float x, float y) { _picture.node->setAnchor({x, y}); }
    void SetScale(float x, float y) { _picture.node->setScale(x, y); }
    // For a holder that sizes and tips a beam itself: the beam neither grows nor sparks.
    void KeepBare() { _isBare = true; }

    // For the pool: as it was made.
    void Reset();

protected:
    void animate(float dt) override;

private:
    static std::shared_ptr<BulletAnim> Make(int id, CallFunc callFunc);

    void InitShow();
    void InitExposion();
    BulletPicture CreateSkeleton();
    void Adopt(BulletPicture picture);
    void Pose();
    void Finish();

    int _id = 0;
    const BulletLook* _config = nullptr;
    BulletPicture _picture;
    Vec2 _builtAnchor;
    Vec2 _builtScale;
    std::optional<int> _zorder;
    CallFunc _showCallFunc;
    float _time = 0;
    bool _isExposion = false;
    bool _isSkeleton = false;
    bool _isAutoRemove = false;
    bool _isBare = false;
};
