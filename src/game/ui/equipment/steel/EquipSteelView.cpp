#include "game/ui/equipment/steel/EquipSteelView.h"

#include "app/i18n/i18n.h"
#include "app/manager/EventManager.h"
#include "engine/NineSlice.h"
#include "game/ui/Popup.h"
#include "game/ui/equipment/PropertyRows.h"
#include "game/ui/equipment/data/EquipModule.h"
#include "game/ui/equipment/steel/EquipSteelWorkDialog.h"
#include "game/ui/equipment/steel/SteelOffer.h"
#include "game/ui/equipment/strengthen/EquipUpgradeView.h"
#include "game/ui/equipment/strengthen/Furnace.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Globe.h"

namespace {
constexpr Vec2 SteelHearthPlace{0, 158};
constexpr Vec2 SteelPropsTop{0, 50};
constexpr Vec2 SteelOfferPlace{0, -236};
constexpr Size SteelRowSize{EquipDefined::PropsWidth, 24};
constexpr float SteelRowMargin = 24;

std::shared_ptr<Node> steelRow(const PropertyRecord& prop) {
    const auto line = Node::create(SteelRowSize);
    line->addChild(EquipDefined::NameText(i18n::getPropType(prop.type), 200),
                   pinTo(*line, Anchor::Left, {SteelRowMargin, 0}));
    line->addChild(EquipDefined::ValueText(EquipDefined::ValueConverString(prop.value, prop.valueType)),
                   pinTo(*line, Anchor::Right, {SteelRowMargin, 0}));
    return line;
}
} // namespace

EquipSteelView::EquipSteelView() {
    addChild(NineSlice::create("#equip_bg3.png", EquipUpgradeView::PanelSize));
    _furnace = addChild(Furnace::Create(), SteelHearthPlace);
    _props = addChild(Node::create(), SteelPropsTop);
    _offer = addChild(SteelOffer::Create("startRefine", [this] { _OnClickStart(); }), SteelOfferPlace);
    _blocker = addChild(ButtonFactory::touchFullScreenButton(), 1);
    _blocker->setVisible(false);
    listen<EquipmentSteelSelect>(this, [this](const EquipmentSteelSelect& event) {
        if (event.equip) _SelectEquip(Globe::get<EquipModule>()->Get(event.equip->Uuid()));
    });
    _SelectEquip(Globe::get<EquipModule>()->GetSteelSelectEquip());
}

void EquipSteelView::_SelectEquip(std::shared_ptr<EquipData> equip) {
    _equip = std::move(equip);
    if (_equip) {
        Globe::get<EquipModule>()->SteelSelect(_equip.get());
        _saved = _equip->steelSave.connect([this] { _OnSaveSteelProps(); });
        // The properties change by a saved re-roll, which is celebrated first, or by a new list if a reply was lost.
        _changed = _equip->GetAddProps().bind([this](const auto&) {
            after(0, [this] {
                if (!_blocker->isVisible()) _Update();
            });
        });
    }
    _Update();
}

void EquipSteelView::_Update() {
    _furnace->Show(_equip);
    _offer->Update(_equip.get());
    _props->removeAllChildren();
    if (!_equip) return;
    Nodes rows{EquipDefined::CreatePropTitle(ReadyText(i18n::getPropType(EquipDefined::PropTitles::Add)))};
    for (const PropertyRecord& prop : _equip->GetAddProps()) rows.push_back(steelRow(prop));
    _props->addChild(column(rows), {.anchor = Anchor::Top});
}

void EquipSteelView::_OnClickStart() {
    if (_offer->IsKeepOffered() && !_offer->IsKept() && Globe::get<EquipModule>()->SteelTips()) return _AskToKeep();
    if (_offer->Send(*_equip)) Popup::Enqueue(EquipSteelWorkDialog::Create(_equip));
}

// Once for each visit of the equipment page.
void EquipSteelView::_AskToKeep() {
    Globe::get<EquipModule>()->CloseSteelTips();
    const auto tip = Dialog::Create("提示", "是否保留当前附加属性条数");
    tip->AddAgreeButton("保留", [offer = Weak<SteelOffer>(_offer)](Dialog& self) {
        if (offer) offer->Keep();
        self.OnClose();
    });
    tip->AddClose();
    Popup::Enqueue(tip);
}

void EquipSteelView::_OnSaveSteelProps() {
    Popup::PopByName("EquipSteelWorkDialog");
    _blocker->setVisible(true);
    _furnace->Celebrate({.word = "#equip_w2.png", .size = 0.8f}, [this] {
        _blocker->setVisible(false);
        _Update();
    });
}
