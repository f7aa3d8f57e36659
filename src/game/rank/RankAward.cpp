#include "game/rank/RankAward.h"

#include "engine/Sprite.h"
#include "engine/ui/Arrange.h"
#include "game/ClientConfig.h"
#include "game/Enums.h"
#include "game/ui/ItemTile.h"
#include "varogame/Look.h"

namespace {
constexpr float Pitch = 80;
constexpr float IconSide = 42;
constexpr TextStyle AmountStyle{19, Colors::White};
} // namespace

RankAward::RankAward() : _awardNode(addChild(Node::create())) {}

void RankAward::UpdataRankAward(RankAwardData::Prizes awards) {
    _awardNode->removeAllChildren();
    if (!G_ClientConfig::IsCanPay())
        std::erase_if(awards, [](const RankPrize& prize) { return prize.type == ItemType::PVP_PROP; });
    if (awards.empty()) return setVisible(false);
    float x = awards.size() == 2 ? -30.f : 20.f;
    for (const RankPrize& prize : awards) {
        AddAwardItem(prize, x);
        x += Pitch;
    }
}

void RankAward::AddAwardItem(const RankPrize& prize, float x) {
    constexpr float SignX = 6, AmountX = 17, LineY = -11;
    const auto item = _awardNode->addChild(Node::create(), Vec2{x, 0});
    if (const auto icon = itemLook(prize.type, prize.id).icon)
        item->addChild(fit(icon, {IconSide, IconSide}), {.name = "_award_box"});
    item->addChild(label(ReadyText("×"), AmountStyle), {.at = Vec2{SignX, LineY}, .anchor = Anchor::Left});
    item->addChild(label(prize.amount, AmountStyle, Pitch - IconSide / 2 - AmountX),
                   {.at = Vec2{AmountX, LineY}, .anchor = Anchor::Left, .name = "_MyawardNumber"});
}
