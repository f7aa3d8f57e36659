#include "game/ui/shop/ShopTipDialog.h"

#include "app/utility/GameInfo.h"
#include "engine/NineSlice.h"
#include "game/ui/shop/ShopUtility.h"
#include "varogame/Look.h"

namespace {
constexpr const char* GemsAreShort = "钻石数量不足,是否前去购买钻石？";
constexpr const char* GoldIsShort = "金币数量不足,是否前去购买金币？";
} // namespace

ShopTipDialog::Data ShopTipDialog::GemsShort(LocalText content) {
    return {GameInfo::getEnableIAP() ? std::move(content) : "GemsFromTasks",
            [](BaseDialog&) { G_ShopUtility::GoForGems(); }};
}

std::shared_ptr<ShopTipDialog> ShopTipDialog::createKind(LocalText content, SureAction action, Func func) {
    auto dialog = std::make_shared<ShopTipDialog>(
        Data{std::move(content), [action](BaseDialog& self) { (static_cast<ShopTipDialog&>(self).*action)(); }});
    dialog->RegisterSure(std::move(func));
    return dialog;
}

std::shared_ptr<ShopTipDialog> ShopTipDialog::CreateOpenGems(Func func) {
    return createKind(GemsShort().content, &ShopTipDialog::_OnClickOpenGemsShop, std::move(func));
}
std::shared_ptr<ShopTipDialog> ShopTipDialog::CreateOpenCoins(Func func) {
    return createKind(GoldIsShort, &ShopTipDialog::_OnClickOpenCoinsShop, std::move(func));
}
std::shared_ptr<ShopTipDialog> ShopTipDialog::CreateGoGems(Func func) {
    return createKind(GemsShort().content, &ShopTipDialog::_OnClickGoGemsShop, std::move(func));
}
std::shared_ptr<ShopTipDialog> ShopTipDialog::CreateGoCoins(Func func) {
    return createKind(GoldIsShort, &ShopTipDialog::_OnClickGoCoinsShop, std::move(func));
}

ShopTipDialog::ShopTipDialog(Data data) : BaseDialog({.sureCallback = std::move(data.sureCallback)}) {
    setBg({570, 340});
    setTitle("Tips");
    initUI(data.content.empty() ? GemsAreShort : data.content);
    setCancelBtn();
    setSureBtn();
}

void ShopTipDialog::initUI(const LocalText& content) {
    _bg->addChild(Sprite::create("#ui_shop_ji.png"), {.at = Vec2{_cx - 50, _cy + 20}, .anchor = Anchor::Right});
    _bg->addChild(paragraph(content, {24, Colors::Black, 0}, {270, 130}),
                  {.at = Vec2{_cx - 25, _cy + 20}, .anchor = Anchor::Left, .name = "content"});
}

void ShopTipDialog::_OnClickOpenGemsShop() { G_ShopUtility::GoForGems(); }
void ShopTipDialog::_OnClickOpenCoinsShop() { G_ShopUtility::GoToCoinsTag(); }

void ShopTipDialog::_OnClickGoGemsShop() {
    if (_onSure) _onSure();
    G_ShopUtility::GoForGems();
}
void ShopTipDialog::_OnClickGoCoinsShop() {
    if (_onSure) _onSure();
    G_ShopUtility::GoToCoinsTag();
}
