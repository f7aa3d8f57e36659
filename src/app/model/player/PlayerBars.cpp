#include "app/model/player/PlayerBars.h"

#include "app/events/ClassicPlayerEvents.h"
#include "app/i18n/i18n.h"
#include "app/manager/EventManager.h"
#include "app/manager/GameManager.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "app/model/player/Player.h"
#include "app/model/player/PlayerAttack.h"
#include "app/model/player/PlayerGear.h"
#include "app/model/player/PlayerSight.h"
#include "app/model/player/PlayerSounds.h"
#include "app/model/player/PlayerTips.h"
#include "app/model/player/Weapon.h"
#include "engine/Actions.h"
#include "engine/NineSlice.h"
#include "engine/Sprite.h"
#include "engine/ui/Progress.h"
#include "game/ui/photo/PhotoCache.h"
#include "varogame/Look.h"

namespace classic {
namespace {

constexpr float PointsPerPart = 200; // hit points between two lines of a bar
constexpr int HpZ = 90, LineZ = 100;
constexpr Color Green{0, 255, 0}, Red{255, 0, 0};
constexpr Size ClipSize{106, 10};

namespace HitType {
constexpr int Bandage = 1, Damage = 2, Gas = 3, HealOnKill = 4, Heal = 5;
}

// A bar of the clip: a white square, stretched.
std::shared_ptr<ProgressBar> clipFill(Node& parent, Color color) {
    const auto fill =
        parent.addChild(ProgressBar::create("#pb_rect_white.png"), {.at = Vec2{-51, 0}, .anchor = Anchor::Left});
    fill->setScale(10.2F, 0.8F);
    fill->setColor(color);
    return fill;
}

} // namespace

HpChange HpChange::Of(const GC_CHANGE_HP& message) {
    return {.curHp = message.curHp,
            .maxHp = message.maxHp,
            .offsetHp = message.offsetHp,
            .offsetMaxHp = message.offsetMaxHp,
            .curShield = message.curShield,
            .offsetShield = message.offsetShield,
            .isCrit = message.isCrit != 0,
            .hitType = message.hitType,
            .bandageNumber = message.bandageNumber,
            .attackUserId = message.attackUserId,
            .weaponId = message.weaponId};
}

PlayerBars::PlayerBars(Player& player) : _player(player) {
    buildName(player.BossScale());
    buildHp(player.BossScale());
    if (player.IsSelf()) buildClip(player.BossScale());
}

PlayerBars::~PlayerBars() = default;

void PlayerBars::buildName(float scale) {
    constexpr float LocationWidth = 94;
    _playerInfoNode = _player.addChild(Node::create(), Vec2{5, 150 * scale}, HpZ + 1);
    _nicknameLabel = _playerInfoNode->addChild(label(ReadyText(_player.data.nickname), {16, Colors::White, 1}));
    const bool isShown = !GameManager::IsDungeon() || _player.IsSelf() || GameManager::isPartner(_player.UserId());
    if (isShown && !_player.data.city.empty()) {
        _location = _playerInfoNode->addChild(Node::create(), Vec2{0, 28});
        const auto city = label(ReadyText(_player.data.city), {20, Colors::White, 1}, LocationWidth);
        const float width = 16 + city->width() * city->scaleX();
        _location->addChild(Sprite::create("#pb_location_icon.png"), Vec2{8 - width / 2, 0});
        _location->addChild(city, Vec2{8, -4});
    }
    _gender = _playerInfoNode->addChild(G_PhotoCache::CreateSexSign(_player.data.sex),
                                        Vec2{-_nicknameLabel->width() / 2 - 16, 0});
    _playerInfoNode->cascadeOpacityThroughout();
}

void PlayerBars::buildHp(float scale) {
    _hpSprite = _player.addChild(Sprite::create("#hp_down.png"), Vec2{10, 135 * scale}, HpZ);
    const float middle = _hpSprite->height() / 2;
    _hpProgress =
        _hpSprite->addChild(ProgressBar::create("#hp_up.png"), {.at = Vec2{0, middle}, .anchor = Anchor::Left});
    _shieldProgress = _hpSprite->addChild(ProgressBar::create("#hp_up.png", ProgressBar::From::Right),
                                          {.at = Vec2{0, middle}, .anchor = Anchor::Right});
    _shieldProgress->setColor({144, 144, 144});
    _hpProgress->setPercent(getHpPercentage());
    _shieldProgress->setPercent(getShieldPercentage());
    _shieldProgress->setPosition(getShieldPosition());
    refreshHpLine();

    _levelBg = _player.addChild(Sprite::create("#level_bg.png"), Vec2{-4 - _hpSprite->width() / 2, 132});
    _levelLabel = _levelBg->addChild(label(ReadyText("0"), {16, Colors::White, 1}),
                                     Vec2{0.52F * _levelBg->width(), 0.5F * _levelBg->height()});
    _levelBg->setVisible(false);
    for (const auto& node : {_hpSprite, _levelBg}) node->cascadeOpacityThroughout();
}

void PlayerBars::buildClip(float scale) {
    _clipProgress = _player.addChild(Node::create(), Vec2{10, 135 * scale - 15});
    _clipProgress->addChild(NineSlice::create("#power_bg.png", ClipSize));
    _clipFill = clipFill(*_clipProgress, {255, 243, 55});
    _clipFill->setPercent(_percentage);
    _reloadFill = clipFill(*_clipProgress, {119, 136, 153});
    _clipScale = _clipProgress->addChild(Node::create());
    _clipProgress->setCascadeColor(true);
}

void PlayerBars::setVisible(bool visible) {
    _playerInfoNode->setVisible(visible);
    _hpSprite->setVisible(visible);
    _levelBg->setVisible(visible && _level > 0);
    if (_clipProgress) _clipProgress->setVisible(visible);
}

void PlayerBars::hideOrigin() {
    if (_location) _location->setVisible(false);
    _gender->setVisible(false);
}

Node& PlayerBars::HpFill() const { return *_hpProgress; }

void PlayerBars::setLevel(int level) {
    _level = level;
    _levelLabel->setMyString(ReadyText(std::to_string(level)));
    _levelBg->setVisible(_hpSprite->isVisible()); // hidden with the bar, or it would give away a disguise
}

float PlayerBars::fullBar() const {
    const auto filled = static_cast<float>(_player.data.hp) + static_cast<float>(_player.data.shield);
    return std::max({filled, static_cast<float>(_player.data.maxHp), 1.F});
}
float PlayerBars::getHpPercentage() const { return static_cast<float>(_player.data.hp) / fullBar() * 100; }
float PlayerBars::getShieldPercentage() const { return static_cast<float>(_player.data.shield) / fullBar() * 100; }
Vec2 PlayerBars::getShieldPosition() const {
    return {_hpSprite->width() * (getHpPercentage() + getShieldPercentage()) / 100, _hpSprite->height() / 2};
}

void PlayerBars::refreshHpLine() {
    constexpr float MostParts = 100; // more would only fill the bar
    const auto count = static_cast<size_t>(std::min(std::ceil(fullBar() / PointsPerPart), MostParts)) - 1;
    if (count == _hpLines.size()) return;
    for (const auto& line : std::exchange(_hpLines, {})) line->removeFromParent();
    for (size_t i = 1; i <= count; ++i) {
        const float x = _hpSprite->width() * static_cast<float>(i) / static_cast<float>(count + 1);
        _hpLines.push_back(_hpSprite->addChild(
            Sprite::create("#hp_line.png"), {.at = Vec2{x, _hpSprite->height()}, .anchor = Anchor::Top, .z = LineZ}));
    }
}

void PlayerBars::updateHpAndNameColor() {
    const bool isPartner = GameManager::isPartner(_player.UserId());
    _hpProgress->setColor(_player.IsSelf() ? Color{41, 219, 62} : isPartner ? Color{41, 188, 219} : Color{255, 68, 64});
    _nicknameLabel->setColor(_player.IsSelf() ? Color{0, 191, 255} : isPartner ? Color{41, 188, 219} : Colors::White);
}

void PlayerBars::setHp(const HpChange& change) {
    constexpr float MoveTime = 0.2F;
    _player.data.hp = change.curHp;
    _player.data.shield = static_cast<int16_t>(change.curShield);
    _player.data.maxHp = change.maxHp;
    refreshHpLine();
    _shieldProgress->setPosition(getShieldPosition());
    for (const auto& [bar, percent] :
         {std::pair{_hpProgress, getHpPercentage()}, {_shieldProgress, getShieldPercentage()}}) {
        bar->stopAllActions();
        if (change.offsetHp == 0) {
            bar->setPercent(percent);
        } else {
            bar->runAction(Actions::progressTo(MoveTime, percent));
        }
    }
    if (change.offsetMaxHp != 0 && _player.Sight().isBeObserving()) showOffsetMaxHp(change.offsetMaxHp);
    if (change.hitType) showHit(change);
}

void PlayerBars::showOffsetMaxHp(int offset) {
    _player.Tips().addNoticeTip(ReadyText(fmt::format("{} {:+}", i18n::text("max_hp"), offset)),
                                offset < 0 ? Red : Green);
}

void PlayerBars::showHit(const HpChange& change) {
    switch (*change.hitType) {
        case HitType::Bandage:
            _player.Tips().addHealTip(change.offsetHp);
            if (!_player.Sight().isBeObserving()) return;
            if (change.bandageNumber) {
                _player.Gear().setBandageNumber(*change.bandageNumber);
                EventManager::dispatchEvent(
                    REFRESH_SLOT_NUMBER{.location = SlotLocation::treat, .number = *change.bandageNumber});
            }
            EventManager::dispatchEvent(SHOW_SLOT_CD{.location = SlotLocation::treat});
            return;
        case HitType::Damage:
            _player.playHurt();
            _player.Tips().addDamageNumber(change);
            if (!_player.IsSelf() && !GameManager::isPartner(_player.UserId())) _player.Sight().OtherInjuredShow();
            return;
        case HitType::Gas:
            return _player.Tips().addDamageNumber(change);
        case HitType::HealOnKill:
        case HitType::Heal:
            return _player.Tips().addHealTip(change.offsetHp);
        default:
            return;
    }
}

void PlayerBars::UpdateClipScale(const Weapon& gun) {
    const auto& row = gun.Data().weapon;
    if (!_clipProgress || !row) return;
    const int count = row->maxPower / std::max(row->perShootNum, 1);
    if (std::exchange(_clipCount, count) == count) return;
    _clipScale->removeAllChildren();
    for (int i = 1; i < count; ++i) {
        const float x = ClipSize.width / static_cast<float>(count) * static_cast<float>(i) - ClipSize.width / 2;
        const auto mark = _clipScale->addChild(Sprite::create("#pb_rect_white.png"), Vec2{x, 0});
        mark->setScale(0.1F, 1);
        mark->setColor(Colors::Black);
    }
}

void PlayerBars::SetClip(float percentage, bool isAction) {
    if (!_clipProgress) return;
    _percentage = percentage;
    _clipFill->stopAllActions();
    if (isAction) {
        _clipFill->runAction(Actions::progressTo(0.2F, percentage));
    } else {
        _clipFill->setPercent(percentage);
        _reloadFill->stopAllActions(); // of another gun, perhaps
        _reloadFill->setPercent(0);
    }
}

void PlayerBars::Reloading(float time) {
    using namespace Actions;
    constexpr float Pause = 0.2F;
    if (!_clipProgress) return;
    _reloadFill->stopAllActions();
    _reloadFill->setPercent(_percentage);
    _reloadFill->runAction(sequence({delay(Pause), progressTo(std::max(time - Pause, 0.F), 100),
                                     callWith([](Node& fill) { static_cast<Progress&>(fill).setPercent(0); })}));
}

void PlayerBars::GuideClip() {
    Weapon* gun = _player.Attack().Gun();
    if (!_clipProgress || !gun || !gun->Data().weapon) return;
    const WeaponLevelRow& row = *gun->Data().weapon;
    gun->SetCurPower(static_cast<float>(row.perShootNum));
    SetClip(gun->CurPower() / static_cast<float>(row.maxPower) * 100, false);
    UpdateClipScale(*gun);
    EventManager::dispatchEvent(
        REFRESH_WEAPON_POWER{.power = 1, .max = static_cast<float>(row.maxPower / row.perShootNum)});
}

void PlayerBars::NoPowerShake() {
    using namespace Actions;
    if (!_clipProgress || _clipProgress->isRunning(_clipShake)) return;
    playMatchEffect(_player, "effect_noPower");
    const Vec2 base = _clipProgress->position();
    _clipShake =
        _clipProgress->runAction(sequence({moveTo(0.08F, base + Vec2{7, -2}), moveTo(0.08F, base + Vec2{-6, 2}),
                                           moveTo(0.05F, base + Vec2{3, 1}), moveTo(0.05F, base)}));
    _clipProgress->runAction(sequence({tintTo(0.08F, Red), delay(0.1F), tintTo(0.08F, Colors::White)}));
}

} // namespace classic
