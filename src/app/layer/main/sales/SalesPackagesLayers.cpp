#include "app/layer/main/sales/SalesPackagesLayers.h"

#include "app/i18n/i18n.h"
#include "app/ui/ItemIcons.h"
#include "engine/Actions.h"
#include "engine/Animation.h"
#include "engine/Sprite.h"
#include "engine/skeleton/Skeleton.h"
#include "varogame/Look.h"

namespace {
constexpr int Gold = 2;

std::shared_ptr<Skeleton> wavingFlag(int flagId) {
    const auto flag = Skeleton::createUnshared(fmt::format("spine/mainFlag/{}", flagId));
    flag->play("fly", true);
    return flag;
}

template <class Layer>
void popupLayer(const std::shared_ptr<SalesPackages>& package) {
    SalesPackagesBaseLayer::popup(std::make_shared<Layer>(package));
}
} // namespace

void openSalesPackage(const std::shared_ptr<SalesPackages>& package) {
    constexpr void (*Screens[])(const std::shared_ptr<SalesPackages>&) = {
        popupLayer<SalesPackagesLayerA>, popupLayer<SalesPackagesLayerB>, popupLayer<SalesPackagesLayerC>,
        popupLayer<SalesPackagesLayerD>, popupLayer<SalesPackagesLayerE>};
    const int id = package->getId();
    if (id >= 1 && id <= static_cast<int>(std::size(Screens))) Screens[id - 1](package);
}

// --- A flag, a gun and gold.

SalesPackagesLayerA::SalesPackagesLayerA(std::shared_ptr<SalesPackages> package)
    : SalesPackagesBaseLayer(std::move(package), {1, "count_down", "purchase_now"}) {
    constexpr int Flag = 8006, Gun = 10019;
    const auto flag = Node::create();
    flag->addChild(wavingFlag(Flag), {.at = Vec2{0, -100}, .scale = 0.72f});
    addPrize(Flag, -270, flag, 0.8f);
    addPrize(Gun, 0, getIconSpriteById(Gun, 1.3f), 1.15f);
    addPrize(Gold, 270, getIconSpriteById(Gold, 1.2f), 0.8f);
}

void SalesPackagesLayerA::addPrize(int itemId, float x, std::shared_ptr<Node> picture, float lightScale) {
    using namespace Actions;
    const SalesPackages::Item* item = package().getItemById(itemId);
    if (!item || !item->info) return;
    place(Sprite::create("#scale_packages_light.png"), {x, 15}, lightScale)
        ->runAction(forever(sequence({rotateBy(0.7f, 180), rotateBy(0.7f, 180)})));
    place(picture, {x, 15}, picture->scale());
    place(Sprite::create("#scale_packages_name.png"), {x, -145});
    place(label(ReadyText(SalesPackagesDefine::nameOf(*item->info, item->count)), Style::Body, 220), {x, -145});
}

// --- A hero, fragments, a flag and gold.

SalesPackagesLayerB::SalesPackagesLayerB(std::shared_ptr<SalesPackages> package)
    : SalesPackagesBaseLayer(std::move(package), {2, "count_down", "buy"}) {
    constexpr int Hero = 100002, Gun = 10018, Flag = 8002;
    place(wavingFlag(Flag), {-270, -112}, 0.72f);
    placeHero(Hero, {0, -112}, Gun);
    placeTips("TIPS：120杯开启限时冲刺礼包，欢乐补给！");
}

// --- Two rows of three things.

SalesPackagesLayerC::SalesPackagesLayerC(std::shared_ptr<SalesPackages> package)
    : SalesPackagesBaseLayer(std::move(package), {3, "count_down", "buy"}) {
    constexpr float Column = 270, Top = 12, Bottom = -120;
    const auto name = [&](const std::string& text, Vec2 at) {
        place(label(ReadyText(text), Style::Note.in(Colors::White), 250), at);
    };
    addHalo({-Column, 112}, 0.1f);
    addHalo({0, 112}, 0.08f);
    name(i18n::getRoleInfo(100008).name, {-Column, Top});
    name(i18n::getWeaponInfo(10018).name, {0, Top});
    name(i18n::getItemInfo(6006).name, {Column, Top});
    name(i18n::getWeaponInfo(10102).name, {-Column, Bottom + 16});
    const std::string kind = fmt::format("({})", i18n::text("type_weapon_skin"));
    place(label(ReadyText(kind), {16, Colors::White, 1}, 200), {-Column, Bottom - 4});
    name(i18n::getItemInfo(9005).name, {0, Bottom});
    if (const SalesPackages::Item* gold = this->package().getItemById(Gold); gold && gold->info)
        name(SalesPackagesDefine::nameOf(*gold->info, gold->count), {Column, Bottom});
    placeTips("TIPS：170杯限时超值礼包，不容错过");
}

void SalesPackagesLayerC::addHalo(Vec2 at, float frameTime) {
    const auto halo = place(Sprite::create("#scale_packages_eff3_1.png"), at, 0.9f);
    halo->runAction(
        Actions::forever(Actions::animate(Animation::numbered("scale_packages_eff3_%d.png", 1, 10, frameTime))));
}

// --- Fragments and gold; a hero, a gun and gold.

SalesPackagesLayerD::SalesPackagesLayerD(std::shared_ptr<SalesPackages> package)
    : SalesPackagesBaseLayer(std::move(package), {5, "", nullptr}) {}

SalesPackagesLayerE::SalesPackagesLayerE(std::shared_ptr<SalesPackages> package)
    : SalesPackagesBaseLayer(std::move(package), {4, "", nullptr}) {
    placeHero(100009, {-160, -122});
}
