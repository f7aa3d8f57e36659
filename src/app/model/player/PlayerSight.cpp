#include "app/model/player/PlayerSight.h"

#include "app/events/BattleEvents.h"
#include "app/events/ClassicMapEvents.h"
#include "app/events/ClassicPlayerEvents.h"
#include "app/game/Entity.h"
#include "app/manager/EventManager.h"
#include "app/manager/GameManager.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "app/model/player/Player.h"
#include "app/model/player/PlayerAttack.h"
#include "app/model/player/PlayerBars.h"
#include "app/model/player/PlayerEffects.h"
#include "app/model/player/PlayerGear.h"
#include "app/model/player/PlayerMovement.h"
#include "app/model/player/Weapon.h"
#include "app/ui/FrameRuns.h"
#include "engine/Actions.h"
#include "engine/Sprite.h"
#include "engine/skeleton/Skeleton.h"

namespace classic {
namespace {

using namespace Actions;

constexpr float GrassFade = 0.1F, RevealTime = 1;
constexpr int Opaque = 255, InGrass = 178, Vanished = 170;
constexpr int FadeTag = 3201, HideTag = 3202, RevealTag = 3203;
constexpr float MarkDistance = 120, MarkTime = 0.8F;

float degreesTo(Vec2 direction) { return 360 - std::atan2(direction.y, direction.x) * 180 / std::numbers::pi_v<float>; }

// What fades together with an enemy's figure: the bar and the weapons.
template <class Apply>
void eachOf(const Player& player, Apply apply) {
    apply(player.Bars().HpFill());
    for (const auto& [id, weapon] : player.Attack().Weapons()) apply(weapon->Body());
}

} // namespace

void PlayerSight::setBeObserving() {
    if (_isBeObserving) return;
    EventManager::dispatchEvent(REMOVE_ALL_BUFF_ICON{});
    EventManager::dispatchEvent(REMOVE_DISPLAY_GROWTH_GRASS{});
    SendCG_VIEW_PLAYER({.userId = _player.UserId()});
    _isBeObserving = true;
    house.reset();
    grass.reset();
    _player.Bars().setHp({.curHp = _player.data.hp, .maxHp = _player.data.maxHp, .curShield = _player.data.shield});
    _player.setVisible(true);
    _opacity = 0; // the next frame applies it anew
    if (_player.IsEyeing()) {
        EventManager::dispatchEvent(CHANGE_MAPSCALE{.scale = _player.Gear().GlassViewScale(), .isAction = true});
    } else {
        EventManager::dispatchEvent(CHANGE_MAPSCALE{.scale = GameManager::getMapMaxScale()});
    }
    EventManager::dispatchEvent(CHANGE_KILL_NUMBER{.killNumber = _player.data.killNum});
    if (_player.IsSelf()) {
        for (const auto& [id, weapon] : _player.Attack().Weapons()) _player.Gear().addWeaponBuff(*weapon);
    }
    _player.Gear().addSkillBuff();
    _player.AddWatchTarget();
}

void PlayerSight::setNotBeObserving() {
    _isBeObserving = false;
    if (Entity* entity = _player.GetEntity()) entity->RemoveCompont<ActiveComponents::WatchTarget>();
}

bool PlayerSight::isBeObserving() const { return _player.IsSelf() || _isBeObserving; }

void PlayerSight::fadeFigure(int opacity, int tag) {
    _player.Body().runAction(fadeTo(GrassFade, opacity), tag);
    for (const auto& [id, weapon] : _player.Attack().Weapons()) {
        weapon->Body().runAction(fadeTo(GrassFade, opacity), tag);
    }
}

void PlayerSight::fadeAll(int opacity) {
    eachOf(_player, [&](Node& node) {
        node.stopActionByTag(HideTag);
        node.runAction(fadeTo(GrassFade, opacity), HideTag);
    });
}

void PlayerSight::SelfMoveInGrass() {
    StopOtherInjuredShow();
    fadeFigure(InGrass, FadeTag);
}

void PlayerSight::SelfMoveOutGrass() {
    StopOtherInjuredShow();
    if (!_player.Effects().IsDisappear()) fadeFigure(Opaque, FadeTag);
}

void PlayerSight::OutMyArea() {
    _isInMyArea = false;
    OtherMoveInGrass();
}

void PlayerSight::InMyArea() {
    _isInMyArea = true;
    OtherMoveOutGrass();
}

void PlayerSight::OtherMoveInGrass() {
    if (_player.Effects().IsDisappear() || _player.isRunning(_reveal)) return;
    _player.stopActionByTag(HideTag);
    _player.runAction(sequence({fadeOut(GrassFade), call([this] { _inGrassVisible = false; })}), HideTag);
    fadeAll(0);
}

void PlayerSight::OtherMoveOutGrass() {
    StopOtherInjuredShow();
    _player.stopActionByTag(HideTag);
    _player.runAction(fadeIn(GrassFade), HideTag);
    fadeAll(Opaque);
    _inGrassVisible = true;
}

void PlayerSight::OtherInjuredShow() {
    if (GameManager::IsSpectateing()) return;
    StopOtherInjuredShow();
    if (_player.Effects().IsDisappear() || _isBeObserving || !grass || _isInMyArea) return;
    _inGrassVisible = true;
    eachOf(_player, [](Node& node) {
        node.runAction(sequence({fadeIn(GrassFade), delay(RevealTime), fadeOut(GrassFade)}), RevealTag);
    });
    _reveal = _player.runAction(sequence({fadeIn(GrassFade), delay(RevealTime), call([this] {
                                              // A player who has left the grass in the meantime stays in sight.
                                              if (!grass) StopOtherInjuredShow();
                                          }),
                                          fadeOut(GrassFade), call([this] { _inGrassVisible = false; })}),
                                RevealTag);
}

void PlayerSight::StopOtherInjuredShow() {
    _player.stopActionByTag(RevealTag);
    eachOf(_player, [](Node& node) { node.stopActionByTag(RevealTag); });
}

// --- Marks.

void PlayerSight::aim(Node& mark, const Player& heard) const {
    const Vec2 direction = (heard.Movement().CurrPos() - _player.Movement().CurrPos()).normalized();
    const float angle = degreesTo(direction);
    mark.setPosition(Player::WeaponPos + direction * MarkDistance);
    mark.setRotation(angle);
    mark.children().front()->setRotation(-angle); // the foot stays upright
}

void PlayerSight::addSoundSource(const Player& player) {
    if (!_player.IsAlive() || player.IsMonster()) return;
    auto& mark = _soundSources[player.UserId()];
    if (!mark) {
        const auto node = _player.addChild(Node::create());
        node->addChild(Sprite::create("#ui_sound_foot.png"), Vec2{50, 0});
        node->addChild(createRun("ui_sound_sign", 0.4F));
        aim(*node, player);
        mark = node;
    }
    mark->stopActionByTag(RevealTag);
    mark->runAction(sequence({delay(MarkTime), removeSelf()}), RevealTag);
}

void PlayerSight::removeSoundSource(int64_t userId) {
    const auto found = _soundSources.find(userId);
    if (found == _soundSources.end()) return;
    if (found->second) found->second->removeFromParent();
    _soundSources.erase(found);
}

void PlayerSight::clearSoundSources() {
    for (const auto& [id, mark] : std::exchange(_soundSources, {})) {
        if (mark) mark->removeFromParent();
    }
}

void PlayerSight::updateSoundSource() {
    const Vec2 reach{GameManager::getScreenRadiusX(), GameManager::getScreenRadiusY()};
    const bool hasCompany = !_soundSources.empty() && isHasPlayerInMyScreen();
    std::erase_if(_soundSources, [&](const auto& source) {
        const auto& [id, mark] = source;
        if (!mark) return true;
        const Player* heard = GameManager::getPlayer(id);
        const Vec2 away = heard ? heard->Movement().CurrPos() - _player.Movement().CurrPos() : Vec2{};
        const auto isBeside = [](float distance, float half) { return distance > half && distance < 2 * half; };
        if (heard && !hasCompany && (isBeside(std::abs(away.x), reach.x) || isBeside(std::abs(away.y), reach.y))) {
            aim(*mark, *heard);
            return false;
        }
        mark->removeFromParent();
        return true;
    });
}

bool PlayerSight::isHasPlayerInMyScreen() const {
    const Vec2 here = _player.Movement().CurrPos();
    const float reachX = GameManager::getScreenRadiusX();
    const float reachY = GameManager::getScreenRadiusY();
    return std::ranges::any_of(GameManager::getPlayers(), [&](const auto& entry) {
        const Player* other = entry.second.get();
        if (!other || other == &_player || other->IsSelf() || !other->IsAlive() || other->Sight().grass) return false;
        const Vec2 away = other->Movement().CurrPos() - here;
        return std::abs(away.x) < reachX && std::abs(away.y) < reachY;
    });
}

// --- Every frame.

void PlayerSight::updateIsInHouse() { house = GameManager::judgeObjectIsInHouse(_player.Movement().CurrPos()); }

void PlayerSight::updateOpacity() {
    const bool isGhost =
        _player.Effects().IsDisappear() && (isBeObserving() || GameManager::isPartner(_player.UserId()));
    const int wanted = isGhost ? Vanished : Opaque;
    if (std::exchange(_opacity, wanted) == wanted) return;
    _player.setOpacity(wanted);
    eachOf(_player, [&](Node& node) { node.setOpacity(wanted); });
}

void PlayerSight::updateVisible(const Player* displayPlayer) {
    const auto isSeen = [&] {
        if (displayPlayer == &_player || GameManager::isPartner(_player.UserId())) return true;
        if (_player.Effects().IsDisappear()) return false;
        if (!displayPlayer) return true;
        if (const auto& theirs = displayPlayer->Sight().house) return house == theirs;
        return !grass || _inGrassVisible || _player.IsSelf();
    };
    _player.setVisible(_player.isInSelfPlayerScreen() && isSeen());
}

} // namespace classic
