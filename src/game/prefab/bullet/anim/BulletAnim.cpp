#include "game/prefab/bullet/anim/BulletAnim.h"

#include "engine/Log.h"
#include "engine/skeleton/Skeleton.h"
#include "game/esc/Component.h"
#include "game/prefab/bullet/anim/BulletLook.h"
#include "game/utility/SceneRoots.h"

using Kind = BulletLook::Kind;

std::shared_ptr<BulletAnim> BulletAnim::Make(int id, CallFunc callFunc) {
    auto anim = std::make_shared<BulletAnim>();
    anim->setName("BulletAnim");
    anim->_id = id;
    anim->_showCallFunc = std::move(callFunc);
    return anim;
}

std::shared_ptr<BulletAnim> BulletAnim::CreateShow(int id, CallFunc callFunc) {
    auto anim = Make(id, std::move(callFunc));
    anim->InitShow();
    return anim;
}

std::shared_ptr<BulletAnim> BulletAnim::CreateExposion(int id, CallFunc callFunc) {
    if (!BulletLook::Exposion(id)) return nullptr;
    auto anim = Make(id, std::move(callFunc));
    anim->InitExposion();
    return anim;
}

std::shared_ptr<BulletAnim> BulletAnim::CreateTail(int id, CallFunc callFunc) {
    const BulletLook* look = BulletLook::Tail(id);
    auto picture = look && look->type == Kind::Func ? BulletPicture::CreateTailByFunc(id) : std::nullopt;
    if (!picture) return nullptr;
    auto anim = Make(id, std::move(callFunc));
    anim->Adopt(std::move(*picture));
    anim->Play();
    return anim;
}

void BulletAnim::InitShow() {
    _config = BulletLook::Show(_id);
    _zorder = _config ? _config->zorder : BulletLook{}.zorder;
    if (!_config) {
        logError("ShowConfig == nil: {}", _id);
        return Adopt(BulletPicture::Empty());
    }
    switch (_config->type) {
        case Kind::Static:
            return Adopt(BulletPicture::Still(*_config));
        case Kind::Frame:
            return Adopt(BulletPicture::Run(*_config));
        case Kind::Spine:
            return Adopt(CreateSkeleton());
        case Kind::Func:
            return Adopt(BulletPicture::CreateShowByFunc(_id, *_config));
        case Kind::None:
            logInfo("[BulletAnimFactory] show {} has no picture", _id);
            return Adopt(BulletPicture::Empty());
    }
}

void BulletAnim::InitExposion() {
    _isExposion = true;
    _config = BulletLook::Exposion(_id);
    if (_config->type == Kind::Frame) return Adopt(BulletPicture::Run(*_config));
    if (_config->type == Kind::Func) return Adopt(BulletPicture::CreateExposionByFunc(_id));
    logInfo("[BulletAnimFactory] explosion {} has no picture", _id);
    Adopt(BulletPicture::Empty());
}

BulletPicture BulletAnim::CreateSkeleton() {
    _isSkeleton = true;
    const auto skeleton = G_Utility::CreateSpine(_config->from.front());
    skeleton->onComplete([this](const SkeletonEvent&) { Finish(); });
    return {
        .node = skeleton,
        .begin = [skeleton, look = _config] { skeleton->play(look->name, look->repeatForever); },
        .flip = [skeleton](bool flipped) { skeleton->setScaleX(std::abs(skeleton->scaleX()) * (flipped ? -1 : 1)); }};
}

void BulletAnim::Adopt(BulletPicture picture) {
    _picture = std::move(picture);
    Node& node = *addChild(_picture.node);
    if (_config && _config->scale != 1) node.setScale(_config->scale);
    _builtAnchor = node.anchor();
    _builtScale = {node.scaleX(), node.scaleY()};
    Pose();
}

void BulletAnim::Play() {
    if (_config && _config->offset && !_isExposion) _picture.node->setPosition(*_config->offset);
    _time = 0;
    if (_picture.begin) _picture.begin();
    Pose();
    setAnimated(_picture.pose || _picture.length);
}

void BulletAnim::setFlippedX(bool flipped) {
    if (_picture.flip) _picture.flip(flipped);
}

void BulletAnim::Reset() {
    setAnimated(false);
    stopAllActions();
    _showCallFunc = nullptr;
    _isAutoRemove = _isBare = false;
    setPosition({});
    setRotation(0);
    setScale(1);
    setZ(0);
    setVisible(true);
    setFlippedX(false);
    SetAnchorPoint(_builtAnchor.x, _builtAnchor.y);
    SetScale(_builtScale.x, _builtScale.y);
}

void BulletAnim::animate(float dt) {
    _time += dt;
    Pose();
    if (!_picture.length || _time < *_picture.length) return;
    setAnimated(false);
    Finish();
}

void BulletAnim::Pose() {
    if (_picture.pose) _picture.pose(_time);
    if (_picture.grow) _picture.grow(_time, _isBare);
}

void BulletAnim::Finish() {
    RunCallback(_showCallFunc);
    if (_isAutoRemove) Destory();
}
