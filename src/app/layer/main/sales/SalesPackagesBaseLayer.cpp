#include "app/layer/main/sales/SalesPackagesBaseLayer.h"

#include "app/dialog/BuyPackagesDialog.h"
#include "app/dialog/BuyRules.h"
#include "app/i18n/i18n.h"
#include "app/layer/weapon/view/WeaponLook.h"
#include "app/manager/DialogManager.h"
#include "app/utility/UserInfo.h"
#include "engine/Clock.h"
#include "engine/Director.h"
#include "engine/Scene.h"
#include "engine/Sprite.h"
#include "engine/skeleton/Skeleton.h"
#include "game/Enums.h"
#include "game/ui/Popup.h"
#include "varogame/BackKey.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Look.h"

namespace {
constexpr float FootRow = -218; // from the background's middle
} // namespace

void SalesPackagesBaseLayer::popup(std::shared_ptr<SalesPackagesBaseLayer> layer) { Popup::Add(std::move(layer)); }

SalesPackagesBaseLayer::SalesPackagesBaseLayer(std::shared_ptr<SalesPackages> package, const Look& look)
    : _data(std::move(package)), _prefix(*look.prefix ? i18n::text(look.prefix) + ": " : "") {
    setSize(Director::size());
    addChild(ButtonFactory::shade(0.6f), Director::center());
    _bg = addChild(
        Sprite::create(fmt::format("bg_{}/bg_scale_packages_{}.png", i18n::getLangageFolder(), look.background)),
        Director::center());
    _timeLabel = place(label(ReadyText(""), Style::Body, 280), {-410, FootRow});
    _timeLabel->setAnchor(Anchor::Left);
    addBuyButton(look.buyText);
    _closeButton = place(ButtonFactory::pictureButton("#ui_exit.png", [this] { onClose(); }), {412, 212});
    _closeButton->setNodeScale(0.7f);
    _closeButton->setName("close");
    onBackKey(*this, [this] { onClose(); });
    _timeUpdate = _data->registerTimeUpdateFunc([this](const SalesPackages::Rest& time) { setTime(time); });
    _data->updateTime(Clock::nowSeconds());
}

void SalesPackagesBaseLayer::addBuyButton(const char* text) {
    const auto buy = [this] { onClickBuy(); };
    const int price = _data->getPrice();
    if (text) {
        _buyButton = place(ButtonFactory::createBuyButton(text, price, buy), {0, FootRow});
        place(Sprite::create("#scale_packages_tag.png"), {196, FootRow});
    } else {
        _buyButton =
            place(ButtonFactory::createGreenBuyButton(ButtonSize(230), price, "#main_gem.png", buy), {0, FootRow});
    }
    _buyButton->setName("buy");
}

void SalesPackagesBaseLayer::placeTips(const LocalText& text) {
    place(Sprite::create("#scale_packages_tips.png"), {0, -152});
    place(label(text, Style::Note, 700), {0, -152});
}

void SalesPackagesBaseLayer::placeHero(int heroId, Vec2 at, int gun) {
    const auto hero = place(Skeleton::createUnshared(fmt::format("spine/mainPlayer/{}", heroId)), at, 0.62f);
    hero->setSkin(std::to_string(heroId));
    if (gun) GiveWeapon(*hero, gun);
    hero->play("await", true);
}

void SalesPackagesBaseLayer::setTime(const SalesPackages::Rest& time) {
    if (time) return _timeLabel->setMyString(ReadyText(_prefix + SalesPackages::converToLong(*time)));
    _data.reset();
    onClose();
}

void SalesPackagesBaseLayer::onClickBuy() {
    if (!_data) return;
    if (_data->isOwned()) return void(DialogManager::openDialog<BuyPackagesDialog>(_data));
    if (UserInfo::getUserGem() >= _data->getPrice()) return _data->buy(_buyButton.get());
    offerShop(ItemType::GEM, [self = Weak<SalesPackagesBaseLayer>(this)] {
        if (self) self->onClose();
    });
}

void SalesPackagesBaseLayer::onClose() {
    _timeUpdate.disconnect();
    removeFromParent();
}
