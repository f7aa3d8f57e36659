#include "game/ui/BattleCampsite/BattleCaSkillsInfo.h"

#include <fmt/format.h>

#include "app/i18n/i18n.h"
#include "engine/Json.h"
#include "engine/Sprite.h"
#include "engine/ui/Arrange.h"
#include "game/tables/DataRow.h"
#include "varogame/Plate.h"

namespace {
constexpr float HeadingY = 54;
constexpr float TextX = 100; // from the icon's left edge
constexpr float TextEnd = BattleCaSkillsInfo::PanelSize.width / 2 - 12;
// One skill has the panel to itself, and two stand side by side; there is no room for more.
constexpr Vec2 Alone{-120, 30};
constexpr std::array<Vec2, 2> Pair{{{-280, 30}, {5, 30}}};

std::shared_ptr<Node> createSkill(int skillId, float textWidth) {
    const ItemTextInfo texts = i18n::battleSkillInfo(skillId);
    const auto node = Node::create();
    node->addChild(Sprite::create(fmt::format("#battleCa_skill_{}.png", skillId)), {.anchor = Anchor::TopLeft});
    node->addChild(label(ReadyText(texts.name), {24}, textWidth), {.at = Vec2{TextX, 0}, .anchor = Anchor::TopLeft});
    node->addChild(paragraph(ReadyText(texts.description), {18, {229, 213, 200}, 1}, {textWidth, 52}),
                   {.at = Vec2{TextX, -33}, .anchor = Anchor::TopLeft});
    return node;
}
} // namespace

std::map<int, std::vector<int>> BattleCaSkillsInfo::readTable() {
    std::map<int, std::vector<int>> skillIds;
    DataRow::ReadAll("pvpHeroSkillId", "heroId", [&](DataRow& row) {
        const int heroId = row.Int("heroId");
        std::vector<int> ids;
        for (const Json& id : row.Raw("skillId").items()) ids.push_back(id.asInt());
        if (row.Valid()) skillIds.emplace(heroId, std::move(ids));
    });
    return skillIds;
}

BattleCaSkillsInfo::BattleCaSkillsInfo() : _skillIds(readTable()) {
    addChild(plate(PanelSize, {74, 44, 52}), {.anchor = Anchor::Center});
    const auto line = [] { return Sprite::create("#battleCa_line.png"); };
    const auto mirrored = line();
    mirrored->setFlippedX(true);
    addChild(row({mirrored, label("ability", {24}), label("battleonly", {18, {254, 196, 39}}, 170), line()}, 14),
             {.at = Vec2{0, HeadingY}, .anchor = Anchor::Center});
}

void BattleCaSkillsInfo::setData(int heroId) {
    if (_skills) _skills->removeFromParent();
    _skills = addChild(Node::create());
    const std::vector<int>& ids = _skillIds[heroId];
    if (ids.empty()) {
        _skills->addChild(Sprite::create("#battleCa_kaifazhong.png"), Vec2{0, -15});
    } else if (ids.size() == 1) {
        _skills->addChild(createSkill(ids[0], TextEnd - Alone.x - TextX), Alone);
    } else {
        for (size_t i = 0; i < Pair.size(); ++i) _skills->addChild(createSkill(ids[i], 159), Pair[i]);
    }
}
