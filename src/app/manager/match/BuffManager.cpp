#include "app/manager/match/BuffManager.h"

#include "app/events/ClassicPlayerEvents.h"
#include "app/manager/EventManager.h"
#include "app/manager/GameManager.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "app/model/player/Player.h"
#include "app/model/player/PlayerEffects.h"
#include "app/model/player/PlayerSight.h"
#include "engine/Modules.h"
#include "engine/Scheduler.h"
#include "game/Enums.h"

namespace classic {
namespace {

// The hundreds of an effect id.
enum EffectKind { IconOnly = 1, EffectOnly = 2, Both = 3 };

struct Announcements {
    std::map<std::pair<int64_t, int>, int64_t> lastOrders; // by user and type of buff
    std::map<std::pair<int64_t, int>, Connection> ends;    // by user and buff, for buffs with a time limit
    bool isListening = false;
};

// `first` to `last` in steps, each with an icon of its own.
struct IconRange {
    int first;
    int last;
    int idsPerIcon;
    int icon;
};
constexpr IconRange IconRanges[] = {
    {7500, 7789, 10, 1},     // what guns do; ten levels each
    {7099, 7112, 1, 40},     // the heroes' skills
    {140001, 140020, 1, 40}, // the same skills under their older ids
};

struct TypeIcon {
    int buffType;
    int effectId; // 0: any
    int icon;
};
constexpr TypeIcon TypeIcons[] = {
    {BuffType::speed, 1, 30},   {BuffType::speed, 0, 31},   {BuffType::noAutoAim, 0, 32},   {BuffType::noMove, 0, 33},
    {BuffType::reverse, 0, 34}, {BuffType::defense, 0, 35}, {BuffType::disappear, 0, 36},   {BuffType::cosplay, 0, 37},
    {BuffType::poision, 2, 67}, {BuffType::poision, 0, 38}, {BuffType::frozen, 0, 39},      {BuffType::shield, 0, 60},
    {BuffType::greed, 0, 61},   {BuffType::flash, 0, 62},   {BuffType::strongPower, 0, 63}, {BuffType::treat, 0, 64},
    {BuffType::hard, 0, 65},    {BuffType::scale, 0, 66},
};

// False if a newer announcement about the same player and type has already come.
template <class Message>
bool isNews(const Message& message) {
    int64_t& last = Modules::get<Announcements>().lastOrders[{message.userId, message.buffType}];
    if (message.orderId <= last) return false;
    last = message.orderId;
    return true;
}

void endBuff(const GC_REMOVE_BUFF& message) {
    const Player* player = GameManager::getPlayer(message.userId);
    if (!player) return;
    if (player->Sight().isBeObserving()) EventManager::dispatchEvent(REMOVE_BUFF_ICON{.buffId = message.buffId});
    player->Effects().removeBuffEffect({.buffId = message.buffId,
                                        .buffType = message.buffType,
                                        .effectId = message.effectId % 100,
                                        .stack = message.stack,
                                        .maxStack = message.maxStack,
                                        .removeType = message.removeType});
}

// The server announces the end of a buff, but that message can get lost.
void limitTime(const GC_CREATE_BUFF& message) {
    constexpr float Grace = 0.3F;
    if (message.keepTime <= 0) return;
    const GC_REMOVE_BUFF end{
        .userId = message.userId, .buffId = message.buffId, .buffType = message.buffType, .effectId = message.effectId};
    Modules::get<Announcements>().ends[{message.userId, message.buffId}] =
        Scheduler::once(static_cast<float>(message.keepTime) / 1000 + Grace, [end] { endBuff(end); });
}

void receiveAddBuff(const GC_CREATE_BUFF& message) {
    if (!isNews(message)) return;
    const int kind = message.effectId / 100;
    const Player* player = GameManager::getPlayer(message.userId);
    if (!player || !player->IsAlive()) return;
    limitTime(message);
    if ((kind == IconOnly || kind == Both) && player->Sight().isBeObserving()) {
        const std::string id =
            message.buffType == BuffType::cosplay ? "13_301" : fmt::format("{}_{}", message.buffType, message.effectId);
        EventManager::dispatchEvent(
            ADD_BUFF_ICON{.buffId = message.buffId, .iconId = id, .descId = id, .keepTime = message.keepTime});
    }
    if (kind != EffectOnly && kind != Both) return;
    player->Effects().addBuffEffect({.buffId = message.buffId,
                                     .buffType = message.buffType,
                                     .effectId = message.effectId % 100,
                                     .keepTime = message.keepTime,
                                     .stack = message.stack,
                                     .maxStack = message.maxStack,
                                     .value = static_cast<float>(message.value)});
}

void receiveRemoveBuff(const GC_REMOVE_BUFF& message) {
    if (!isNews(message)) return;
    Modules::get<Announcements>().ends.erase({message.userId, message.buffId});
    endBuff(message);
}

std::string iconFrame(int number) { return fmt::format("buff_icon_{}.png", number); }

} // namespace

void BuffManager::resetData() {
    auto& state = Modules::get<Announcements>();
    state.lastOrders.clear();
    state.ends.clear();
    if (state.isListening) return;
    state.isListening = true;
    Modules::keep(EventManager::addEventListener<GC_CREATE_BUFF>(receiveAddBuff));
    Modules::keep(EventManager::addEventListener<GC_REMOVE_BUFF>(receiveRemoveBuff));
}

std::string BuffManager::getBuffIconPath(std::string_view iconId) {
    const int id = std::atoi(std::string(iconId).c_str());
    if (const size_t line = iconId.find('_'); line != std::string_view::npos) {
        const int effectId = std::atoi(std::string(iconId.substr(line + 1)).c_str()) % 100;
        for (const TypeIcon& row : TypeIcons) {
            if (row.buffType == id && (row.effectId == 0 || row.effectId == effectId)) return iconFrame(row.icon);
        }
        return {};
    }
    for (const IconRange& range : IconRanges) {
        if (id < range.first || id > range.last) continue;
        return iconFrame(range.icon + (id - range.first) / range.idsPerIcon);
    }
    return {};
}

} // namespace classic
