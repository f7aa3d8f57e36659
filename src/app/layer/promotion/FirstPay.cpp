#include "app/layer/promotion/FirstPay.h"

#include "app/layer/promotion/PromotionDataManager.h"
#include "game/ui/shop/ShopUtility.h"
#include "varogame/UIButton.h"

void FirstPay::openShop() { G_ShopUtility::GoToGemsTag(); }

void FirstPay::claim(int promotionId, UIButton& button) {
    PromotionDataManager::claim(CG_GET_PROMOTION_REWARD{.promotionId = promotionId}, &button);
}
