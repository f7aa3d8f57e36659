#include "game/ui/main/module/BarrageFeed.h"

#include <algorithm>

#include "app/messages_cn/barrage/BarrageMessages.h"

namespace {
constexpr std::string_view Awards[] = {"get_new_role",        "get_new_weapon",  "get_rare_reward", "rodeo_get_reward",
                                       "rodeo_change_reward", "sweep_get_equip", "steel_equip"};
} // namespace

void BarrageFeed::Push(const GC_SEND_BARRAGE& comment) {
    const bool isTyped = comment.barrageType == "common";
    if (isTyped) _chat.emit(comment);
    if (std::ranges::count(Awards, comment.barrageType)) return _awards.emit(comment);
    if (isTyped || _isOn) _comments.emit(comment);
}

void BarrageFeed::_Switch(bool isOn) {
    _isOn = isOn;
    _switch.emit(isOn);
}
