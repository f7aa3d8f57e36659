#include "game/ui/shop/ShopView.h"

#include "app/layer/shop/ShopDefinition.h"
#include "game/ui/PageFrame.h"
#include "game/ui/main/ViewManager.h"
#include "game/ui/shop/ShopModule.h"
#include "varogame/LocalText.h"

namespace {
int titleOf(ShopDefined::PageTypes page) {
    using ShopDefined::PageTypes;
    namespace Titles = ShopDefinition::Titles;
    switch (page) {
        case PageTypes::Box:
            return Titles::Boxes;
        case PageTypes::Gems:
            return Titles::Gems;
        case PageTypes::Coins:
            return Titles::Coins;
        default:
            return Titles::Deals;
    }
}
} // namespace

ShopView::ShopView(ShopDefined::PageTypes page) {
    addChild(PageFrame::create("shop", [] { G_ViewManager::Pop(); }), -1);
    G_ShopModule::Refresh([view = Weak<ShopView>(this), page] {
        if (!view) return;
        view->fillSections();
        view->GoTo(page);
    });
}

void ShopView::GoTo(ShopDefined::PageTypes page) { scrollTo(titleOf(page)); }
