#include "game/prefab/buff/BattleBuffBar.h"

#include <algorithm>

#include "engine/Log.h"
#include "game/battle/BattleBuffManager.h"
#include "game/battle/BattleGameDefined.h"
#include "game/esc/components/Brawler.h"
#include "game/esc/components/StateSender.h"
#include "game/esc/elements/BrawlerRecords.h"
#include "game/prefab/brawler/data/BrawlerBuff.h"
#include "game/prefab/buff/BattleBuffIcon.h"

void BattleBuffBar::AddElementCompoent(component::Element& elementC) {
    elementC.sleeping = true;
    elementC.stateUpdate = true;
    setPosition({0, Data<element::BuffBar>().pos + 15});
    keep(Owner().Get<BattleBuffManager>()->BarArray().bind([this](const BattleBuffManager::Buffs::Change& change) {
        if (change.getType() == ContainerChangeType::Push) _AddBuff(change.getNewValue());
        if (change.getType() == ContainerChangeType::Remove) _RemoveBuff(change.getOldValue()->BuffId());
    }));
    setVisible(Owner().Get<component::StateSender>()->HasState(AllStateIndex::ViewShow));
}

void BattleBuffBar::OnUpdateState(AllStateIndex state, bool enable) {
    if (state == AllStateIndex::ViewShow) setVisible(enable);
    if (state == AllStateIndex::Dead && enable) setVisible(false);
}

void BattleBuffBar::_AddBuff(const std::shared_ptr<BrawlerBuff>& buff) {
    if (buff->BuffId() <= element::BuffEffect::Root) return;
    _Log("gets", buff->BuffId());
    _icons.push_back(addChild(std::make_shared<BattleBuffIcon>(buff)));
    _LayOut();
}

void BattleBuffBar::_RemoveBuff(int buffId) {
    const auto icon = std::ranges::find(_icons, buffId, &BattleBuffIcon::BuffId);
    if (icon == _icons.end()) return;
    _Log("loses", buffId);
    (*icon)->removeFromParent();
    _icons.erase(icon);
    _LayOut();
}

void BattleBuffBar::_LayOut() {
    constexpr float Pitch = 32; // an icon is 28 wide
    float x = -0.5f * Pitch * static_cast<float>(_icons.size() - 1);
    for (const auto& icon : _icons) {
        icon->setPosition({x, 0});
        x += Pitch;
    }
}

void BattleBuffBar::_Log(std::string_view what, int buffId) const {
    logInfo("[BattleBuffBar] {} {} {}", Owner().Get<component::Brawler>()->name, what,
            BattleGameDefined::ConverBuffString(buffId));
}

void BattleBuffBar::SetOpacity(int opacity) {
    for (const auto& icon : _icons) icon->SetOpacity(opacity);
}

void BattleBuffBar::RunFadeTo(float duration, int opacity) {
    for (const auto& icon : _icons) icon->RunFadeTo(duration, opacity);
}

void BattleBuffBar::StopAllActions() {
    for (const auto& icon : _icons) icon->StopAllActions();
}

void BattleBuffBar::StopFadeTo() {
    for (const auto& icon : _icons) icon->StopFadeTo();
}
