#include "app/layer/promotion/PromotionData.h"

#include "engine/Find.h"

const PromotionTexts* promotionTexts(int eventId) {
    constexpr const char* Trade = "兑换";
    static const std::map<int, PromotionTexts> PromotionData{
        {200,
         {.banner = "#all_saints_day_banner.png",
          .name = "万圣糖果狂欢节",
          .info = "活动时间：10月31日0:00-11月13日24:00\n活动介绍：活动期间，对局中会不定点出现南瓜怪物，"
                  "寻找并击败南瓜怪物会获得糖果奖励，集齐糖果可兑换特殊奖励~",
          .items = {{2001, {"糖果*999", Trade}},
                    {2002, {"糖果*999", Trade}},
                    {2003, {"糖果*600", Trade}},
                    {2004, {"糖果*500", Trade}},
                    {2005, {"糖果*500", Trade}},
                    {2006, {"糖果*400", Trade}},
                    {2007, {"糖果*400", Trade}},
                    {2008, {"糖果*300", Trade}},
                    {2009, {"糖果*300", Trade}}}}},
    };
    return findIn(PromotionData, eventId);
}
