#include "app/model/player/PlayerTips.h"

#include <random>

#include "app/i18n/i18n.h"
#include "app/layer/map/MapLayer.h"
#include "app/manager/GameManager.h"
#include "app/model/player/Player.h"
#include "app/model/player/PlayerBars.h"
#include "app/model/player/PlayerMovement.h"
#include "app/model/player/PlayerSight.h"
#include "app/ui/FrameRuns.h"
#include "engine/Actions.h"
#include "engine/Clock.h"
#include "engine/Random.h"
#include "engine/Sprite.h"
#include "engine/text/BitmapLabel.h"
#include "varogame/Look.h"

namespace classic {
namespace {

using namespace Actions;

constexpr int TipZ = 100, JokeZ = 999;
constexpr float NoticePause = 0.5F;
constexpr int ComboSeconds = 6;
constexpr double AttackRemembered = 7;

// A strip that grows, rises and fades, with the words on it.
void showStrip(Player& player, const std::shared_ptr<Node>& words) {
    const auto strip = player.addChild(Node::create(), {.at = Vec2{0, 160}, .scale = 0, .z = TipZ});
    for (const bool isLeft : {false, true}) {
        const auto half = Sprite::create("#match_bg.png");
        half->setFlippedX(isLeft);
        half->setScale(0.45F, 0.5F);
        strip->addChild(half, {.anchor = isLeft ? Anchor::Right : Anchor::Left})
            ->runAction(sequence({delay(0.5F), fadeOut(0.8F)}));
    }
    strip->addChild(words)->runAction(sequence({delay(0.4F), fadeOut(0.8F)}));
    strip->runAction(sequence(
        {parallel({ease(Ease::BackOut, scaleTo(0.3F, 1)), delay(0.4F)}), moveBy(0.8F, {0, 60}), removeSelf()}));
}

// All numbers within the same second fly along the same path.
Vec2 pathEnd() {
    std::minstd_rand chance(static_cast<uint32_t>(Clock::nowSeconds()));
    const auto between = [&](int low, int high) {
        return static_cast<float>(std::uniform_int_distribution(low, high)(chance));
    };
    const float x = between(60, 100);
    return {x, between(10, 100)};
}

} // namespace

void PlayerTips::addNoticeTip(const LocalText& text, Color color) {
    _notices.push_back(label(text, {18, color, 1}));
    if (!_player.isRunning(_noticePause)) showNextNotice();
}

void PlayerTips::showNextNotice() {
    if (_notices.empty()) return;
    showStrip(_player, _notices.front());
    _notices.pop_front();
    _noticePause = _player.after(NoticePause, [this] { showNextNotice(); });
}

void PlayerTips::ShowReloadingTips() { showStrip(_player, label("换弹中...", {18, Colors::White, 1})); }

void PlayerTips::addHealTip(int offsetHp) {
    const auto words = _player.addChild(label({"HealHP", {offsetHp}}, {18, Colors::Green, 1}),
                                        {.at = Vec2{5, 40}, .scale = 0, .z = TipZ});
    words->runAction(sequence({ease(Ease::BackOut, scaleTo(0.2F, 1.3F)), scaleTo(0.2F, 1), moveBy(0.3F, {0, 40}),
                               fadeOut(0.3F), removeSelf()}));
    addBurst(_player, "effect_heal", 0.05F, {.anchor = Vec2{0.47F, 0.15F}, .z = TipZ});
}

void PlayerTips::addDamageNumber(const HpChange& change) {
    const Vec2 start = _player.Movement().CurrPos() + Vec2{0, change.isCrit ? 190 : 60};
    const auto number = BitmapLabel::create({.text = std::to_string(std::abs(change.offsetHp + change.offsetShield)),
                                             .font = "fonts/whiteBMFont.fnt",
                                             .color = change.offsetShield < 0 ? Colors::Blue : Colors::Red});
    number->setVisible(_player.isVisible());
    _player.Map().HighLayer().addChild(
        number, {.at = start, .scale = change.isCrit ? 0 : 0.65F, .z = GameManager::getZorder(start.y) + 10});
    const Action flight = change.isCrit ? ease(Ease::BackOut, scaleTo(0.2F, 1.2F))
                                        : ease(Ease::SineOut, bezierBy(0.5F, {20, 50}, {40, 120}, pathEnd()));
    number->runAction(sequence({flight, fadeOut(1), removeSelf()}));
}

void PlayerTips::addDamageRecord(const HpChange& change) {
    if (!_player.IsSelf()) return;
    DamageRecord record{.damage = std::to_string(std::abs(change.offsetHp)), .isCrit = change.isCrit};
    if (const Player* attacker = GameManager::getPlayer(change.attackUserId)) {
        record.source = attacker->data.nickname;
        record.weapon = i18n::getWeaponInfo(change.weaponId).name;
    } else {
        record.source = i18n::getBattleItemInfo(change.weaponId).name;
    }
    GameManager::addDamageRecord(std::move(record));
}

void PlayerTips::addJokeMessage(const std::string& message) {
    if (_jokeMessage) _jokeMessage->removeFromParent();
    const auto bubble = _player.Map().DynamicLayer().addChild(Sprite::create("#ui_dead_qp.png"),
                                                              _player.Movement().CurrPos() + Vec2{70, 120}, JokeZ);
    bubble->addChild(label(LocalText(message), {20}, 150), Vec2{183, 50});
    bubble->runAction(sequence({delay(3), removeSelf()}));
    _jokeMessage = bubble;
}

void PlayerTips::addRewardGold(int gold) {
    const auto words = _player.addChild(
        label(ReadyText(i18n::text("获得悬赏金") + std::to_string(gold)), {20, Color{238, 199, 16}}), TipZ);
    const auto rise = static_cast<float>(Random::between(50, 100));
    words->runAction(sequence({ease(Ease::SineOut, moveBy(0.8F, {0, rise})), fadeOut(1), removeSelf()}));
}

void PlayerTips::buffTip(const LocalText& text) {
    const auto words = _player.addChild(label(text, {24, Colors::White, 3}), {.scale = 0.3F, .z = 7});
    words->runAction(sequence({parallel({ease(Ease::BackOut, scaleTo(0.3F, 1)), moveBy(0.3F, {0, 8})}), delay(0.4F),
                               fadeOut(0.3F), removeSelf()}));
}

void PlayerTips::AddKillNumber() {
    const auto now = static_cast<int64_t>(Clock::now());
    if (_comboCountDown < now) {
        _killNumber = 0;
        _comboCountDown = now + ComboSeconds;
    }
    ++_killNumber;
}
void PlayerTips::SetKillNumber(int count) { _killNumber = count; }

void PlayerTips::addAttackedPlayer(int64_t userId) { _attackedPlayers[userId] = GameManager::getTime(); }
bool PlayerTips::getIsAttackedPlayer(int64_t userId) const { return _attackedPlayers.contains(userId); }
void PlayerTips::updateAttackedPlayer() {
    std::erase_if(_attackedPlayers, [now = GameManager::getTime()](const auto& attack) {
        const Player* player = GameManager::getPlayer(attack.first);
        return now - attack.second > AttackRemembered || (player && !player->Sight().grass);
    });
}

} // namespace classic
