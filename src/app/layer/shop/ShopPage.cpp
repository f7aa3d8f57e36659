#include "app/layer/shop/ShopPage.h"

#include "app/layer/shop/ShopScrollView.h"
#include "app/layer/shop/data/ShopDataManager.h"
#include "app/manager/DataTables.h"

namespace {
constexpr Size ColumnSize{750, 650};
} // namespace

ShopPage::ShopPage() { _sections = addChild(std::make_shared<ShopScrollView>(ColumnSize)); }

void ShopPage::fillSections() {
    ShopDataManager::getInstance().initData(ShopDataManager::formatData(DataManager::getShopDataTable()));
    _sections->clear();
}

void ShopPage::scrollTo(int title) { _sections->scrollToTagPos(title); }
void ShopPage::scrollToGem() { scrollTo(ShopDefinition::Titles::Gems); }
