#include "game/ui/equipment/strengthen/EquipUpgradeView.h"

#include "app/layer/Toast.h"
#include "app/manager/EventManager.h"
#include "engine/ui/Arrange.h"
#include "game/ui/Popup.h"
#include "game/ui/equipment/data/EquipModule.h"
#include "game/ui/equipment/strengthen/EquipQualitySuccess.h"
#include "game/ui/equipment/strengthen/EquipUpgradeQuality.h"
#include "game/ui/equipment/strengthen/Furnace.h"
#include "game/ui/equipment/strengthen/StepBlocks.h"
#include "game/ui/equipment/strengthen/StepPrice.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Globe.h"
#include "varogame/Look.h"

namespace {
constexpr Vec2 HearthPlace{0, 158};
constexpr float PropertiesTop = 62;
constexpr Vec2 PricePlace{0, -168};
constexpr Vec2 StepButtonPlace{0, -253};
constexpr Size StepButtonSize{327, 82};
constexpr float StepButtonScale = 0.8f;
constexpr int BlockerOrder = 1;
// Pieces with more come from an older version of the data.
constexpr int MostAddProps = 3;

bool canRaiseQuality(const EquipData& equip) { return equip.GetAddLength() <= MostAddProps; }
} // namespace

EquipUpgradeView::EquipUpgradeView() {
    _furnace = addChild(Furnace::Create(), HearthPlace);
    _blocks = addChild(Node::create());
    const Placement place{.at = StepButtonPlace, .scale = StepButtonScale};
    _upgradeButton = addChild(
        ButtonFactory::createNormalRedLabelButton(StepButtonSize, "Enhance", [this] { _OnClickUpgrade(); }), place);
    _qualityButton = addChild(ButtonFactory::createNormalGreenLabelButton(StepButtonSize, "SEnhancement",
                                                                          [this] { _OnClickUpgradeQuality(); }),
                              place);
    _blocker = addChild(ButtonFactory::touchFullScreenButton(), BlockerOrder);
    _blocker->setVisible(false);
    listen<EquipmentStrengthenSelect>(this, &EquipUpgradeView::SelectEquip);
    if (auto* module = Globe::get<EquipModule>())
        keep(module->OnStrengthened([this](const GC_STRENG_EQUIP& reply) { _OnReceiveStreng(reply); }));
    _Update();
}

void EquipUpgradeView::SelectEquip(const EquipmentStrengthenSelect& event) {
    auto* module = Globe::get<EquipModule>();
    if (!module || !event.equip) return;
    _equip = module->Get(event.equip->Uuid());
    module->StrengthenSelect(_equip.get());
    // The level rises by a strengthening, or by a new list if a reply was lost.
    _level = _equip ? _equip->level.bind([this](int) { _Update(); }) : Connection();
    _Update();
}

void EquipUpgradeView::_Update() {
    _blocks->removeAllChildren();
    _furnace->Show(_equip);
    const bool isLast = !_equip || !_equip->CanStrengthen() || (_equip->IsQualityLv() && !canRaiseQuality(*_equip));
    _upgradeButton->setVisible(!isLast && !_equip->IsQualityLv());
    _qualityButton->setVisible(!isLast && _equip->IsQualityLv());
    if (!_equip) return;
    _blocks->addChild(column({StepBlocks::Base(*_equip), StepBlocks::Strengthen(*_equip)}, 4),
                      {.at = Vec2{0, PropertiesTop}, .anchor = Anchor::Top});
    _blocks->addChild(isLast ? label("enhancementMax", Style::Body) : StepBlocks::Price(*_equip),
                      {.at = PricePlace, .anchor = Anchor::Center});
}

void EquipUpgradeView::_OnClickUpgrade() {
    if (StepPrice::IsPayable(*_equip)) _Send();
}

void EquipUpgradeView::_OnClickUpgradeQuality() {
    Popup::Enqueue(EquipUpgradeQuality::Create(_equip, [view = Weak<EquipUpgradeView>(this)] {
        if (view) view->_Send();
    }));
}

// Strengthens, or raises the quality: that depends on the piece's level alone.
void EquipUpgradeView::_Send() {
    const Weak<EquipUpgradeView> view = this;
    const auto onGivenUp = [view] {
        if (view) view->_SetWaiting(false);
    };
    _SetWaiting(_equip->SendStrengthen({.control = _upgradeButton, .onGivenUp = onGivenUp}));
}

void EquipUpgradeView::_SetWaiting(bool isWaiting) {
    _blocker->setVisible(isWaiting);
    _furnace->Blaze(isWaiting);
}

void EquipUpgradeView::_OnReceiveStreng(const GC_STRENG_EQUIP& reply) {
    if (!reply.errMsg.empty()) {
        _SetWaiting(false);
        return Toast::show(LocalText(reply.errMsg));
    }
    _HandOn(); // an earlier reply, whose animation this one cuts short
    _reply = reply;
    const auto equip = Globe::get<EquipModule>()->Get(reply.userEquip.id);
    if (equip && equip->IsRise(reply.userEquip)) return _OnUpdateQualitySuccess();
    _OnUpdateSuccess();
}

void EquipUpgradeView::_OnUpdateSuccess() {
    _SetWaiting(true);
    _furnace->Celebrate({.word = "#equip_w1.png", .swellTime = 0.2f}, [this] { _OnSuccessFinish(); });
}

void EquipUpgradeView::_OnSuccessFinish() {
    _HandOn();
    _SetWaiting(false);
}

void EquipUpgradeView::_OnUpdateQualitySuccess() {
    const auto equip = Globe::get<EquipModule>()->Get(_reply->userEquip.id);
    _SetWaiting(false);
    _HandOn();
    Popup::Enqueue(EquipQualitySuccess::Create(*equip));
}

void EquipUpgradeView::_HandOn() {
    if (const auto reply = std::exchange(_reply, std::nullopt))
        EventManager::dispatchEvent(EquipUpgradeFinish{.data = &*reply});
}
