#include "app/layer/box/item/OpenBoxItem.h"

#include "app/i18n/i18n.h"
#include "app/layer/box/OpenBoxDefined.h"
#include "app/layer/weapon/view/WeaponLook.h"
#include "app/ui/ItemIcons.h"
#include "engine/Log.h"
#include "engine/Sprite.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/text/BitmapLabel.h"
#include "engine/ui/Arrange.h"
#include "varogame/Plate.h"

namespace {
using OpenBoxDefined::ItemTypes;
using OpenBoxDefined::RewardItem;

constexpr Size CellSize{132, 132}, CellInside{120, 120};
constexpr Color CellYellow{255, 229, 52};
constexpr float CellNameWidth = 165;
constexpr float EnergyCellDrop = 15;

std::shared_ptr<Node> createCount(int count) {
    const auto number = BitmapLabel::create({.text = std::to_string(count), .font = NumberFont});
    number->setScale(0.6f);
    return number;
}

// Gold, gems and double fragments.
std::shared_ptr<Node> createCoinItem(const RewardItem& item) {
    const bool gold = item.type == ItemTypes::Coins, gems = item.type == ItemTypes::Gems;
    const auto cell = Node::create();
    cell->addChild(plate(CellSize, Colors::White));
    cell->addChild(Sprite::create(gold ? "#open_box_bg_1.png" : "#open_box_bg_2.png"));
    const auto icon = Sprite::create(gold ? "#main_gold.png" : gems ? "#main_gem.png" : "#main_doubleler.png");
    cell->addChild(fit(icon, {86, 86}), Vec2{0, 6});
    if (!gold && !gems) cell->addChild(label(ReadyText("x2"), {28, Palette::Gold, 3}), Vec2{40, -40});
    cell->addChild(createCount(item.count), Vec2{0, -96});
    return cell;
}

std::shared_ptr<Node> createPowerPointsItem(const RewardItem& item) {
    const auto cell = Node::create();
    const auto body = cell->addChild(Node::create(), Vec2{0, -EnergyCellDrop});
    body->addChild(Sprite::create("#open_box_bg_3.png"));
    body->addChild(plate({116, 116}, CellYellow), Vec2{0, 8});
    body->addChild(fit(Sprite::create(WeaponPicture(item.id)), {106, 96}), Vec2{0, 8});
    const auto strip = body->addChild(Sprite::create("#open_box_power_bg_1.png"), Vec2{0, -78});
    strip->addChild(row({fit(Sprite::create("#weapon_energy.png"), {34, 34}), createCount(item.count)}, 6),
                    pinTo(*strip, Anchor::Center));
    return cell;
}

std::shared_ptr<Node> createUnlocked(std::shared_ptr<Node> picture, const std::string& name,
                                     Color ground = CellYellow) {
    const auto cell = Node::create();
    cell->addChild(plate(CellSize, Colors::Black));
    cell->addChild(plate(CellInside, ground));
    cell->addChild(std::move(picture));
    cell->addChild(label("已解锁", {20, Colors::White, 2, Colors::Black}, CellSize.width - 8), Vec2{0, -50});
    cell->addChild(label(ReadyText(name), {24, Colors::White}, CellNameWidth), Vec2{0, -88});
    return cell;
}

std::shared_ptr<Node> createBrawlersItem(const RewardItem& item) {
    const auto head = Sprite::create(fmt::format("#head_{}.png", item.id));
    return createUnlocked(fit(head, CellInside), i18n::getRoleInfo(item.id).name, Colors::Black);
}

std::shared_ptr<Node> createWeaponItem(const RewardItem& item) {
    return createUnlocked(fit(Sprite::create(WeaponPicture(item.id)), {112, 92}), i18n::getWeaponInfo(item.id).name);
}

// Flags, parachutes and dances.
std::shared_ptr<Node> createLookItem(const RewardItem& item) {
    const bool flag = item.type == ItemTypes::Flag;
    auto picture = getIconSpriteById(item.id);
    if (flag) {
        static_cast<Skeleton&>(*picture).play("fly", true);
        picture->setScale(0.2f);
        picture->setY(-40);
        const auto holder = Node::create();
        holder->addChild(std::move(picture));
        picture = holder;
    } else {
        scaleToFit(*picture, {104, 96});
    }
    return createUnlocked(std::move(picture), i18n::getItemInfo(item.id).name, Palette::Sky);
}
} // namespace

std::shared_ptr<Node> createOpenBoxItem(const RewardItem& item) {
    switch (item.type) {
        case ItemTypes::Coins:
        case ItemTypes::Gems:
        case ItemTypes::Doubleler:
            return createCoinItem(item);
        case ItemTypes::PowerPoints:
            return createPowerPointsItem(item);
        case ItemTypes::Brawlers:
            return createBrawlersItem(item);
        case ItemTypes::Weapon:
        case ItemTypes::Paint:
            return createWeaponItem(item);
        case ItemTypes::Flag:
        case ItemTypes::Parachute:
        case ItemTypes::Dance:
            return createLookItem(item);
        case ItemTypes::None:
            break;
    }
    logError("[OpenBoxResult] CreateItem(data) fail ! type: {}, id: {}", static_cast<int>(item.type), item.id);
    return nullptr;
}
