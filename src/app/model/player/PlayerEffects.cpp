#include "app/model/player/PlayerEffects.h"

#include "app/events/ClassicPlayerEvents.h"
#include "app/manager/EventManager.h"
#include "app/manager/GameManager.h"
#include "app/model/player/Player.h"
#include "app/model/player/PlayerAttack.h"
#include "app/model/player/PlayerBars.h"
#include "app/model/player/PlayerMovement.h"
#include "app/model/player/PlayerSounds.h"
#include "app/ui/FrameRuns.h"
#include "engine/Actions.h"
#include "engine/Animation.h"
#include "engine/Clock.h"
#include "engine/Find.h"
#include "engine/Sprite.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Progress.h"
#include "game/Enums.h"

namespace classic {
namespace {

using namespace Actions;

constexpr int SparkleBuff = 7476; // plays on the figure itself
constexpr int SparkleTrack = 3;
constexpr int OverFigure = 10, BehindFigure = -2;
constexpr float FrameTime = 0.1F;
constexpr float SpeedUpX = -60;

std::string nameOf(int buffType, int effectId) { return fmt::format("buff_effect_{}_{}", buffType, effectId); }

} // namespace

struct PlayerEffects::MarkLook {
    Mark mark;
    int buffType;
    Vec2 at;
    Vec2 anchor = Anchor::Center;
    int z = OverFigure;
    bool loops = true;
};

const PlayerEffects::MarkLook PlayerEffects::Looks[] = {
    {.mark = Mark::Defense, .buffType = BuffType::defense, .at = {0, 45}, .loops = false},
    {.mark = Mark::NoAutoAim, .buffType = BuffType::noAutoAim, .at = {0, 110}},
    {.mark = Mark::NoMove, .buffType = BuffType::noMove, .at = {}, .anchor = {0.5F, 0.2F}},
    {.mark = Mark::SpeedUp, .buffType = BuffType::speed, .at = {SpeedUpX, 12}, .z = BehindFigure},
    {.mark = Mark::SpeedDown, .buffType = BuffType::speed, .at = {}, .z = BehindFigure},
    {.mark = Mark::Reverse, .buffType = BuffType::reverse, .at = {0, 90}, .anchor = Anchor::Bottom},
    {.mark = Mark::Poision, .buffType = BuffType::poision, .at = {}, .anchor = Anchor::Bottom},
};

// --- The records.

bool PlayerEffects::hasBuff(int buffId) const {
    return std::ranges::find(_buffs, buffId, &BuffRecord::buffId) != _buffs.end();
}

std::vector<int> PlayerEffects::getBuffIds() const {
    std::vector<int> ids;
    for (const BuffRecord& buff : _buffs) ids.push_back(buff.buffId);
    return ids;
}

void PlayerEffects::addBuffEffect(const BuffRecord& buff) {
    // The shield that a player arrives with has no id.
    if (buff.buffId != 0 && !hasBuff(buff.buffId)) _buffs.push_back(buff);
    applyBuff(buff);
}

void PlayerEffects::removeBuffEffect(const BuffRecord& buff) {
    const auto record = std::ranges::find(_buffs, buff.buffId, &BuffRecord::buffId);
    if (record != _buffs.end()) _buffs.erase(record);
    if (_player.IsAlive()) endBuff(buff);
}

void PlayerEffects::applyBuff(const BuffRecord& buff) {
    if (buff.buffId == SparkleBuff) {
        Skeleton& body = _player.Body();
        if (body.currentAnimation(SparkleTrack).empty()) body.play("vfx", true, SparkleTrack);
        return;
    }
    switch (buff.buffType) {
        case BuffType::speed:
            return addSpeed(buff.effectId);
        case BuffType::noAutoAim:
            return addNoAutoAim(buff);
        case BuffType::noMove:
            _isNoMove = true;
            _player.Movement().setMoveState(0); // a player who runs into a trap stops there
            addMark(Mark::NoMove, buff.effectId);
            return;
        case BuffType::reverse:
            _isReverse = true;
            addMark(Mark::Reverse, buff.effectId);
            return;
        case BuffType::defense:
            playMatchEffect(_player, "effect_item_shield");
            addMark(Mark::Defense, buff.effectId);
            return;
        case BuffType::scale:
            return playSmoke();
        case BuffType::disappear:
            return addDisappear();
        case BuffType::cosplay:
            return addCosplay(buff.effectId);
        case BuffType::greed:
            return addGreed(buff.effectId, static_cast<int>(buff.value), OverFigure);
        case BuffType::poision:
            addMark(Mark::Poision, buff.effectId);
            return;
        case BuffType::shield:
            return addShield(buff.effectId);
        case BuffType::beforeFrozen:
            return addBeforeFrozen(buff);
        case BuffType::frozen:
            return addFrozen();
        case BuffType::flash:
            if (!_player.IsSelf()) return;
            return EventManager::dispatchEvent(SHOW_SLOT_CD_SECOND{.location = SlotLocation::skill_1,
                                                                   .time = static_cast<float>(buff.keepTime) / 1000});
        case BuffType::strongPower:
            return GameManager::setPowerPercent(1 - buff.value);
        case BuffType::treat:
            return addTreat();
        case BuffType::lighted:
            return addLighted();
        case BuffType::lighting:
            return addLighting();
        case BuffType::hard:
            return AddHardBuff();
        default:
            return;
    }
}

void PlayerEffects::endBuff(const BuffRecord& buff) {
    if (buff.buffId == SparkleBuff && buff.buffType != BuffType::disappear) {
        _player.Body().clearTrack(SparkleTrack);
        return _player.Body().setToSetupPose();
    }
    switch (buff.buffType) {
        case BuffType::speed:
            return removeSpeed(buff.effectId);
        case BuffType::noAutoAim:
            _isNoAutoAim = false;
            return removeMark(Mark::NoAutoAim);
        case BuffType::noMove:
            _isNoMove = false;
            return removeMark(Mark::NoMove);
        case BuffType::reverse:
            _isReverse = false;
            return removeMark(Mark::Reverse);
        case BuffType::defense:
            return removeMark(Mark::Defense);
        case BuffType::disappear:
            _isDisappear = false;
            return playSmoke(); // also replaces the smoke in which the player would have vanished
        case BuffType::cosplay:
            return removeCosplay();
        case BuffType::poision:
            return removeMark(Mark::Poision);
        case BuffType::shield:
            return removeShield(buff.removeType);
        case BuffType::beforeFrozen:
            return removeBeforeFrozen(buff);
        case BuffType::frozen:
            return removeFrozen();
        case BuffType::flash:
            if (!_player.IsSelf()) return;
            return EventManager::dispatchEvent(SHOW_SLOT_CD{.location = SlotLocation::skill_1});
        case BuffType::treat:
            return removeTreat();
        case BuffType::hard:
            return RemoveHardBuff();
        default:
            return;
    }
}

void PlayerEffects::clear() {
    for (const Mark mark : {Mark::Defense, Mark::NoAutoAim, Mark::NoMove, Mark::Reverse, Mark::Poision}) {
        removeMark(mark);
    }
    removeSpeed(1);
    removeSpeed(3);
    removeCosplay();
    removeShield(2);
    removeBeforeFrozen({});
    removeFrozen();
    RemoveHardBuff();
    RemoveGodBuff();
    if (_smoke) {
        _smoke->stopAllActions(); // the player doesn't vanish any more
        _smoke->setVisible(false);
    }
    _isNoAutoAim = _isNoMove = _isReverse = _isDisappear = false;
}

// --- The pictures that stay.

Sprite* PlayerEffects::markOf(Mark mark) const { return findIn(_marks, mark); }

bool PlayerEffects::addMark(Mark mark, int effectId) {
    if (markOf(mark)) return false;
    const MarkLook& look = *std::ranges::find(Looks, mark, &MarkLook::mark);
    const std::string name = nameOf(look.buffType, effectId);
    const auto sprite = _player.addChild(Sprite::create(fmt::format("#{}_1.png", name)),
                                         {.at = look.at, .anchor = look.anchor, .z = look.z});
    if (look.loops) loopRun(*sprite, name, FrameTime);
    _marks[mark] = sprite;
    return true;
}

void PlayerEffects::removeMark(Mark mark) {
    if (Sprite* sprite = markOf(mark)) sprite->removeFromParent();
    _marks.erase(mark);
}

void PlayerEffects::addSpeed(int effectId) {
    if (effectId == 1) {
        addMark(Mark::SpeedUp, effectId);
        return setFacing(_side);
    }
    if (effectId != 2 && effectId != 3) return;
    addMark(Mark::SpeedDown, 2);
    if (effectId == 3) _player.Body().setSkin("fat");
}

void PlayerEffects::removeSpeed(int effectId) {
    removeMark(effectId == 1 ? Mark::SpeedUp : Mark::SpeedDown);
    if (effectId != 3) return;
    _player.Body().setSkin("normal");
    _player.Body().setToSetupPose();
}

void PlayerEffects::setFacing(float side) {
    _side = side;
    Sprite* wind = markOf(Mark::SpeedUp);
    if (!wind) return;
    wind->setX(SpeedUpX * side);
    wind->setFlippedX(side < 0);
}

void PlayerEffects::addNoAutoAim(const BuffRecord& buff) {
    _isNoAutoAim = true;
    if (_player.IsSelf()) {
        EventManager::dispatchEvent(
            SHOW_NOAUTOAIM{.time = static_cast<float>(buff.keepTime) / 1000, .id = buff.effectId});
    } else {
        addMark(Mark::NoAutoAim, buff.effectId);
    }
}

void PlayerEffects::setMineWarnState(int state) {
    Sprite* sign = markOf(Mark::Warn);
    if (!sign && state == 1) {
        const auto added = _player.Body().addChild(Sprite::create("#mine_warning.png"),
                                                   {.at = Vec2{10, 170}, .anchor = Anchor::Bottom, .z = OverFigure});
        _marks[Mark::Warn] = added;
        sign = added.get();
    }
    if (sign) sign->setVisible(state == 1);
}

void PlayerEffects::setMineWarnNumber(bool isAdd) {
    _mineWarnNumber += isAdd ? 1 : -1;
    EventManager::dispatchEvent(MINE_WARN{});
}

// --- Smoke and disguise.

void PlayerEffects::playSmoke(std::function<void()> callback) {
    playMatchEffect(_player, "effect_smoke");
    if (!_smoke) {
        _smoke = _player.addChild(Sprite::create("#effect_smoke_1.png"),
                                  {.at = Vec2{0, -10}, .anchor = Anchor::Bottom, .z = OverFigure});
    }
    _smoke->stopAllActions();
    _smoke->setVisible(true);
    _smoke->runAction(sequence({playRun("effect_smoke", 0.05F), hide(), call([callback = std::move(callback)] {
                                    if (callback) callback();
                                })}));
}

void PlayerEffects::addDisappear() {
    const auto cloak = _player.addChild(Sprite::create("#item_5026.png"), Vec2{0, 120}, 20);
    cloak->runAction(sequence({moveBy(0.2F, {0, 90}), fadeOut(0.2F), removeSelf()}));
    playSmoke([this] { _isDisappear = true; });
}

void PlayerEffects::addCosplay(int effectId) {
    _isCosplay = true;
    playSmoke();
    _player.Body().setVisible(false);
    _player.Attack().hideWeapon();
    if (!_player.IsSelf() && !GameManager::isPartner(_player.UserId())) _player.Bars().setVisible(false);
    removeMark(Mark::Cosplay);
    _marks[Mark::Cosplay] =
        _player.addChild(Sprite::create(fmt::format("#pretend_0{}.png", effectId)), {.anchor = Anchor::Bottom});
}

void PlayerEffects::removeCosplay() {
    if (!std::exchange(_isCosplay, false)) return;
    removeMark(Mark::Cosplay);
    _player.Body().setVisible(true);
    _player.Bars().setVisible(true);
    _player.Attack().setWeapon(_player.Attack().ShowingWeaponId());
}

// --- Shield, frost and ice.

void PlayerEffects::addShield(int effectId) {
    if (markOf(Mark::Shield) || !_player.IsAlive()) return;
    const auto shield = _player.Body().addChild(
        Sprite::create(fmt::format("#{}_1.png", nameOf(BuffType::shield, effectId))), Vec2{0, 60}, OverFigure);
    _marks[Mark::Shield] = shield;
    // Plays the breaking animation backwards.
    const Animation* breaking = GameManager::getAnimationByName(nameOf(BuffType::shield, 1), FrameTime);
    Animation forming = breaking ? *breaking : Animation{};
    std::ranges::reverse(forming.frames);
    shield->runAction(sequence({animate(std::move(forming)), callWith([](Node& node) {
                                    loopRun(static_cast<Sprite&>(node), "buff_effect_23_3", FrameTime);
                                })}));
}

void PlayerEffects::removeShield(int removeType) {
    Sprite* shield = markOf(Mark::Shield);
    if (!shield) return;
    _marks.erase(Mark::Shield);
    shield->stopAllActions();
    shield->runAction(sequence({playRun(nameOf(BuffType::shield, removeType == 1 ? 1 : 2), FrameTime), removeSelf()}));
}

void PlayerEffects::addBeforeFrozen(const BuffRecord& buff) {
    if (!_frost) {
        _frost = _player.Body().addChild(Sprite::create("#buff_effect_24_1.png"), Vec2{15, 188}, OverFigure);
        _frostGauge = _frost->addChild(ProgressRing::create("#buff_effect_24_2.png"), _frost->size().center());
    }
    _frostGauge->setPercent(100 * static_cast<float>(buff.stack) / static_cast<float>(std::max(buff.maxStack, 1)));
}

void PlayerEffects::removeBeforeFrozen(const BuffRecord& buff) {
    if (!_frost) return;
    if (buff.stack > 0) return addBeforeFrozen(buff);
    _frost->removeFromParent();
    _frost.reset();
}

void PlayerEffects::addFrozen() {
    _isFrozen = true;
    _player.Movement().setMoveState(0);
    _player.Movement().Place(_player.Movement().CurrPos());
    if (markOf(Mark::Frozen)) return;
    const auto ice = _player.Body().addChild(Sprite::create("#buff_effect_25_1_1.png"), Vec2{0, 75}, OverFigure);
    ice->setOpacity(0);
    ice->runAction(fadeIn(0.15F));
    _marks[Mark::Frozen] = ice;
}

void PlayerEffects::removeFrozen() {
    _isFrozen = false;
    Sprite* ice = markOf(Mark::Frozen);
    if (!ice) return;
    _marks.erase(Mark::Frozen);
    ice->stopAllActions();
    ice->setOpacity(255);
    ice->runAction(sequence({playRun("buff_effect_25_1", FrameTime), removeSelf()}));
}

// --- What the figure itself does.

void PlayerEffects::addTreat() {
    if (_player.data.hp >= _player.data.maxHp || _isCosplay || _player.Body().currentAnimation() == "run") return;
    _player.Attack().hideWeapon();
    _player.playSpineAnimation("treat", true);
}

void PlayerEffects::removeTreat() {
    if (_player.Body().currentAnimation() == "treat") _player.playSpineAnimation("await", true);
}

void PlayerEffects::playDance(std::string_view id) {
    if (_player.Movement().MoveState() == 1) return;
    _player.Attack().hideWeapon();
    if (id != "9026") return _player.playSpineAnimation(fmt::format("dance_{}", id), true);
    // This dance begins with a leap.
    _player.playSpineAnimation("dance_9026a", false);
    _player.Body().onComplete([this](const SkeletonEvent& event) {
        if (event.animation == "dance_9026a") _player.playSpineAnimation("dance_9026b", true);
    });
}

void PlayerEffects::AddHardBuff() {
    if (_hardAction != ActionId::None) return;
    constexpr Color Steel{100, 149, 237};
    _hardAction =
        _player.Body().runAction(forever(sequence({delay(0.2F), tintTo(0.5F, Steel), tintTo(0.5F, Colors::White)})));
}

void PlayerEffects::RemoveHardBuff() {
    if (_hardAction == ActionId::None) return;
    _player.Body().stopAction(std::exchange(_hardAction, ActionId::None));
    _player.Body().setColor(Colors::White);
}

// --- Protection after a revival.

void PlayerEffects::AddGodBuff(int64_t godTime) {
    if (std::exchange(_isGod, true)) return;
    _godEndTime = Clock::now() + static_cast<double>(godTime) / 1000;
    const auto shield = _player.addChild(Sprite::create("#buff_effect_23_1_1.png"), Vec2{0, 60}, 1);
    _godBuff = shield;
    shield->runAction(sequence({playRun("buff_effect_23_1", FrameTime), callWith([](Node& node) {
                                    loopRun(static_cast<Sprite&>(node), "buff_effect_23_3", 0.15F);
                                })}));
}

void PlayerEffects::RemoveGodBuff() {
    _isGod = false;
    if (!_godBuff) return;
    _godBuff->stopAllActions();
    _godBuff->runAction(sequence({playRun("buff_effect_23_2", FrameTime), removeSelf()}));
    _godBuff.reset();
}

void PlayerEffects::updateGod() {
    if (_isGod && Clock::now() >= _godEndTime) RemoveGodBuff();
}

} // namespace classic
