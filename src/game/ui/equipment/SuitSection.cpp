#include "game/ui/equipment/SuitSection.h"

#include "app/i18n/i18n.h"
#include "engine/NineSlice.h"
#include "game/ui/equipment/PropertyRows.h"
#include "game/ui/equipment/data/EquipModule.h"
#include "varogame/Globe.h"
#include "varogame/Look.h"

namespace {
constexpr int SuitPieces = 6;
constexpr float EffectWidth = 206;
constexpr Color UnmetColor{74, 42, 22}, BlockColor{198, 166, 122};

std::shared_ptr<Node> createEffect(int suit, int pieces, bool met) {
    const auto write = [met](const std::string& text) {
        const auto line = met ? EquipDefined::ValueText(text) : EquipDefined::NameText(text);
        if (!met) line->SetColor(UnmetColor);
        return line;
    };
    const auto title = write(fmt::format("{} {}:", pieces, i18n::text("piece")));
    const auto effect = write(i18n::getPropType(suit * 10000 + pieces));
    effect->setMaxSize({EffectWidth, 0});
    const float height = std::max(title->height(), effect->height());
    const auto line = Node::create({EquipDefined::PropsWidth - 44, height});
    line->addChild(title, {.at = Vec2{0, height}, .anchor = Anchor::TopLeft});
    line->addChild(effect, {.at = Vec2{line->width() - EffectWidth, height}, .anchor = Anchor::TopLeft});
    return line;
}
} // namespace

int CountSuit(const EquipData& equip, const EquipData* compareEquip) {
    const auto* module = Globe::get<EquipModule>();
    if (!equip.IsSelf()) return module->OtherWearCount(equip);
    const bool joins = !equip.IsUsed() && compareEquip && compareEquip->SuitId() != equip.SuitId();
    return module->WearCount(equip) + (joins ? 1 : 0);
}

std::shared_ptr<Node> CreateSuitSection(const EquipData& equip, int count) {
    const int suit = equip.SuitId();
    if (suit < 0) return nullptr;
    const std::string name =
        fmt::format("{}-{}", EquipDefined::ConverStage(equip.Stage()), i18n::getPropType(suit * 10000));
    Nodes lines{row({EquipDefined::ValueText(name, 230, 20),
                     EquipDefined::ValueText(fmt::format("({}/{})", count, SuitPieces), 0, 20)},
                    6)};
    for (int pieces = 2; pieces <= SuitPieces; pieces += 2)
        lines.push_back(createEffect(suit, pieces, pieces <= count));
    const auto text = column(lines, 4);
    const auto block = NineSlice::create("#barrage_label_bg.png", {EquipDefined::PropsWidth - 24, text->height() + 14});
    block->setColor(BlockColor);
    const auto section = Node::create({EquipDefined::PropsWidth, block->height() + 48});
    const float middle = section->width() / 2;
    section->addChild(EquipDefined::CreatePropTitle(ReadyText(i18n::getPropType(EquipDefined::PropTitles::Suit))),
                      {.at = Vec2{middle, section->height() - 20}, .anchor = Anchor::Center});
    const Vec2 centre{middle, 10 + block->height() / 2};
    section->addChild(block, centre);
    section->addChild(text, {.at = centre, .anchor = Anchor::Center});
    return section;
}
