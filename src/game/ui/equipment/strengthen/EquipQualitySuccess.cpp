#include "game/ui/equipment/strengthen/EquipQualitySuccess.h"

#include "app/i18n/i18n.h"
#include "app/utility/Sound.h"
#include "engine/Actions.h"
#include "engine/Animation.h"
#include "game/ui/dialog/DialogParts.h"
#include "game/ui/equipment/PropertyRows.h"
#include "game/ui/equipment/strengthen/EquipPanel.h"
#include "varogame/Plate.h"
#include "varogame/UIButton.h"

namespace {
constexpr Size SuitDialogSize{698, 614};
constexpr Size PlainDialogSize{346, 614};
constexpr float ConfirmDrop = 50;
constexpr float SuccessTop = 195;
constexpr float SuccessX = 160;
constexpr Size SuccessRoom{296, 390};
constexpr float SuitTextSize = 18;
constexpr float SuitTextWidth = 220;
constexpr Color SuitTextColor{92, 58, 38};
constexpr int SuitTiers[] = {2, 4, 6};

std::shared_ptr<UIBMLabel> suitText(const std::string& text) {
    return UIBMLabel::Create({.text = text, .font = "equip_prop", .size = SuitTextSize, .color = SuitTextColor});
}

std::shared_ptr<Node> suitTier(int suitId, int pieces) {
    const auto effect = suitText(i18n::getPropType(suitId * 10000 + pieces));
    effect->setMaxSize({SuitTextWidth, 0});
    return column({suitText(i18n::text("%d 件套:", {pieces})), effect}, 2, Align::Left);
}

std::shared_ptr<Sprite> qualityRing(int quality) {
    const std::string frames = fmt::format("equip_circle_eff{}_%d.png", quality);
    const auto ring = Sprite::create(fmt::format("#equip_circle_eff{}_1.png", quality));
    ring->setScale(1.2f);
    ring->runAction(
        Actions::forever(Actions::animate(Animation::numbered(frames, 1, 11, DialogParts::EffectFrameTime))));
    return ring;
}
} // namespace

EquipQualitySuccess::EquipQualitySuccess(const EquipData& data) {
    const bool hasSuit = data.SuitId() >= 0;
    InitRoot();
    AddBg(data.SuitId());
    AddAgreeButton("Confirm");
    _agreeButton->setY(_agreeButton->position().y - ConfirmDrop);
    DialogParts::AddBurst(*_root);
    _AddItem(data, hasSuit ? -SuccessX : 0);
    if (hasSuit) _AddSuit(data, SuccessX);
    playEffect("music_cn/effect_reward_dialog.wav");
}

void EquipQualitySuccess::AddBg(int suitId) {
    Dialog::AddBg("RarityIncreased", suitId < 0 ? PlainDialogSize : SuitDialogSize);
    EquipPanel::RaiseField(*_bg3, *_bg4, ConfirmDrop);
}

void EquipQualitySuccess::_AddItem(const EquipData& data, float x) {
    const auto head = EquipPanel::CreateNamedHead(data);
    if (data.Quality() >= EquipDefined::QualityTypes::Orange)
        head->addChild(qualityRing(data.Quality()), head->children().front()->boundingBox().center());
    AddToRoot(fit(column({head, EquipDefined::CreateAllPropsArray(data)}, 8), SuccessRoom),
              {.at = Vec2{x, SuccessTop}, .anchor = Anchor::Top});
}

void EquipQualitySuccess::_AddSuit(const EquipData& data, float x) {
    const int suitId = data.SuitId();
    Nodes lines{EquipDefined::CreatePropTitle(ReadyText(i18n::getPropType(EquipDefined::PropTitles::Suit)))};
    if (suitId > 0) {
        lines.push_back(row({suitText(i18n::text("套装: ") + i18n::getPropType(suitId * 10000)),
                             Sprite::create(fmt::format("#equip_color{}.png", data.Quality()))}));
    }
    Nodes tiers;
    for (const int pieces : SuitTiers) tiers.push_back(suitTier(suitId, pieces));
    lines.push_back(column(tiers, 10, Align::Left));
    const auto text = column(lines, 10);
    const auto band = plate({SuccessRoom.width, text->height() + 24}, Palette::Cream.withAlpha(150));
    AddToRoot(band, {.at = Vec2{x, SuccessTop + 9}, .anchor = Anchor::Top});
    AddToRoot(fit(text, SuccessRoom), {.at = Vec2{x, SuccessTop}, .anchor = Anchor::Top});
}
