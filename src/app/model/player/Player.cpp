#include "app/model/player/Player.h"

#include "app/events/BattleEvents.h"
#include "app/events/ClassicMapEvents.h"
#include "app/events/ClassicPlayerEvents.h"
#include "app/game/prefab/hero/BrawlerBody.h"
#include "app/layer/fight/controls/SlotContent.h"
#include "app/layer/map/MapLayer.h"
#include "app/manager/EventManager.h"
#include "app/manager/GameManager.h"
#include "app/manager/data/DataTables.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "app/model/player/PlayerAttack.h"
#include "app/model/player/PlayerBars.h"
#include "app/model/player/PlayerBoxes.h"
#include "app/model/player/PlayerEffects.h"
#include "app/model/player/PlayerGear.h"
#include "app/model/player/PlayerMovement.h"
#include "app/model/player/PlayerSight.h"
#include "app/model/player/PlayerSounds.h"
#include "app/model/player/PlayerTips.h"
#include "app/ui/FrameRuns.h"
#include "app/utility/UserInfo.h"
#include "engine/Actions.h"
#include "engine/Director.h"
#include "engine/Sprite.h"
#include "engine/skeleton/Skeleton.h"

namespace classic {
namespace {

using namespace Actions;

constexpr int TrailZ = -2, FigureZ = 1;
constexpr int InAirZ = 100;     // on the map layer itself
constexpr int OnGroundZ = 1000; // the next frame replaces it by the order for the player's height on the map
constexpr int HurtTrack = 2, BuffTrack = 3;
constexpr float HurtVoicePause = 0.5F;
constexpr float FadeTime = 2;
constexpr float AuthoredSpeed = 200; // of the running animation, in map points a second

std::shared_ptr<Node> createRunSmoke() {
    auto smoke = createRun("runSmoke", 0.06F);
    smoke->setVisible(false);
    return smoke;
}

} // namespace

Player::Player(const record::PlayerCombatInfo& info, MapLayer& mapLayer)
    : data(info),
      _mapLayer(mapLayer),
      _isSelf(info.userId == UserInfo::getUserId()),
      _voiceSex(DataManager::getSexById(info.wearingEquipment)),
      _trail(addChild(Node::create(), TrailZ)),
      _runSmoke(_trail->addChild(createRunSmoke(), Vec2{-35, 12})),
      _skeleton(addChild(Skeleton::create(fmt::format("spine/player/{}", info.wearingEquipment)), FigureZ)),
      _body(BrawlerBody::Create(info)) {
    setCascadeOpacity(true);
    _trail->setCascadeOpacity(true);
    updateBossScale();
    _skeleton->setSkin("normal");
    _movement = std::make_unique<PlayerMovement>(*this);
    _effects = std::make_unique<PlayerEffects>(*this);
    _sight = std::make_unique<PlayerSight>(*this);
    _attack = std::make_unique<PlayerAttack>(*this);
    _gear = std::make_unique<PlayerGear>(*this);
    _boxes = std::make_unique<PlayerBoxes>(*this);
    _bars = std::make_unique<PlayerBars>(*this);
    _tips = std::make_unique<PlayerTips>(*this);
    playSpineAnimation("await", true);

    if (data.shield > 0) _effects->addBuffEffect({.buffType = BuffType::shield, .effectId = 1});
    _gear->addSkillBuff();
    if (_isSelf) {
        AddWatchTarget();
        offerSkills();
    }
    _movement->Place({info.x, info.y});
    _movement->updateMode();
}

Player::~Player() = default;

void Player::onEnter() {
    _noPowerShake = EventManager::addEventListener<NO_POWER_SHAKE>([this] { _bars->NoPowerShake(); });
}
void Player::onExit() { _noPowerShake = {}; }

void Player::offerSkills() {
    // A slot may outlive the player.
    const Weak<Player> self(this);
    const SlotContent flash{.id = SlotContent::Flash, .shootCD = static_cast<float>(data.flashCD), .callback = [self] {
                                if (self) self->Movement().flash();
                            }};
    const SlotContent heal{.id = SlotContent::Heal, .shootCD = static_cast<float>(data.healCD), .callback = [self] {
                               if (self) self->sendTreat();
                           }};
    EventManager::dispatchEvent(CHANGE_SLOT{.location = SlotLocation::skill_1, .data = &flash});
    EventManager::dispatchEvent(CHANGE_SLOT{.location = SlotLocation::treat, .data = &heal});
}

void Player::updateBossScale() {
    _bossScale = GameManager::IsDungeon() && data.isBoss == 1 ? static_cast<float>(data.sizeProp) * 0.01F : 1;
    // The figure stays mirrored as it was.
    _skeleton->setScale(std::copysign(_bossScale, _skeleton->scaleX()), _bossScale);
}

void Player::setData(const record::PlayerCombatInfo& info) {
    data = info;
    const bool isBack = _isDead && IsAlive();
    if (isBack) rise();
    EnterLayer();
    _movement->Place({info.x, info.y});
    _bars->setHp({.curHp = info.hp, .maxHp = info.maxHp, .curShield = info.shield});
    if (IsDown()) setScale(1);
    _movement->updateMode();
    updateBossScale();
    if (isBack && _isSelf) {
        AddWatchTarget();
        EventManager::dispatchEvent(CHANGE_MAPSCALE{.scale = GameManager::getMapMaxScale(), .isAction = true});
        EventManager::dispatchEvent(CHANGE_GRENADE{});
    }
    if (!IsAlive() && !_isDead) GameManager::playerDead(UserId());
    if (_sight->isBeObserving()) EventManager::dispatchEvent(CHANGE_KILL_NUMBER{.killNumber = info.killNum});
    if (GameManager::IsDungeonDouble() && GameManager::getPartnerInfo(UserId())) {
        EventManager::dispatchEvent(ADD_KILL_NUMBER{.userId = UserId()});
    }
}

void Player::rise() {
    _isDead = false;
    stopAllActions();
    setOpacity(255);
    if (!_body) _body = BrawlerBody::Create(data);
    playSpineAnimation("await", true);
}

void Player::Respawn(const record::PlayerCombatInfo& info, int64_t godTime) {
    setData(info);
    if (godTime > 0) _effects->AddGodBuff(godTime);
}

void Player::dead() {
    if (std::exchange(_isDead, true)) return;
    playMatchEffect(*this, fmt::format("effect_death_{}", _voiceSex));
    _skeleton->clearTrack(BuffTrack);
    playSpineAnimation("dead", false);
    for (const auto& [id, weapon] : _attack->Weapons()) _attack->cancelAttack(id);
    stopAttackAndMove();
    _effects->clear();
    data.hp = 0;
    data.isAlive = 0;
    _movement->Halt();
    _bars->setVisible(false);
    setScale(1);
    _attack->hideWeapon();
    if (_isSelf) {
        EventManager::dispatchEvent(REMOVE_ALL_BUFF_ICON{});
        EventManager::dispatchEvent(CHANGE_MAPSCALE{.scale = GameManager::getMapMaxScale()});
        EventManager::dispatchEvent(REMOVE_THROW_AREA{});
        _boxes->updateArrowSign();
        _sight->clearSoundSources();
        _gear->ClearGrenadeAim();
        _gear->setAttackCircle(false);
    }
    setZ(0); // the living walk over it
    _boxes->cancelOpenBox();
    BodyDestory();

    if (!GameManager::IsDungeon()) return;
    cascadeOpacityThroughout();
    if (_isSelf) {
        GameManager::setObserving(true);
        GameManager::setNextObserve();
    }
    if (_isSelf || GameManager::isPartner(UserId())) {
        runAction(fadeOut(FadeTime));
    } else {
        runAction(sequence({fadeOut(FadeTime), call([this] { GameManager::removePlayer(UserId(), false); })}));
    }
}

void Player::stopAttackAndMove() {
    _movement->setMoveState(0);
    _attack->setAttackState(0);
}

void Player::playHurt() {
    _skeleton->play("hurt", false, HurtTrack);
    if (!_isSelf || isRunning(_hurtVoice)) return;
    playMatchEffect(*this, fmt::format("effect_hurt_{}", _voiceSex));
    _hurtVoice = after(HurtVoicePause, [] {});
}

void Player::setEyeing(bool isEyeing) {
    _isEyeing = isEyeing;
    if (_effects->IsCosplay()) return;
    if (isEyeing) {
        _attack->hideWeapon();
        playSpineAnimation("view", true);
    } else {
        playSpineAnimation(_movement->MoveState() == 1 ? "run" : "await", true);
    }
    _movement->updateStepSound();
}

void Player::sendTreat() {
    if (data.hp >= data.maxHp || _effects->IsFrozen()) return;
    SendCG_START_HEAL();
    playMatchEffect(*this, "effect_use_bandage");
}

bool Player::isReallyStop() const { return _movement->isReallyStop(); }

void Player::playSpineAnimation(std::string_view name, bool repeat) {
    if (_animation == name) return;
    _animation = name;
    _skeleton->setToSetupPose();
    _skeleton->play(name == "await" && IsMonster() ? "run" : name, repeat);
    _runSmoke->setVisible(name == "run" && IsDown());
    if (_attack && (name == "run" || name == "await")) _attack->setWeapon(_attack->ShowingWeaponId());
}

bool Player::isInSelfPlayerScreen() const {
    const float scale = _mapLayer.scale();
    const Size map = GameManager::getMapContentSize();
    const Size screen = Director::size();
    const Rect view{-_mapLayer.position().x, -_mapLayer.position().y, screen.width + map.width * (1 - scale),
                    screen.height + map.height * (1 - scale)};
    const Vec2 point = _movement->CurrPos();
    return point.x - 25 >= view.x && point.x <= view.right() && point.y + 100 >= view.y && point.y <= view.top();
}

void Player::EnterLayer() {
    Node& layer = IsDown() ? _mapLayer.DynamicLayer() : _mapLayer;
    if (parent() == &layer) return;
    const std::shared_ptr<Node> held = shared_from_this();
    held->detach();
    layer.addChild(held, IsDown() ? OnGroundZ : InAirZ);
}

void Player::BodyAddTo(Node& root) {
    if (_body && !_body->parent()) root.addChild(_body);
}

void Player::BodyDestory() {
    if (_body) std::exchange(_body, nullptr)->Destroy();
}

Entity* Player::GetEntity() const { return _body ? &_body->GetEntity() : nullptr; }

void Player::MoveBody(Vec2 point) {
    if (_body) _body->Move(point);
}

void Player::AddWatchTarget() {
    if (!_body || _body->GetEntity().ExistComponent(ComponentType::WATCH_TARGET)) return;
    ActiveComponents::WatchTarget target;
    target.isChangedTiled = true;
    target.isDown = IsDown();
    _body->GetEntity().AddComponent(std::move(target));
}

void Player::update(float dt) {
    if (!IsAlive()) return;
    _movement->updatePosition(dt);
    if (IsDown()) {
        // The local player is drawn over others at the same place.
        setZ(GameManager::getZorder(_movement->CurrPos().y) + (_isSelf ? 1 : 0));
        _sight->updateIsInHouse();
        updateSpeed();
        _sight->updateOpacity();
        _attack->updateAttack(dt);
        _tips->updateAttackedPlayer();
        _attack->updateRotation();
        if (_isSelf) {
            _sight->updateSoundSource();
            _boxes->updateArrowSign();
        }
    } else {
        _movement->updateScale(dt);
    }
    _gear->updateCD(dt);
    _effects->updateGod();
}

void Player::updateSpeed() {
    // A trap stops a player's steps, but he can still shoot, and fall.
    if (data.speed == _currSpeed || data.speed == 0) return;
    _currSpeed = data.speed;
    _skeleton->setTimeScale(_currSpeed / (AuthoredSpeed * scale()));
}

void Player::updateVisible(const Player* displayPlayer) { _sight->updateVisible(displayPlayer); }

} // namespace classic
