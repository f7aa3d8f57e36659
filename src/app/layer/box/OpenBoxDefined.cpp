#include "app/layer/box/OpenBoxDefined.h"

#include "app/utility/UserInfo.h"
#include "engine/Actions.h"
#include "engine/ColorRect.h"
#include "engine/Director.h"
#include "engine/Log.h"
#include "engine/Sprite.h"
#include "game/Enums.h"
#include "game/ui/shop/ShopDefined.h"

namespace OpenBoxDefined {
namespace {

constexpr float Reach = 1200;
constexpr float DriftSpeed = 20;

std::shared_ptr<Node> createPattern(std::string_view icon) {
    constexpr int Rows = 5, Columns = 7;
    constexpr float Pitch = 300, RowPitch = 200, Fall = 0.184f, Lean = 0.9f;
    const auto pattern = Node::create();
    for (int row = -Rows / 2; row <= Rows / 2; ++row) {
        const float shift = Lean * RowPitch * static_cast<float>(row);
        const float start = shift - std::remainder(shift, Pitch); // whole icons that keep the row in the middle
        for (int column = -Columns / 2; column <= Columns / 2; ++column) {
            const float along = start + Pitch * static_cast<float>(column);
            pattern
                ->addChild(Sprite::create(icon),
                           Vec2{along - shift, -RowPitch * static_cast<float>(row) - Fall * along})
                ->setOpacity(30);
        }
    }
    return pattern;
}

std::shared_ptr<Node> createGround(Color color) {
    const auto background = Node::create();
    const Size screen = Director::size();
    background->addChild(ColorRect::create(color, screen),
                         {.at = Vec2{-screen.width / 2, -screen.height / 2}, .name = "bg"});
    return background;
}

// Turns the node forever; `time` is for half a turn.
Action halfTurns(float time) { return Actions::forever(Actions::rotateBy(time, 180)); }

ItemTypes cardOf(int serverType) {
    switch (serverType) {
        case ItemType::GEM:
            return ItemTypes::Gems;
        case ItemType::GOLD:
            return ItemTypes::Coins;
        case ItemType::SKIN:
            return ItemTypes::Brawlers;
        case ItemType::WEAPON:
            return ItemTypes::Weapon;
        case ItemType::FLAG:
            return ItemTypes::Flag;
        case ItemType::SKYDIVING:
            return ItemTypes::Parachute;
        case ItemType::DANCE:
            return ItemTypes::Dance;
        case ItemType::WEAPON_SKIN:
            return ItemTypes::Paint;
        case ItemType::WEAPON_POWER:
            return ItemTypes::PowerPoints;
        case ItemType::DOUBLE_BOX_PIECE:
            return ItemTypes::Doubleler;
    }
    return ItemTypes::None;
}

bool isBonus(const RewardItem& item) { return item.type == ItemTypes::Gems || item.type == ItemTypes::Doubleler; }

bool isSingle(const RewardItem& item) { return item.type == ItemTypes::Weapon || item.type == ItemTypes::Brawlers; }

void addItem(std::vector<RewardItem>& items, const RewardItem& item) {
    const auto same = std::ranges::find_if(items, [&item](const RewardItem& other) {
        return !isSingle(item) && other.type == item.type && other.id == item.id;
    });
    if (same == items.end()) {
        items.push_back(item);
    } else {
        same->count += item.count;
    }
}

} // namespace

ItemTypes ConverItemType(int serverType) {
    const ItemTypes type = cardOf(serverType);
    if (type == ItemTypes::None) logError("[OpenBoxDefined] ConverItemType(type) fail type: {}", serverType);
    return type;
}

bool HasCard(int serverType) { return cardOf(serverType) != ItemTypes::None; }

bool haveCards(const std::vector<record::Reward>& rewards) {
    return std::ranges::all_of(rewards, &HasCard, &record::Reward::itemType);
}

ItemsData CreateItemsData(const RewardMessage& source) {
    ItemsData data{.currentGold = source.currentGold, .currentGems = source.currentGems};
    for (const record::Reward& reward : source.rewards)
        addItem(data.all, {ConverItemType(reward.itemType), reward.id, reward.count});
    std::ranges::stable_sort(data.all, {}, &RewardItem::type);
    std::ranges::copy_if(data.all, std::back_inserter(data.normal), std::not_fn(isBonus));
    std::copy_if(data.all.rbegin(), data.all.rend(), std::back_inserter(data.bonus), isBonus);
    return data;
}

DanceOwner GetBrawlerInfoByDanceId(int danceId) {
    return {danceId, ShopDefined::BrawlerDance(danceId).value_or(UserInfo::getEquipSkin())};
}

std::shared_ptr<Node> CreateBg(std::string_view icon, Color bgColor) {
    const auto background = createGround(bgColor);
    for (const float start : {0.f, -Reach}) {
        Node& pattern = *background->addChild(createPattern(icon), Vec2{0, start});
        pattern.scheduleUpdate([&pattern](float dt) {
            const float y = pattern.position().y + DriftSpeed * dt;
            pattern.setY(y < Reach ? y : y - 2 * Reach);
        });
    }
    return background;
}

std::shared_ptr<Node> CreateEmitBg(Color bgColor, std::string_view effect) {
    const auto background = createGround(bgColor);
    const auto rays = background->addChild(Node::create(), {.scale = 2, .name = "effect"});
    for (const bool right : {false, true}) {
        for (const bool low : {false, true}) {
            const auto quarter =
                rays->addChild(Sprite::create(effect), {.anchor = Vec2{right ? 0.f : 1.f, low ? 1.f : 0.f}});
            quarter->setFlippedX(right);
            quarter->setFlippedY(low);
            quarter->setOpacity(34);
        }
    }
    rays->runAction(halfTurns(5));
    return background;
}

std::shared_ptr<Node> CreateLightEffect(const std::vector<Star>& stars) {
    using namespace Actions;
    const auto sky = Node::create();
    for (float start = 0; const Star& star : stars) {
        const auto light = sky->addChild(Sprite::create("#main_star.png"), {.at = star.pos, .scale = 0});
        const Action twinkle =
            forever(sequence({delay(0.2f), scaleTo(0.35f, star.scale), scaleTo(0.35f, 0), delay(0.2f)}));
        light->after(start += 0.3f, [self = light.get(), twinkle] {
            self->runAction(twinkle);
            self->runAction(halfTurns(0.6f));
        });
    }
    return sky;
}

} // namespace OpenBoxDefined
