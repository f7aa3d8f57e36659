#include "app/model/player/PlayerMovement.h"

#include "app/game/Entity.h"
#include "app/layer/map/MapLayer.h"
#include "app/manager/GameManager.h"
#include "app/messages_cn/move/MoveMessages.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "app/model/player/Player.h"
#include "app/model/player/PlayerAttack.h"
#include "app/model/player/PlayerBoxes.h"
#include "app/model/player/PlayerEffects.h"
#include "app/model/player/PlayerSight.h"
#include "app/model/player/PlayerSounds.h"
#include "app/model/player/Weapon.h"
#include "app/ui/FrameRuns.h"
#include "app/utility/Sound.h"
#include "engine/Actions.h"
#include "engine/Log.h"
#include "engine/physics/Physics.h"
#include "game/utility/Obstacles.h"

namespace classic {
namespace {

constexpr int DisplayLag = 5; // frames
constexpr float SendInterval = 0.1F;
constexpr int StopFrames = 4; // the gap between two of the server's points
constexpr float FlashDistance = 400;
constexpr int FlashTries = 10;
constexpr float FlashPause = 0.2F;
constexpr float FlashFrameTime = 0.1F;
constexpr float NoSoundTime = 3;
constexpr Size Feet{50, 30};

bool isObstacle(const PhysicsBody& body) {
    const Entity* entity = EntityOf(body);
    const auto* contact = entity ? entity->GetComponent<ActiveComponents::Contact>() : nullptr;
    return contact &&
           (contact->category == GameDefined::Categorys::Wall || contact->category == GameDefined::Categorys::Rivers);
}

bool isBlocked(Vec2 feet) {
    bool blocked = false;
    Physics::queryRect({{feet.x - Feet.width / 2, feet.y}, Feet}, {.layers = GameDefined::Layers::Move},
                       [&](PhysicsBody& body) {
                           blocked = isObstacle(body);
                           return !blocked;
                       });
    return blocked;
}

void SendMovePosition(Vec2 point) {
    if (!GameManager::IsGuide()) SendCG_MOVE_POSITION({.x = point.x, .y = point.y});
}

} // namespace

PlayerMovement::~PlayerMovement() {
    stopEffect(_runSound);
    stopEffect(_windSound);
}

void PlayerMovement::setMoveState(int state) {
    const PlayerEffects& effects = _player.Effects();
    const bool isHeld = effects.IsFrozen() || effects.IsNoMove();
    if (isHeld) dropSteps();
    _moveState = isHeld ? 0 : state;
}

void PlayerMovement::setMoveRadian(float radian) { faceTo(_player.Effects().IsReverse() ? radian + Pi : radian); }

void PlayerMovement::faceTo(float radian) {
    _moveRadian = radian;
    const float side = std::cos(radian) < 0 ? -1.F : 1.F;
    _player.Trail().setScaleX(side);
    _player.Effects().setFacing(side);
    if (_player.Effects().IsFrozen() || _player.Attack().IsPrepared()) return;
    for (const auto& [id, weapon] : _player.Attack().Weapons()) weapon->setMoveRadian(radian);
}

void PlayerMovement::updatePosition(float dt) {
    if (!_player.IsAlive()) return;
    _frameTime = dt;
    const bool isHeld = _landingTime > 0 || _player.IsEyeing();
    if (!isHeld) {
        _player.IsSelf() ? selfMove(dt) : otherMove();
    } else if (!_relayed.empty()) {
        const Step newest = _relayed.back();
        _relayed.clear();
        setMoveRadian(newest.radian);
        _currPos = newest.position;
        SetPoint(newest.position);
    } else if (_player.IsSelf()) {
        dropSteps();
    }
    for (float* left : {&_flashTime, &_noSoundTime, &_landingTime}) *left = std::max(0.F, *left - dt);
}

// --- The local player.

void PlayerMovement::selfMove(float dt) {
    if (_flashTime > 0) return resetFrames();
    if (_dragedPosition) {
        logInfo("[Player] 拖拽了");
        _player.Boxes().cancelOpenBox();
        return Place(*_dragedPosition);
    }

    if (_moveState == 1) {
        computeStep(dt);
    } else if (const auto last = _ownSteps.find(_targetMoveFrame);
               last != _ownSteps.end() && _targetMoveFrame != _sendFrame) {
        sendStep(last->second);
    }
    if (_moveFrame < _targetMoveFrame) ++_moveFrame;
    if (const auto step = _ownSteps.extract(_moveFrame)) {
        showStep(step.mapped());
        setRunning(true);
    } else if (_isMoving) {
        setRunning(false);
        if (_moveState == 0) SendMovePosition({}); // tells the server that the player has stopped
    }
}

void PlayerMovement::computeStep(float dt) {
    const float length = _player.data.speed * dt;
    const Vec2 offset = Vec2::fromAngle(_moveRadian) * length;
    _prePos = _player.IsDown() ? Obstacles::CheckCollisionWall(_prePos, offset, _moveRadian, length, isBlocked)
                               : _prePos + offset;
    _targetMoveFrame = _moveFrame + DisplayLag;
    _ownSteps[_targetMoveFrame] = _prePos;
    _moveTime += dt;
    if (_moveTime < SendInterval) return;
    _moveTime = 0;
    sendStep(_prePos);
}

void PlayerMovement::sendStep(Vec2 point) {
    _sendFrame = _targetMoveFrame;
    SendMovePosition(point);
}

// --- The others.

void PlayerMovement::addTargetPosition(Vec2 position) {
    if (_player.IsSelf()) {
        _dragedPosition = position;
        return;
    }
    const Vec2 way = position - _prePos;
    const float radian = way.angle();
    if (_player.isInSelfPlayerScreen()) {
        const bool isSame =
            std::floor(position.x) == std::floor(_prePos.x) && std::floor(position.y) == std::floor(_prePos.y);
        if (isSame) return;
        int frames = _frameTime > 0 ? static_cast<int>(std::lround(SendInterval / _frameTime)) : 1;
        // A player who falls behind, through the rounding or a slow link, walks the faster the farther behind he is.
        frames -= 2 * static_cast<int>(_relayed.size()) / (frames + 1);
        for (int i = 1; i < frames; ++i) {
            _relayed.push_back({_prePos + way * (static_cast<float>(i) / static_cast<float>(frames)), radian});
        }
    }
    _relayed.push_back({position, radian});
    _prePos = position;
}

void PlayerMovement::otherMove() {
    if (!_relayed.empty()) {
        const Step step = _relayed.front();
        _relayed.pop_front();
        _stopNumber = StopFrames;
        setMoveRadian(step.radian);
        showStep(step.position);
        GameManager::getIsCanMusic(_player); // marks where the steps are heard
        if (!_isMoving) setMoveState(1);
        setRunning(true);
    } else if (_stopNumber > 0) {
        --_stopNumber;
    } else if (_isMoving) {
        setMoveState(0);
        setRunning(false);
    }
}

// --- Both.

void PlayerMovement::showStep(Vec2 point) {
    _player.Boxes().cancelOpenBox();
    _currPos = point;
    enterTile(point);
    SetPoint(point);
}

void PlayerMovement::SetPoint(Vec2 point) {
    _player.setPosition(point);
    _player.MoveBody(point);
}

void PlayerMovement::Place(Vec2 point) {
    _dragedPosition.reset();
    _currPos = point;
    dropSteps();
    resetFrames();
    enterTile(point);
    markWatchTarget();
    SetPoint(point);
}

void PlayerMovement::Halt() {
    dropSteps();
    _isMoving = _isOnFeet = false;
    updateStepSound();
}

void PlayerMovement::dropSteps() {
    _ownSteps.clear();
    _relayed.clear();
    _prePos = _currPos;
}

void PlayerMovement::resetFrames() {
    dropSteps();
    _moveFrame = _targetMoveFrame = _sendFrame = 0;
    _moveTime = 0;
}

void PlayerMovement::setRunning(bool running) {
    if (_isMoving == running) return;
    _isMoving = running;
    _player.playSpineAnimation(running ? getRunAnimationName() : "await", true);
    updateStepSound();
}

void PlayerMovement::updateStepSound() {
    const bool isHeard =
        _isMoving && _player.IsAlive() && _player.IsDown() && !_player.IsEyeing() && _player.Sight().isBeObserving();
    if (!isHeard) {
        stopEffect(std::exchange(_runSound, {}));
    } else if (!Audio::isPlaying(_runSound)) {
        _runSound = playMatchEffect(_player, "effect_run", true);
    }
}

void PlayerMovement::enterTile(Vec2 point) {
    const Vec2 tile = GameManager::getTileCoordinate(point).value_or(Vec2{});
    if (std::exchange(_currTilePos, tile) != tile) markWatchTarget();
}

void PlayerMovement::markWatchTarget() const {
    const Entity* entity = _player.GetEntity();
    auto* target = entity ? entity->GetComponent<ActiveComponents::WatchTarget>() : nullptr;
    if (!target) return;
    target->isDown = _player.IsDown();
    target->isChangedTiled = true;
}

// --- The flash.

void PlayerMovement::flash() {
    if (_player.Effects().IsFrozen() || _flashTime > 0) return;
    Vec2 target = _currPos;
    for (int share = FlashTries; share > 0; --share) {
        const Vec2 point =
            _currPos + Vec2::fromAngle(_moveRadian) * (FlashDistance * static_cast<float>(share) / FlashTries);
        if (isBlocked(point)) continue;
        target = point;
        break;
    }
    _flashTime = FlashPause;
    SendCG_FLASH({.x = target.x, .y = target.y});
}

void PlayerMovement::flashTo(Vec2 point) {
    if (_player.Effects().IsFrozen()) return;
    _player.Attack().cancelDance();
    playMatchEffect(_player, "effect_flash");
    addBurst(_player.Map().DynamicLayer(), "effect_flash_start", FlashFrameTime,
             {.at = _currPos, .z = GameManager::getZorder(_currPos.y)});
    _player.after(0.02F, [this] {
        addBurst(_player, "effect_flash_end", FlashFrameTime,
                 {.at = Vec2{0, _player.data.collisionHeight / 2}, .z = 1});
    });
    Place(point);
    _noSoundTime = NoSoundTime;
    if (Player* listener = GameManager::getDisplayPlayer()) listener->Sight().removeSoundSource(_player.UserId());
}

} // namespace classic
