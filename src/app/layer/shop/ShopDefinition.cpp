#include "app/layer/shop/ShopDefinition.h"

#include <algorithm>
#include <utility>

namespace ShopDefinition {
namespace {

constexpr Title TitleRows[] = {
    {1, "限时特卖", "#shop_title_color.png"},     {2, "双倍宝箱碎片加成", "#shop_title_blue.png", true},
    {3, "宝箱", "#shop_title_purple.png"},        {4, "钻石礼包", "#shop_title_blue.png"},
    {5, "金币礼包", "#shop_title_yellow.png"},    {6, "特惠活动", "#shop_title_red.png"},
    {7, "新手礼包", "#shop_title_red.png"},       {8, "冲刺礼包", "#shop_title_red.png"},
    {9, "闪耀礼包", "#shop_title_red.png", true}, {10, "进阶礼包", "#shop_title_red.png"},
    {11, "续航礼包", "#shop_title_red.png"},      {12, "时空行者", "#shop_title_red.png", true},
    {13, "吸血蝙蝠", "#shop_title_red.png"},      {14, "护士姐姐", "#shop_title_red.png"},
    {15, "招财喵", "#shop_title_red.png"},        {25, "一拳", "#shop_title_red.png"},
};

constexpr std::pair<int, const char*> Descriptions[] = {
    {ItemTypes::WeaponPower, "内含枪械能量，收集能量，解锁枪械升级"},
    {ItemTypes::Gold, "金币可以用来升级枪械"},
    {ItemTypes::Gem, "钻石可以购买游戏内金币，宝箱，礼包等"},
    {ItemTypes::DoubleBoxPiece, "接下来获取的宝箱碎片翻倍"},
    {SmallBox, "可以开出枪械，皮肤，枪械能量，金币，钻石等"},
    {BigBox, "超级宝箱包含的奖励是普通宝箱的3倍"},
    {SuperBox, "超级宝箱包含的奖励是普通宝箱的10倍"},
};

} // namespace

const Title* titleData(int number) {
    const auto row = std::ranges::find(TitleRows, number, &Title::number);
    return row == std::end(TitleRows) ? nullptr : row;
}

const char* ShopItemInfo(int key) {
    const auto row = std::ranges::find(Descriptions, key, &std::pair<int, const char*>::first);
    return row == std::end(Descriptions) ? "" : row->second;
}

} // namespace ShopDefinition
