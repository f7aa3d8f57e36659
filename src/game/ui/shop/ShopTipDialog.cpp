#include "game/ui/shop/ShopTipDialog.h"

#include "app/layer/SceneOrder.h"
#include "app/layer/Toast.h"
#include "engine/NineSlice.h"
#include "varogame/Look.h"

namespace {
constexpr const char* GemsAreShort = "钻石数量不足,是否前去购买钻石？";
constexpr const char* GoldIsShort = "金币数量不足,是否前去购买金币？";

// There is no shop to lead to.
void tellThatShopIsClosed(BaseDialog&) { Toast::show("ShopNotOpen"); }

// Above the pages, as if the dialog manager had opened it.
std::shared_ptr<ShopTipDialog> createForScene(const char* content) {
    auto dialog = std::make_shared<ShopTipDialog>(ShopTipDialog::Data{content, tellThatShopIsClosed});
    dialog->setZ(SceneOrder::Dialog);
    return dialog;
}
} // namespace

std::shared_ptr<ShopTipDialog> ShopTipDialog::CreateOpenGems() { return createForScene(GemsAreShort); }
std::shared_ptr<ShopTipDialog> ShopTipDialog::CreateOpenCoins() { return createForScene(GoldIsShort); }

ShopTipDialog::ShopTipDialog(Data data) : BaseDialog({.sureCallback = std::move(data.sureCallback)}) {
    setBg({570, 340});
    setTitle("Tips");
    _bg->addChild(Sprite::create("#ui_shop_ji.png"), {.at = Vec2{_cx - 50, _cy + 20}, .anchor = Anchor::Right});
    const LocalText content(data.content.empty() ? GemsAreShort : data.content);
    _bg->addChild(paragraph(content, {24, Colors::Black, 0}, {270, 130}),
                  {.at = Vec2{_cx - 25, _cy + 20}, .anchor = Anchor::Left, .name = "content"});
    setCancelBtn();
    setSureBtn();
}
