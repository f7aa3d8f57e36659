// The playing picture of a bullet, a blast or a trail. Take one from the game object (GetFlyBullet, GetExposionBullet),
// set it up, Play it and add it to a parent.
//
// The pool reuses a picture as soon as nobody holds it. To reach a picture later, keep the shared_ptr. A Weak isn't
// enough: it might then point to the picture of another bullet.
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

    // Plays from the beginning. Time passes only while the node is in the scene.
    void Play();
    // Whether a play ever runs the callback.
    bool Ends() const { return _picture.length || _isSkeleton; }
    // Runs when a play ends; a skeleton runs it after every loop.
    void RegisterCallFunc(CallFunc callFunc) { _showCallFunc = std::move(callFunc); }
    // The node leaves its parent right after the callback.
    void AutoRemove() { _isAutoRemove = true; }
    void Destory() { removeFromParent(); }

    int Id() const { return _id; }
    // The z at which the picture should be drawn. Only the looks of flying bullets have one.
    std::optional<int> ZOrder() const { return _zorder; }

    // These three act on the picture inside the node.
    void setFlippedX(bool flipped);
    void SetAnchorPoint(float x, float y) { _picture.node->setAnchor({x, y}); }
    void SetScale(float x, float y) { _picture.node->setScale(x, y); }
    // For an owner that sets the length and the tip of a beam itself: the beam then neither grows nor sparks.
    void KeepBare() { _isBare = true; }

    // For the pool: restores the state of a new picture.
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
