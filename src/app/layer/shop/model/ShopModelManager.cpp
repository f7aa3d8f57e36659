#include "app/layer/shop/model/ShopModelManager.h"

#include "app/events/ShopEvents.h"
#include "app/i18n/i18n.h"
#include "app/layer/shop/ShopDefinition.h"
#include "app/layer/shop/data/ShopItemData.h"
#include "app/layer/shop/model/ShopWeaponPower.h"
#include "app/layer/weapon/view/WeaponLook.h"
#include "app/manager/EventManager.h"
#include "app/manager/data/DataManager.h"
#include "app/manager/data/LobbyRecords.h"
#include "engine/Sprite.h"
#include "engine/text/BitmapLabel.h"
#include "engine/ui/Arrange.h"
#include "game/Enums.h"
#include "game/ui/ItemTile.h"
#include "varogame/Look.h"
#include "varogame/RichLabel.h"

namespace ShopModelManager {
namespace {
namespace Types = ShopDefinition::ItemTypes;

constexpr float CaptionWidth = 184;
constexpr Vec2 CaptionAt{0, 105};
constexpr Size PictureRoom{172, 126};
constexpr TextStyle GoodsName{24, Colors::White, 2, Colors::Black};

struct BoxLook {
    int id;
    const char* name;
    const char* picture;
};
constexpr BoxLook BoxLooks[] = {{ShopDefinition::SmallBox, "宝箱", "#main_box.png"},
                                {ShopDefinition::BigBox, "大宝箱", "#main_big_box.png"},
                                {ShopDefinition::SuperBox, "超级宝箱", "#main_super_box.png"}};

std::shared_ptr<Node> createAmount(int count) {
    const std::string text = fmt::format("{}", count);
    return fit(BitmapLabel::create({.text = text, .font = NumberFont}), {CaptionWidth, 30});
}

// A picture under a caption.
std::shared_ptr<Node> createGoods(std::shared_ptr<Node> caption, const std::shared_ptr<Node>& picture) {
    const auto goods = Node::create();
    goods->addChild(fit(picture, PictureRoom), Vec2{0, 18});
    goods->addChild(std::move(caption), CaptionAt);
    return goods;
}

std::shared_ptr<Node> createNamed(const LocalText& name, const std::string& picture) {
    return createGoods(label(name, GoodsName, CaptionWidth), Sprite::create(picture));
}

std::shared_ptr<Node> createWeapon(int id) {
    const auto picture = Sprite::create(WeaponPicture(id));
    picture->setFlippedX(true);
    return createGoods(label(ReadyText(i18n::getWeaponInfo(id).name), GoodsName, CaptionWidth), picture);
}

std::shared_ptr<Node> createCurrency(const ShopItemData& data) {
    constexpr int GiftPicture = 30302;
    const int picture = data.IsFree() ? GiftPicture : data.Info().id;
    return createGoods(createAmount(data.Info().count), Sprite::create(fmt::format("#shop_item_{}.png", picture)));
}

std::shared_ptr<Node> createBox(const ShopItemData& data, bool tellsFree) {
    const auto look = std::ranges::find(BoxLooks, data.Info().id, &BoxLook::id);
    const BoxLook& shown = look == std::end(BoxLooks) ? BoxLooks[0] : *look;
    return createNamed(tellsFree && data.IsFree() ? "免费宝箱" : shown.name, shown.picture);
}

// Tells how many more box fragments will count double.
std::shared_ptr<Node> createDoubleRemainder() {
    const auto count = label(ReadyText(DataManager::getBoxInfo().doublePatchNum), Style::Heading.in(Palette::Gold), 90);
    count->keep(EventManager::addEventListener<UPDATE_SHOP_DOUBLE_PIECE>(
        [count = count.get()] { count->setMyString(DataManager::getBoxInfo().doublePatchNum); }));
    const auto room = Node::create({90, count->height()}); // wide enough for any later count
    room->addChild(count, room->size().center());
    const auto line = row({label("剩余双倍宝箱碎片：", {22, Colors::White}, 330), room}, 6);
    line->setAnchor(Anchor::Right);
    return line;
}

std::shared_ptr<Node> createDoubleNotice(const ShopItemData& data) {
    const auto notice = Node::create();
    notice->addChild(getDoubleBoxPiece(), {.at = Vec2{-220, 30}, .scale = 1.2f});
    const std::string text =
        i18n::text("接下来通过对战获得的<div fontcolor=#9a00cd>%s</div>个宝箱碎片将会翻倍", {data.Info().count});
    notice->addChild(RichLabel::create({.text = text, .fontSize = 28, .maxWidth = 400, .outline = {Palette::Ink, 2}}),
                     Vec2{60, 40});
    if (DataManager::getBoxInfo().doublePatchNum > 0) notice->addChild(createDoubleRemainder(), Vec2{340, 128});
    return notice;
}
} // namespace

std::shared_ptr<Node> getDoubleBoxPiece() {
    const auto piece = Node::create();
    piece->addChild(Sprite::create("#main_doubleler.png"));
    piece->addChild(label(ReadyText("x2"), {38, Palette::Gold, 3, Colors::Black}), Vec2{40, -40});
    return piece;
}

std::shared_ptr<Node> getShopItemNodeBy(const ShopItemData& data) {
    const ShopItemRow& info = data.Info();
    switch (info.itemType) {
        case Types::WeaponPower:
            return std::make_shared<ShopWeaponPower>(info.itemForId, info.count);
        case Types::Gold:
        case Types::Gem:
            return createCurrency(data);
        case Types::DoubleBoxPiece: {
            const auto goods = Node::create();
            goods->addChild(getDoubleBoxPiece(), {.at = Vec2{0, 18}, .scale = 0.9f});
            goods->addChild(createAmount(info.count), CaptionAt);
            return goods;
        }
        case Types::Box:
            return createBox(data, true);
        case Types::Weapon:
        case ItemType::WEAPON_SKIN:
            return createWeapon(info.id);
        case Types::Brawler:
            return createNamed(ReadyText(i18n::getRoleInfo(info.id).name), fmt::format("#head_{}.png", info.id));
        case Types::Dance:
            return createNamed(ReadyText(i18n::getItemInfo(info.id).name), fmt::format("#skin_action_{}.png", info.id));
        case ItemType::FLAG:
        case ItemType::SKYDIVING:
            return createGoods(label(ReadyText(i18n::getFlagName(info.id)), GoodsName, CaptionWidth),
                               itemLook(info.itemType, info.id).icon);
        default: {
            const ItemLook look = itemLook(info.itemType, info.id);
            return look.icon ? createGoods(createAmount(info.count), look.icon) : nullptr;
        }
    }
}

std::shared_ptr<Node> getShopBigItemNodeBy(const ShopItemData& data) {
    switch (data.Info().itemType) {
        case Types::Gold:
            return createCurrency(data);
        case Types::DoubleBoxPiece:
            return createDoubleNotice(data);
        case Types::Box:
            return createBox(data, false);
        default:
            return nullptr;
    }
}

} // namespace ShopModelManager
