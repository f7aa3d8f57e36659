#include "app/layer/honor/HonorPicture.h"

#include "app/i18n/i18n.h"
#include "app/layer/honor/module/HonorItem.h"
#include "app/layer/weapon/view/WeaponLook.h"
#include "app/ui/Skydiving.h"
#include "app/utility/TextTools.h"
#include "app/utility/UserInfo.h"
#include "engine/Log.h"
#include "engine/Sprite.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/text/BitmapLabel.h"
#include "engine/ui/Arrange.h"
#include "varogame/Look.h"

namespace {
using HonorDefine::Types;

constexpr Size NormalRoom{150, 104};
constexpr Size GunRoom{250, 150};
constexpr int FirstHero = 100001;

std::shared_ptr<Node> bitmapText(const std::string& text) {
    const auto label = BitmapLabel::create({.text = text, .font = NumberFont});
    label->setScale(0.5f);
    return label;
}

// A cell may be filled many times while the road scrolls, so the figures are freed with it.
std::shared_ptr<Node> createFigure(const std::string& path, std::string_view skin, std::string_view animation,
                                   float scale) {
    const auto figure = Skeleton::createUnshared(path);
    if (!skin.empty()) figure->setSkin(skin);
    figure->setToSetupPose();
    figure->play(animation, true);
    figure->setScale(scale);
    return figure;
}

std::shared_ptr<Node> createDancer(int hero, int dance) {
    return createFigure(fmt::format("spine/mainPlayer/{}", hero), "normal", fmt::format("dance_{}", dance), 0.6f);
}

std::shared_ptr<Node> createGun(int id) {
    const auto gun = Sprite::create(WeaponPicture(id));
    gun->setFlippedX(true);
    gun->setAnchor(Anchor::Bottom);
    return fit(gun, GunRoom);
}

std::shared_ptr<Node> createJumper(int id) {
    const auto jumper = createSkydiving(id);
    jumper->player->setSkin("green");
    jumper->setScale(0.7f);
    const auto place = Node::create();
    place->addChild(jumper, Vec2{0, 60});
    return place;
}

std::shared_ptr<Node> createIcon(const HonorItem& item) {
    const std::string texture(item.Info()->texture);
    return fit(Sprite::create(replaceAll(texture, "%d", std::to_string(item.Id()))), NormalRoom);
}
} // namespace

std::shared_ptr<Node> createHonorPicture(const HonorItem& item) {
    const int id = item.Id();
    switch (item.Info()->type) {
        case Types::Gold:
        case Types::Diamonds:
        case Types::Box:
        case Types::Power:
        case Types::Doubles:
            return createIcon(item);
        case Types::Role:
            return createFigure(fmt::format("spine/mainPlayer/{}", id), std::to_string(id), "await", 0.6f);
        case Types::Flag:
            return createFigure(fmt::format("spine/mainFlag/{}", id), "", "fly", 0.6f);
        case Types::Weapon:
        case Types::Painting:
            return createGun(id);
        case Types::Parachute:
            return createJumper(id);
        case Types::PublicDance:
            return createDancer(std::max(UserInfo::getEquipSkin(), FirstHero), id);
        case Types::Dance:
            return createDancer(item.Info()->role, id);
        default:
            logError("CreateItem fail! {}", id);
            return nullptr;
    }
}

std::shared_ptr<Node> createHonorCount(const HonorItem& item) {
    const auto number = bitmapText(std::to_string(item.Count()));
    switch (item.Info()->type) {
        case Types::Gold:
            return row({fit(Sprite::create("#main_gold.png"), {40, 40}), number}, 4);
        case Types::Diamonds:
            return row({fit(Sprite::create("#main_gem.png"), {40, 40}), number}, 4);
        case Types::Doubles:
            return row({bitmapText("x2"), number}, 16);
        default:
            return nullptr;
    }
}

std::string honorName(const HonorItem& item) {
    const Types type = item.Info()->type;
    if (type == Types::Role) return i18n::getRoleInfo(item.Id()).name;
    const bool isGun = type == Types::Weapon || type == Types::Painting;
    return (isGun ? i18n::getWeaponInfo(item.Id()) : i18n::getItemInfo(item.Id())).name;
}
