#include "game/shooting/ShootingTestBuyDialog.h"

#include "app/i18n/i18n.h"
#include "app/manager/DialogManager.h"
#include "app/utility/UserInfo.h"
#include "engine/ui/Arrange.h"
#include "game/shooting/ShootingDefined.h"
#include "game/shooting/ShootingTestModule.h"
#include "game/ui/shop/ShopTipDialog.h"
#include "varogame/BackKey.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Look.h"
#include "varogame/RichLabel.h"

ShootingTestBuyDialog::ShootingTestBuyDialog(ShootingTestModule& module) : SheetDialog("立即复活"), _module(module) {
    constexpr float TextRoom = 640;
    AddOwnedGems();
    panel().addChild(label("马上就要成功了，再来一次试试?", Style::Heading, TextRoom), Vec2{0, 52});
    const auto bar = panel().addChild(ShootingDefined::createCountBar(), Vec2{0, -18});
    const std::string lives =
        fmt::format("<div fontcolor=#a5e04a>{}/{}</div>", _module.BuyMax() - _module.BuyTimes(), _module.BuyMax());
    const auto left = bar->addChild(RichLabel::create({.text = i18n::text("ReviveTimesLeft", {lives}),
                                                       .fontSize = Style::Body.size,
                                                       .fontColor = Palette::Sky,
                                                       .outline = {Palette::Ink, 2}}),
                                    bar->size().center());
    scaleToFit(*left, {200, bar->height()});
    const auto end = ButtonFactory::createNormalBlueLabelButton({266, 86}, "结束战斗", [this] { _OnClickCancel(); });
    const auto buy = ButtonFactory::createBuyButton("立即复活", _module.BuyLifePrice(), [this] { _OnClickBuy(); });
    end->setName("endDuel");
    buy->setName("buyLife");
    AddButtons(end, buy);
    onBackKey(*this, [this] { _OnClickCancel(); });
}

void ShootingTestBuyDialog::_OnClickBuy() {
    if (UserInfo::getUserGem() < _module.BuyLifePrice())
        return DialogManager::showDialog(ShopTipDialog::CreateOpenGems());
    _module.SendBuyTimes();
    removeFromParent();
}

void ShootingTestBuyDialog::_OnClickCancel() {
    _module.SendResult(_module.Level() - 1);
    removeFromParent();
}
