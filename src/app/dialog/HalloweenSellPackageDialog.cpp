#include "app/dialog/HalloweenSellPackageDialog.h"

#include "app/events/LinkEvents.h"
#include "app/events/ShopEvents.h"
#include "app/layer/Toast.h"
#include "app/manager/DialogManager.h"
#include "app/manager/data/DataManager.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "app/utility/AskServer.h"
#include "app/utility/UserInfo.h"
#include "engine/ColorRect.h"
#include "engine/Director.h"
#include "engine/NineSlice.h"
#include "engine/ui/Arrange.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Look.h"

namespace {
constexpr float Raised = 30;
constexpr Vec2 LeftSide{-203, -287}, RightSide{203, -287};
constexpr Color Brown = Color::hex(0x5f180a), PriceRim = Color::hex(0xa94123);

// Where the picture shows an item.
const std::map<int, Vec2> OwnedSigns{{10017, {-245, -50}}, {100003, {-102, -21}}, {100013, {-102, -21}},
                                     {10103, {130, -40}},  {10110, {286, -67}},   {10113, {234, 85}}};

std::shared_ptr<Node> createGems(int price, const TextStyle& style, float iconSize) {
    return row({label(ReadyText(price), style, 150), fit(Sprite::create("#main_gem.png"), {iconSize, iconSize})}, 6);
}

std::shared_ptr<Node> createBasePrice(int price) {
    const auto node = createGems(price, {22, Colors::White, 2}, 24);
    const Size line{node->width() + 10, 2};
    node->addChild(ColorRect::create(Colors::White, line), {.at = node->size().center(), .anchor = Anchor::Center});
    return node;
}

void askAgain() { SendCG_EVENT_PACKAGE_INFO({}); }

void buy(int packageId, UIButton& button) {
    const auto onReply = [before = UserInfo::getUserGem()](const GC_BUY_EVENT_PACKAGE& reply) {
        // The reply gives no reason.
        if (reply.curGems == before) Toast::show("NotEnoughGems");
        askAgain();
    };
    askServer<GC_BUY_EVENT_PACKAGE>(CG_BUY_EVENT_PACKAGE{packageId}, onReply, {.control = &button});
}
} // namespace

HalloweenSellPackageDialog::HalloweenSellPackageDialog(const Data& packages)
    : EventDialog("#all_saints_day_package_bg.png") {
    _bg->setPosition(Director::center() + Vec2{0, Raised});
    _offers = _bg->addChild(Node::create(), _bgSize.center());
    addCountDown(DataManager::getActivityEndTime(ActivityId) / 1000);
    showPackages(packages);
    pushEventListener<ASK_ANEW>(&askAgain);
    pushEventListener<GC_EVENT_PACKAGE_INFO>([this](const GC_EVENT_PACKAGE_INFO& info) { showPackages(info.items); });
}

void HalloweenSellPackageDialog::showPackages(const Data& packages) {
    _offers->removeAllChildren();
    for (const record::PackageShopItem& package : packages) {
        addBuyBtn(package, &package == &packages.front() ? LeftSide : RightSide);
        for (const int item : package.owned) setOwnedSignBy(item);
    }
}

void HalloweenSellPackageDialog::setOwnedSignBy(int itemId) {
    if (const auto place = OwnedSigns.find(itemId); place != OwnedSigns.end())
        _offers->addChild(Sprite::create("#saints_btn_own.png"), place->second);
}

void HalloweenSellPackageDialog::addBuyBtn(const record::PackageShopItem& package, Vec2 place) {
    if (package.owned.size() == package.packageItems.size()) {
        const auto sign = _offers->addChild(Sprite::create("#saints_btn_disable.png"), place);
        sign->addChild(label("已拥有", {48, Palette::Silver}, 250), sign->size().center() + Vec2{0, 4});
        return;
    }
    const auto button =
        _offers->addChild(ButtonFactory::pictureButton("#saints_btn_normal.png",
                                                       [id = package.id](UIButton& tapped) { buy(id, tapped); }),
                          {.at = place, .name = fmt::format("buy{}", package.id)});
    Node& face = *button->getNormalNode();
    face.addChild(createGems(package.price, {26, Colors::White, 2, PriceRim}, 28), pinTo(face, Anchor::Top, {0, 8}));
    face.addChild(label("立即购买", {26, Brown, 0}, 250), pinTo(face, Anchor::Bottom, {0, 14}));
    _offers->addChild(createBasePrice(package.basePrice), {.at = place + Vec2{0, 60}, .anchor = Anchor::Center});
    _offers->addChild(Sprite::create("#saints_discount.png"), place + Vec2{120, 30});
}

void HalloweenSellPackageDialog::saleEnd() {
    EventManager::dispatchEvent(HALLOWEEN_BTN{.visible = false});
    EventDialog::saleEnd();
}
