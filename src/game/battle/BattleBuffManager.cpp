#include "game/battle/BattleBuffManager.h"

#include "game/battle/GunManager.h"
#include "game/esc/G_SlotUtility.h"
#include "game/esc/components/Movement.h"
#include "game/esc/elements/BrawlerRecords.h"
#include "game/prefab/brawler/data/BrawlerBuff.h"

using namespace BrawlerDefined;

std::shared_ptr<BrawlerBuff> BattleBuffManager::Push(const Entry& entry) {
    // Id 0 stands for a buff of the server that this client doesn't know.
    const BuffDefinition* definition = entry.buffId == 0 ? nullptr : G_Utility::GetBuff(entry.buffId);
    if (!definition) return nullptr;
    const BuffStackTypes stackType{definition->stack};
    const bool isCounted = stackType == BuffStackTypes::StackCount;
    if (const auto held = findBuff(_buffs, entry.buffId); held && (isCounted || stackType == BuffStackTypes::Replace)) {
        held->SetDuration(definition->duration);
        if (isCounted) held->SetStack(entry.stack);
        return nullptr;
    }
    const auto buff = std::make_shared<BrawlerBuff>(++_counter, *definition);
    buff->SetServerValue(entry.value);
    _buffs.push(buff);
    AddEffect(buff);
    if (buff->InBar()) _bar.push(buff);
    if (isCounted) buff->SetStack(entry.stack);
    UpdateValuesOf(*buff);
    return buff;
}

void BattleBuffManager::AddEffect(const std::shared_ptr<BrawlerBuff>& buff) {
    if (!buff->Effect() || buff->BuffId() <= element::BuffEffect::Root) return;
    G_SlotUtility::AddElement(element::BuffEffect{.id = buff->BuffId(), .buff = buff},
                              *Entity()->Get<component::Slot>());
}

void BattleBuffManager::Remove(const BrawlerBuff& buff) {
    const int index = _buffs.findIndex([&](const auto& held) { return held.get() == &buff; });
    if (index == 0) return;
    const auto removed = _buffs.at(index);
    _buffs.removeAt(index);
    _bar.remove(removed);
    removed->Finish();
    UpdateValuesOf(*removed);
}

void BattleBuffManager::RemoveById(int buffId) {
    if (const auto buff = findBuff(_buffs, buffId)) Remove(*buff);
}

void BattleBuffManager::SynBuff(const std::vector<Entry>& list) {
    const auto held = _buffs.items();
    for (auto buff = held.rbegin(); buff != held.rend(); ++buff) {
        if (std::ranges::count(list, (*buff)->BuffId(), &Entry::buffId) == 0) Remove(**buff);
    }
    for (const Entry& entry : list) {
        if (!findBuff(_buffs, entry.buffId)) Push(entry);
    }
}

void BattleBuffManager::UpdateBuffValue(BuffTypes type) {
    if (type != BuffTypes::MoveSpeed) return;
    double base = 1, share = 0;
    for (const auto& buff : _buffs) {
        for (const BrawlerBuffValue& value : buff->Array()) {
            if (value.Type() != type) continue;
            const double amount = static_cast<int>(value.Sign()) * value.Value();
            if (value.Stack() == BuffValueTypes::Base) base += amount;
            if (value.Stack() == BuffValueTypes::Percentage) share += amount;
        }
    }
    auto& moveC = *Entity()->Get<component::Move>();
    moveC.buffSpeed = static_cast<float>(base * share);
    GunManager::UpdateMoveSpeed(moveC);
}

void BattleBuffManager::UpdateValuesOf(const BrawlerBuff& buff) {
    for (const BrawlerBuffValue& value : buff.Array()) UpdateBuffValue(value.Type());
}

void BattleBuffManager::OnUpdate(float tick) {
    for (const auto& buff : countBuffsDown(_buffs, tick)) Remove(*buff);
}
