#include "app/layer/promotion/PromotionRow.h"

#include "app/i18n/i18n.h"
#include "app/ui/ItemIcons.h"
#include "engine/ColorRect.h"
#include "engine/Director.h"
#include "engine/Json.h"
#include "engine/Log.h"
#include "engine/NineSlice.h"
#include "engine/Scene.h"
#include "engine/ui/Arrange.h"
#include "game/Enums.h"
#include "game/ui/PropsIconCache.h"
#include "varogame/Look.h"
#include "varogame/TouchNode.h"

namespace {
constexpr PromotionItem Candy{.id = 70002};
constexpr float IconSide = 80;
constexpr float IconPitch = 90;
constexpr float IconsLeft = 80;
constexpr float IconsY = 62;
constexpr float ExchangeWidth = 160;
constexpr Size ButtonExtent{215, 65};
constexpr Size InfoPanel{338, 200};
constexpr int InfoZ = 9999;

bool isShards(const PromotionItem& item) { return item.itemType == ItemType::WEAPONS_PIECE; }

std::shared_ptr<Node> createItemIcon(const PromotionItem& item, float side = IconSide) {
    const auto ground = NineSlice::create("#ui_promotion_reward_bg.png", {side, side});
    const std::shared_ptr<Node> icon =
        isShards(item) ? PropsIconCache::GetWeaponsPiece(item.id) : getIconSpriteById(item.id, 0.4f);
    if (icon->width() > 0) scaleToFit(*icon, {side - 14, side - 14});
    ground->addChild(icon, {.at = Vec2{side / 2, side / 2}, .anchor = Anchor::Center});
    return ground;
}

ItemTextInfo textOf(const PromotionItem& item) {
    if (isShards(item)) return {i18n::text("item_type_37"), i18n::text("ShopShardsUse", {i18n::GunInfo(item.id).name})};
    const auto info = i18n::getItemRoleWeaponInfo(item.id);
    if (!info) logError("[Promotion] item {} has no text", item.id);
    return info.value_or(ItemTextInfo{});
}

std::shared_ptr<Node> createItemInfo(const PromotionItem& item) {
    const ItemTextInfo info = textOf(item);
    const auto panel = NineSlice::create("#ui_promotion_info_bg.png", InfoPanel);
    const auto icon = createItemIcon(item);
    const auto name = paragraph(ReadyText(info.name), {20, Palette::Gold}, {200, 70});
    panel->addChild(row({icon, name}, 14), pinTo(*panel, Anchor::TopLeft, {18, 12}));
    panel->addChild(paragraph(ReadyText(info.description), Style::Note, {InfoPanel.width - 36, 76}),
                    pinTo(*panel, Anchor::BottomLeft, {18, 14}));
    panel->addChild(ColorRect::create(Palette::Sky, {InfoPanel.width - 24, 2}),
                    {.at = InfoPanel.center(), .anchor = Anchor::Center});
    return panel;
}

// Tells what an icon is while a finger rests on it: above it and to the right, as far as the screen reaches.
class IconTouch : public TouchNode {
public:
    IconTouch(Size size, const PromotionItem& item) : TouchNode(size) {
        registerTouchHandler([this, item](TouchPhase phase, const Touch&) {
            if (phase == TouchPhase::Moved) return;
            close();
            if (phase == TouchPhase::Began) open(item);
        });
    }

protected:
    void onExit() override { close(); }

private:
    void open(const PromotionItem& item) {
        const Rect box = worldBox();
        const Rect area = Director::safeArea();
        const Vec2 corner{std::min(box.right(), area.right() - InfoPanel.width),
                          std::min(box.top(), area.top() - InfoPanel.height)};
        _panel = Director::runningScene()->addChild(createItemInfo(item),
                                                    {.at = corner, .anchor = Vec2{}, .z = InfoZ, .name = "itemInfo"});
    }
    void close() {
        if (_panel) _panel->removeFromParent();
    }

    Weak<Node> _panel;
};

void explain(Node& icon, const PromotionItem& item) {
    icon.addChild(std::make_shared<IconTouch>(icon.size(), item), {.name = fmt::format("item{}", item.id)});
}

std::shared_ptr<Node> createReward(const PromotionItem& item, bool explains) {
    const auto icon = createItemIcon(item);
    icon->addChild(label(item.count, {18, Colors::White, 2, Colors::Black}, IconSide - 6),
                   {.at = Vec2{IconSide - 3, 0}, .anchor = Anchor::BottomRight});
    if (explains) explain(*icon, item);
    return icon;
}

void addCandy(Node& ground, const LocalText& progress) {
    const auto candy = createItemIcon(Candy, 66);
    explain(*candy, Candy);
    ground.addChild(column({candy, label(progress, {18, Palette::Sky, 2}, 110)}, 2), Vec2{IconsLeft, IconsY});
    ground.addChild(Sprite::create("#ui_promotion_exchange.png"), Vec2{IconsLeft + ExchangeWidth / 2, IconsY});
}
} // namespace

void drawPromotionRow(Node& place, int number, const PromotionRow& row) {
    place.removeAllChildren();
    place.setCascadeOpacity(true);
    const Size extent = PromotionRow::Extent;
    const auto ground = place.addChild(NineSlice::create("#ui_promotion_item_bg.png", extent), extent.center());
    ground->addChild(label(row.title, {24, Colors::Black, 0}, 600), pinTo(*ground, Anchor::TopLeft, {24, 14}));
    if (row.isExchange) addCandy(*ground, row.progress);
    float x = IconsLeft + (row.isExchange ? ExchangeWidth : 0);
    for (const PromotionItem& item : row.rewards) {
        ground->addChild(createReward(item, row.explainsIcons), {.at = Vec2{x, IconsY}, .anchor = Anchor::Center});
        x += IconPitch;
    }
    if (!row.isExchange && !row.progress.empty())
        ground->addChild(label(row.progress, Style::Body.in(Palette::Silver), 200), Vec2{extent.width / 2, IconsY});
    const std::string name = fmt::format("claim{}", number);
    const auto button =
        ground->addChild(UIButton::create(row.button.onTap), {.at = Vec2{extent.width - 135, IconsY}, .name = name});
    button->init9SpriteLabel(row.button.face, ButtonExtent,
                             {.text = row.button.text, .size = 36, .outline = {Palette::Ink, 3}});
    ground->cascadeOpacityThroughout();
}

std::vector<PromotionItem> promotionItems(const std::string& rewardInfo) {
    std::vector<PromotionItem> items;
    const std::optional<Json> list = Json::parse(rewardInfo);
    if (!list) {
        logError("[Promotion] unreadable rewards: {}", rewardInfo);
        return items;
    }
    for (const Json& reward : list->items()) {
        const int id = reward["itemId"].asInt();
        items.push_back({id > 0 ? id : 1, reward["count"].asInt(), reward["itemType"].asInt()});
    }
    return items;
}
