// The numbers that jump off a player who is hit or healed. Their labels are lent by the match's resource module.
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "engine/text/BitmapLabel.h"
#include "game/battle/BattleBrawlerManager.h"
#include "game/battle/BattleGameModule.h"
#include "game/battle/BattleResModule.h"
#include "game/esc/G_SlotUtility.h"
#include "game/esc/components/Battle.h"
#include "game/esc/elements/BrawlerRecords.h"
#include "game/prefab/brawler/BattleBrawlerPrefab.h"
#include "game/prefab/brawler/overhead/HitNumber.h"

namespace {

// The values of GC_CHANGE_HP's `hitType` that matter for these numbers.
constexpr int BleedingHit = 2, RescuedHit = 3, LightningHit = 15, SeriousHit = 16, HeavyHit = 17;

constexpr Color HurtColor{247, 67, 67}, HealColor{0, 250, 154}, LightningColor{30, 144, 255}, GoldColor{255, 215, 0};

bool isNumberShown(const BattleBrawlerPrefab& prefab, bool isHealing) {
    const auto& states = *prefab.GetComponent<component::StateSender>();
    const auto has = [&](AllStateIndex state) { return states.HasState(state); };
    const bool isViewer = prefab.GetComponent<component::InView>() != nullptr;
    if (has(AllStateIndex::ViewHide) || !has(AllStateIndex::ViewShow)) return false;
    if (isHealing && has(AllStateIndex::Invisibility)) return isViewer;
    if (!has(AllStateIndex::InGrass) || isViewer) return true;
    if (has(AllStateIndex::GrassAction) || has(AllStateIndex::Injured)) return true;
    return has(AllStateIndex::InView) && !has(AllStateIndex::OutView);
}

bool isOwnPlayer(const BattleBrawlerPrefab& prefab) { return prefab.GetComponent<component::SelfTag>() != nullptr; }

std::string damageText(const BattleBrawlerPrefab& prefab, int offset, bool isCrit) {
    return HitNumber::text(offset, isCrit && !isOwnPlayer(prefab));
}

} // namespace

void BattleBrawlerManager::_ShowHealing(const BattleBrawlerPrefab& prefab, int hp) {
    if (isNumberShown(prefab, true)) _PlaySubJump(prefab, fmt::format("+{}", hp), false, HealColor);
}

void BattleBrawlerManager::_AddJumpHpLabel(const BattleBrawlerPrefab& prefab, const GC_CHANGE_HP& message) {
    if (!isNumberShown(prefab, false)) return;
    const auto addEffect = [&](int id, int hp = 0) {
        G_SlotUtility::AddElement(element::InjuredEffect{.id = id, .hp = hp}, prefab.Slot());
    };
    if (message.hitType == HeavyHit) return addEffect(element::InjuredEffect::OnePunchCri, message.offsetHp);
    if (message.hitType == LightningHit) addEffect(element::InjuredEffect::Lightning);
    if (message.hitType == SeriousHit) addEffect(element::InjuredEffect::Admonition);

    const bool isCrit = message.isCrit == 1;
    std::optional<Color> color;
    if (!isCrit) {
        color = message.hitType == LightningHit ? LightningColor : isOwnPlayer(prefab) ? HurtColor : Colors::White;
    }
    _PlaySubJump(prefab, damageText(prefab, message.offsetHp, isCrit), isCrit, color);
}

void BattleBrawlerManager::_ShowStamina(const BattleBrawlerPrefab& prefab, const GC_CHANGE_HP& message) {
    const bool isCrit = message.isCrit == 1;
    Color color = Colors::White;
    if (isOwnPlayer(prefab) && message.hitType == BleedingHit) color = HurtColor;
    if (isOwnPlayer(prefab) && message.hitType == RescuedHit) color = GoldColor;
    _PlaySubJump(prefab, damageText(prefab, message.offsetStay, isCrit), isCrit, color);
}

void BattleBrawlerManager::_PlaySubJump(const BattleBrawlerPrefab& prefab, const std::string& text, bool isCrit,
                                        std::optional<Color> color) {
    constexpr float Phase = 0.2f, EndScale = 0.8f;
    BattleResModule& resource = _game.Resource();
    const auto label = resource.GetHp(isCrit);
    label->setString(text);
    if (color) label->setColor(*color);
    label->setOpacity(255);
    HitNumber::hopAside(*label, prefab.Point().Get(), Phase, EndScale, [&resource, isCrit](Node& node) {
        resource.PutHp(std::static_pointer_cast<BitmapLabel>(node.shared_from_this()), isCrit);
    });
}
