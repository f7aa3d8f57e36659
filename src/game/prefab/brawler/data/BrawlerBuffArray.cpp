#include "game/prefab/brawler/data/BrawlerBuffArray.h"

#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "game/prefab/brawler/data/BrawlerData.h"

using namespace BrawlerDefined;

BrawlerBuffArray::BrawlerBuffArray(BrawlerData& owner) : _owner(owner) { _buffs.eventEnabled(); }

std::shared_ptr<BrawlerBuff> BrawlerBuffArray::Push(const BuffDefinition* definition, std::optional<int> serverStack) {
    if (!definition) return nullptr;
    const BuffStackTypes stackType{definition->stack};
    if (stackType == BuffStackTypes::Replace || stackType == BuffStackTypes::StackCount) {
        if (const auto listed = findBuff(_buffs, definition->id)) {
            listed->SetDuration(definition->duration);
            if (stackType == BuffStackTypes::StackCount && serverStack) listed->SetCount(*serverStack);
            return nullptr;
        }
    }
    auto buff = std::make_shared<BrawlerBuff>(++_counter, *definition);
    if (serverStack) _serverBuffs.insert(buff->Id());
    for (const BrawlerBuffValue& value : buff->Array()) _heldTypes.insert(value.Type());
    _buffs.push(buff);
    _UpdateValuesOf(*buff);
    return buff;
}

void BrawlerBuffArray::Remove(const BrawlerBuff& buff) {
    const int index = _buffs.findIndex([&](const auto& listed) { return listed->Id() == buff.Id(); });
    if (index == 0) return;
    const auto removed = _buffs.at(index);
    _serverBuffs.erase(removed->Id());
    _buffs.removeAt(index);
    removed->Finish();
    _UpdateValuesOf(*removed);
}

void BrawlerBuffArray::RemoveById(int buffId) {
    if (const auto buff = findBuff(_buffs, buffId)) Remove(*buff);
}

void BrawlerBuffArray::SynBuff(const std::vector<record::HotBuffInfo>& list) {
    for (const record::HotBuffInfo& info : list) {
        if (info.keepTime <= 0) {
            RemoveById(info.buffId);
            continue;
        }
        auto buff = findBuff(_buffs, info.buffId);
        if (!buff) buff = Push(G_Utility::GetBuff(info.buffId), info.stack);
        if (buff) buff->SetDuration(static_cast<float>(info.keepTime) / 1000);
    }
    const auto buffs = _buffs.items();
    for (auto buff = buffs.rbegin(); buff != buffs.rend(); ++buff) {
        const bool named = std::ranges::count(list, (*buff)->BuffId(), &record::HotBuffInfo::buffId) > 0;
        if (!named && _serverBuffs.contains((*buff)->Id())) Remove(**buff);
    }
}

void BrawlerBuffArray::UpdateBuffValue(BuffTypes type) {
    if (!_heldTypes.contains(type)) return;
    std::vector<const BrawlerBuffValue*> values;
    for (const auto& buff : _buffs) {
        for (const BrawlerBuffValue& value : buff->Array()) {
            if (value.Type() == type) values.push_back(&value);
        }
    }
    std::ranges::stable_sort(values, std::greater{}, &BrawlerBuffValue::Order);

    double folded = 0;
    for (const BrawlerBuffValue* value : values) {
        const double amount = static_cast<int>(value->Sign()) * value->Value();
        if (value->Stack() == BuffValueTypes::Base) folded += amount;
        if (value->Stack() == BuffValueTypes::Percentage) folded *= 1 + amount;
    }
    if (type == BuffTypes::MoveSpeed) _owner.ChangeMoveSpeed(static_cast<float>(folded));
    if (type == BuffTypes::AttackSpeed) _owner.ChangeAttackSpeed(static_cast<float>(folded));
}

void BrawlerBuffArray::OnUpdate(float tick) {
    for (const auto& buff : countBuffsDown(_buffs, tick)) Remove(*buff);
}

void BrawlerBuffArray::_UpdateValuesOf(const BrawlerBuff& buff) {
    for (const BrawlerBuffValue& value : buff.Array()) UpdateBuffValue(value.Type());
}
