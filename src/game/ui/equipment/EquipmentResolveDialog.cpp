#include "game/ui/equipment/EquipmentResolveDialog.h"

#include "app/i18n/i18n.h"
#include "app/messages_cn/equip/EquipMessages.h"
#include "engine/Sprite.h"
#include "engine/ui/Arrange.h"
#include "game/ui/ItemTile.h"
#include "game/ui/equipment/data/EquipData.h"
#include "varogame/Look.h"
#include "varogame/UIBMLabel.h"

namespace {
constexpr float SentenceWidth = 580;

struct NameColors {
    Color text;
    Color outline;
};

// By quality.
constexpr NameColors QualityColors[] = {
    {{215, 215, 215}, {61, 61, 61}}, {{110, 255, 120}, {12, 56, 22}}, {{212, 137, 255}, {47, 12, 56}},
    {{255, 229, 110}, {143, 84, 1}}, {{255, 110, 71}, {70, 24, 6}},
};
} // namespace

EquipmentResolveDialog::EquipmentResolveDialog(const std::shared_ptr<EquipData>& equip) {
    InitText("SalvageEquipment", {});
    AddClose();
    const NameColors colors = QualityColors[equip->Quality() - 1];
    const TextStyle plain{30};
    const auto sentence = row({label("Salvage", plain),
                               label(ReadyText(i18n::getEquip(equip->NameId())), {30, colors.text, 2, colors.outline}),
                               label("will get", plain)},
                              10);
    AddToRoot(fit(sentence, {SentenceWidth, 40}), {.at = Vec2{0, 92}, .anchor = Anchor::Center});

    const auto tile = createTile(Sprite::create("#main_stone.png"), 0);
    tile->addChild(UIBMLabel::Create(
                       {.text = fmt::format("+{}", equip->GetResolveNumber().ore), .font = "lv_numbers", .size = 30}),
                   {.at = Vec2{tile->width() - 6, 4}, .anchor = Anchor::BottomRight});
    AddToRoot(tile, {.at = Vec2{0, 14}});
    AddToRoot(label("salvageTips", Style::Note.in(Palette::Cream), SentenceWidth), {.at = Vec2{0, -62}});
    AddAgreeButton("Salvage", [id = equip->Uuid()](Dialog& asked) {
        asked.OnClose();
        askServer<GC_RESOLVE_EQUIP>(CG_RESOLVE_EQUIP{.page = 0, .ids = {id}}, [] {});
    });
}
