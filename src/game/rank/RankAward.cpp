#include "game/rank/RankAward.h"

#include "engine/Sprite.h"
#include "game/ClientConfig.h"
#include "game/Enums.h"
#include "game/ui/PropsIconCache.h"
#include "varogame/Look.h"

namespace {
constexpr float Pitch = 80;
constexpr float IconSide = 42;
constexpr TextStyle AmountStyle{19, Colors::White};

std::shared_ptr<Sprite> iconOf(const RankPrize& prize) {
    switch (prize.type) {
        case ItemType::GEM:
            return Sprite::create("#main_gem.png");
        case ItemType::ORE:
            return Sprite::create("#main_stone.png");
        case ItemType::SKIN_PIECE:
            return Sprite::create(fmt::format("#skin_chip_10000{}.png", prize.id));
        case ItemType::WEAPONS_PIECE:
            return Sprite::create(fmt::format("#weapons_piece_{}.png", prize.id));
        case ItemType::PVP_PROP:
            return PropsIconCache::GetItem(prize.id);
        default:
            return Sprite::create("#main_gold.png");
    }
}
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
    item->addChild(fit(iconOf(prize), {IconSide, IconSide}), {.name = "_award_box"});
    item->addChild(label(ReadyText("×"), AmountStyle), {.at = Vec2{SignX, LineY}, .anchor = Anchor::Left});
    item->addChild(label(prize.amount, AmountStyle, Pitch - IconSide / 2 - AmountX),
                   {.at = Vec2{AmountX, LineY}, .anchor = Anchor::Left, .name = "_MyawardNumber"});
}
