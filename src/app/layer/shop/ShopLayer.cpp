#include "app/layer/shop/ShopLayer.h"

#include "app/manager/DataManager.h"
#include "game/ui/PageFrame.h"
#include "game/ui/main/ViewManager.h"
#include "varogame/LocalText.h"

ShopLayer::ShopLayer() {
    addChild(PageFrame::create("shop", [] { G_ViewManager::Pop(); }), -1);
    fillSections();
    if (std::exchange(DataManager::showShopTag(), false)) scrollToGem();
}
