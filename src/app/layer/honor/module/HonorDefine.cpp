#include "app/layer/honor/module/HonorDefine.h"

#include <algorithm>

#include "engine/Log.h"

namespace HonorDefine {
namespace {

constexpr Item big(int min, int max, Types type, std::string_view typeDesc, std::string_view texture = {}) {
    return {min, max, type, Size::Big, texture, 0, 0, typeDesc};
}

constexpr Item dance(int id, int role) {
    Item item = big(id, id, Types::Dance, "type_dance", "#skin_action_%d.png");
    item.role = role;
    return item;
}

constexpr Item Items[] = {
    {2, 2, Types::Gold, Size::Normal, "#icon_coins.png", 30302},
    {1, 1, Types::Diamonds, Size::Normal, "#icon_gems.png"},
    {3003, 3005, Types::Diamonds, Size::Normal, "#icon_gems.png"},
    {90001, 90001, Types::Box, Size::Normal, "#main_box.png"},
    {90002, 90002, Types::Box, Size::Normal, "#main_big_box.png"},
    {90005, 90005, Types::Box, Size::Normal, "#main_big_box.png"},
    {90003, 90003, Types::Box, Size::Normal, "#main_super_box.png"},
    {21, 21, Types::Power, Size::Normal, "#weapon_energy.png"},
    {23, 23, Types::Doubles, Size::Normal, "#main_doubleler.png"},
    big(100001, 100018, Types::Role, "type_role"),
    big(9002, 9006, Types::PublicDance, "type_pb_dance", "#skin_action_%d.png"),
    dance(9007, 100001),
    dance(9008, 100002),
    dance(9009, 100003),
    dance(9010, 100004),
    dance(9011, 100005),
    dance(9012, 100006),
    dance(9013, 100007),
    dance(9014, 100008),
    dance(9015, 100009),
    dance(9016, 100010),
    dance(9017, 100011),
    dance(9018, 100013),
    dance(9019, 100012),
    dance(9020, 100014),
    big(6001, 6015, Types::Parachute, "type_parachute", "#skin_parachute_%d.png"),
    big(10102, 10109, Types::Painting, "type_weapon_skin"),
    big(10002, 10019, Types::Weapon, "weapons"),
    big(8001, 8072, Types::Flag, "type_flag"),
};

} // namespace

const Item* GetItemInfo(int id) {
    const auto item =
        std::ranges::find_if(Items, [id](const Item& entry) { return entry.min <= id && id <= entry.max; });
    if (item != std::end(Items)) return item;
    logError("HonorDefine not find item: {}", id);
    return nullptr;
}

} // namespace HonorDefine
