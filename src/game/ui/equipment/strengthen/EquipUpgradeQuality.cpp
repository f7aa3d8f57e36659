#include "game/ui/equipment/strengthen/EquipUpgradeQuality.h"

#include "app/utility/UserInfo.h"
#include "engine/ui/Arrange.h"
#include "game/ui/equipment/PropertyRows.h"
#include "game/ui/equipment/strengthen/EquipPanel.h"
#include "game/ui/equipment/strengthen/StepPrice.h"
#include "varogame/Plate.h"
#include "varogame/UIButton.h"

namespace {
constexpr Size QualityDialogSize{698, 694};
constexpr float AgreeDrop = 50;
constexpr float FieldRise = 42; // the button stands below the field
constexpr Vec2 PanelsTop{0, 246};
constexpr Size PanelRoom{306, 446};
constexpr float PanelX = 160;
constexpr float PriceY = -228;
constexpr float PriceInset = 12;

// Its icon sits on the band's left edge.
std::shared_ptr<Node> qualityPrice(std::string_view picture, int64_t amount, int64_t balance) {
    const auto text = UIBMLabel::Create(
        {.text = amount, .font = "pb_outline_1", .size = 22, .color = StepPrice::ColorOf(amount, balance)});
    const auto band = plate({text->width() + 48, 28}, Palette::Ink);
    band->addChild(text, band->size().center());
    band->addChild(fit(Sprite::create(picture), {38, 38}), Vec2{0, 14});
    return band;
}
} // namespace

EquipUpgradeQuality::EquipUpgradeQuality(std::shared_ptr<EquipData> equip, std::function<void()> onAgreed)
    : _equip(std::move(equip)), _onAgreed(std::move(onAgreed)) {
    InitRoot();
    AddBg("IncreaseRarity", QualityDialogSize);
    AddAgreeButton("IncreaseRarity");
    _agreeButton->setY(_agreeButton->position().y - AgreeDrop);
    AddClose();
    _AddPanels();
    _AddPrice();
    // A late reply may raise the piece, and with it the price.
    keep(_equip->level.bind([this, shown = _equip->Id()](int) {
        if (_equip->Id() != shown) OnClose();
    }));
}

void EquipUpgradeQuality::AddBg(const LocalText& title, Size size) {
    Dialog::AddBg(title, size);
    EquipPanel::RaiseField(*_bg3, *_bg4, FieldRise);
}

void EquipUpgradeQuality::_AddPanels() {
    const auto before = EquipPanel::Create(*_equip);
    const auto next = EquipData::Create(EquipDefined::CreateUpEquip(*_equip));
    if (!next) return;
    const auto after = EquipPanel::Create(*next, _equip.get());
    scaleToFit(*after, PanelRoom);
    before->setScale(after->scale());
    AddToRoot(before, {.at = PanelsTop - Vec2{PanelX, 0}, .anchor = Anchor::Top, .name = "before"});
    AddToRoot(after, {.at = PanelsTop + Vec2{PanelX, 0}, .anchor = Anchor::Top, .name = "after"});
    AddToRoot(EquipPanel::CreateArrows(), {.at = PanelsTop - Vec2{0, 50}, .anchor = Anchor::Center});
}

void EquipUpgradeQuality::_AddPrice() {
    const EquipCost* cost = _equip->Cost();
    if (!cost) return;
    AddToRoot(qualityPrice("#main_gold.png", cost->gold, UserInfo::getUserGold()),
              {.at = Vec2{PriceInset + 19, PriceY}, .anchor = Anchor::Left});
    AddToRoot(qualityPrice("#main_stone.png", cost->ore, UserInfo::getOre()),
              {.at = Vec2{-PriceInset, PriceY}, .anchor = Anchor::Right});
}

void EquipUpgradeQuality::_OnClickAgree() {
    if (!StepPrice::IsPayable(*_equip)) return;
    _onAgreed();
    OnClose();
}
