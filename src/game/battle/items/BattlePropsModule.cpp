#include "game/battle/items/BattlePropsModule.h"

#include "app/events/BattleEvents.h"
#include "app/manager/EventManager.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "engine/Log.h"
#include "game/esc/components/Carried.h"

using Prop = BattlePropsModule::Prop;

Prop BattlePropsModule::GetProp(int id) const {
    const auto found = std::ranges::find(_props, id, &BattlePropData::Id);
    return found == _props.end() ? nullptr : *found;
}

void BattlePropsModule::ForEach(const std::function<bool(const Prop& prop, int index)>& fn) const {
    for (const Prop& prop : _props) {
        if (fn(prop, prop->Index())) return;
    }
}

void BattlePropsModule::PickUp(const CarriedItem& itemData, const MapItemData& itemSource) {
    Prop prop = GetProp(itemSource.id);
    if (!prop) {
        const BattlePropDefinition* definition = G_Utility::BattleProps(itemSource.id);
        if (!definition) return;
        prop = _props.emplace_back(std::make_shared<BattlePropData>(*definition, static_cast<int>(_props.size()) + 1));
        const auto former = std::ranges::find(_former, prop->Id(), &BattlePropData::Id);
        if (former != _former.end() && (*former)->IsCD()) {
            prop->SetCdTimer((*former)->CdTimer());
            _cooling.push_back(prop);
        }
    }
    prop->SetCount(itemData.count);
    _CountTypes();
    logInfo("[BattlePropsModule] 拾取 {} x{}, 种类: {}", PropName(prop->Id()), prop->Count(), TypesNum());
    for (const int slot : {BattlePropData::SlotA, BattlePropData::SlotB}) {
        if (_SlotId(slot).get() == 0) _FillSlot(slot);
    }
}

void BattlePropsModule::_CountTypes() {
    typeNum.set(static_cast<int>(std::ranges::count(_props, false, &BattlePropData::Empty)));
}

void BattlePropsModule::_FillSlot(int slot) {
    const auto isFree = [](const Prop& prop) { return !prop->Empty() && !prop->IsShow(); };
    const auto found = std::ranges::find_if(_props, isFree);
    if (found == _props.end()) return;
    (*found)->Show(slot);
    _SlotId(slot).set((*found)->Id());
}

void BattlePropsModule::OnReceiveUseProp(const GC_CREATE_GRENADE_ZONE& item) {
    const Prop prop = GetProp(item.id);
    if (!prop) return logInfo("[BattlePropsModule] 使用失败, 未找到: {}", item.id);
    prop->OnUse();
    _CountTypes();
    if (prop->Empty()) Change(prop);
    if (std::ranges::count(_cooling, prop) == 0) _cooling.push_back(prop);
}

void BattlePropsModule::Change(const Prop& prop) {
    if (!prop) return logInfo("[BattlePropsModule] 切换失败(prop == nil)");
    const int slot = prop->Slot();
    if (slot == 0) return;
    const Prop next = _Next(*prop);
    if (next) next->Show(slot);
    prop->Hide();
    _SlotId(slot).set(next ? next->Id() : 0);
}

// The next usable kind that isn't shown; the first kind follows the last.
Prop BattlePropsModule::_Next(const BattlePropData& prop) const {
    for (size_t step = 0; step + 1 < _props.size(); ++step) {
        const Prop& next = _props[(prop.Index() + step) % _props.size()];
        if (!next->Empty() && !next->IsShow()) return next;
    }
    return nullptr;
}

void BattlePropsModule::OnUpdate(float dt) {
    std::erase_if(_cooling, [dt](const Prop& prop) {
        prop->SubCdTimer(dt);
        if (!prop->IsCD()) logInfo("[BattlePropsModule] {}冷却结束, 从冷却列表中移除", PropName(prop->Id()));
        return !prop->IsCD();
    });
}

void BattlePropsModule::Clean() {
    EventManager::dispatchEvent(
        GamePropRange{.visible = false, .touchType = Joystick::State::Ended, .color = Colors::White});
    _props.clear();
    _cooling.clear();
    typeNum.set(0);
    slotA.set(0);
    slotB.set(0);
}

void BattlePropsModule::Refill(const std::function<void()>& pickUpAll) {
    _former = _props;
    Clean();
    pickUpAll();
    for (const Prop& former : std::exchange(_former, {})) {
        const Prop prop = former->IsShow() ? GetProp(former->Id()) : nullptr;
        if (prop && !prop->Empty()) _Place(*prop, former->Slot());
    }
}

void BattlePropsModule::_Place(BattlePropData& prop, int slot) {
    const int before = prop.Slot();
    if (before == slot) return;
    const Prop other = GetProp(_SlotId(slot).get());
    if (other) other->Show(before);
    prop.Show(slot);
    if (before != 0) _SlotId(before).set(other ? other->Id() : 0);
    _SlotId(slot).set(prop.Id());
}

void BattlePropsModule::Dump() const {
    std::string kinds;
    for (const Prop& prop : _props) {
        kinds += fmt::format(" {} {}/{} slot: {} cd: {}", PropName(prop->Id()), prop->Count(), prop->Capacity(),
                             prop->Slot(), prop->CdTimer());
    }
    logInfo("[BattlePropsModule]{}", kinds);
}

std::string_view BattlePropsModule::PropName(int id) {
    switch (id) {
        case 5019:
            return "手雷";
        case 5021:
            return "闪光弹";
        case 5022:
            return "夹子";
        case 5023:
            return "护盾";
        case 5025:
            return "加速鞋";
        case 5026:
            return "隐身衣";
    }
    return "?";
}
