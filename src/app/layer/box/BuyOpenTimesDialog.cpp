#include "app/layer/box/BuyOpenTimesDialog.h"

#include "app/manager/DialogManager.h"
#include "app/utility/UserInfo.h"
#include "engine/Sprite.h"
#include "engine/ui/Arrange.h"
#include "game/ui/main/module/MMainFragmentBox.h"
#include "game/ui/shop/ShopTipDialog.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Look.h"

BuyOpenTimesDialog::BuyOpenTimesDialog(MMainFragmentBox& box) : _box(box) {
    constexpr float TextWidth = 310;
    InitRoot();
    AddCompactBg("确认购买", {620, 400});
    AddClose();
    const auto cost = row({label("本次开启消耗", Style::Body), label(box.Price(), Style::Heading.in(Palette::Gold)),
                           fit(Sprite::create("#main_gem.png"), {36, 36})},
                          8);
    scaleToFit(*cost, {TextWidth, 60});
    const LocalText worth(box.Type() == 1 ? "（当前宝箱价值65钻石）" : "（当前宝箱价值40钻石）");
    const auto texts = column({cost, label(worth, Style::Note.in(Colors::White), TextWidth),
                               label("每日3次免费次数已用完", Style::Note.in(Colors::White), TextWidth)},
                              12);
    AddToRoot(row({fit(Sprite::create("#ui_shop_ji.png"), {160, 180}), texts}, 20), {.at = Vec2{0, 36}});
    AddToRoot(
        ButtonFactory::createGreenBuyButton(ButtonSize(200), box.Price(), "#main_gem.png", [this] { _OnClickBuy(); }),
        {.at = Vec2{0, -120}, .name = "buy"});
    // Closes when a new day brings free openings.
    keep(box.update.connect([this] {
        if (_box.Price() == 0) OnClose();
    }));
}

void BuyOpenTimesDialog::_OnClickBuy() {
    const int64_t left = UserInfo::getUserGem() - _box.Price();
    if (left < 0)
        return DialogManager::showDialog(ShopTipDialog::CreateGoGems([self = Weak(this)] {
            if (self) self->OnClose();
        }));
    if (_buy && _buy()) UserInfo::setUserGem(left); // the reply brings the server's balance
    OnClose();
}
