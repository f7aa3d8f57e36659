#include "app/scenes/guide/GameGuideMsg.h"

#include "app/messages_cn/replicate/ReplicateMessages.h"

namespace classic {
namespace {
constexpr int FramesBetweenReleases = 3;
} // namespace

void SendMsgList::Reset() {
    _list.clear();
    _runing = false;
    _frameCounter = 0;
}

void SendMsgList::Update() {
    if (_runing && ++_frameCounter > FramesBetweenReleases) release();
}

void SendMsgList::release() {
    _frameCounter = 0;
    for (size_t i = _list.size(); i-- > 0;) {
        if ((_list[i].delayTime -= FramesBetweenReleases) > 0) continue;
        const auto dispatch = std::move(_list[i].dispatch);
        _list.erase(_list.begin() + static_cast<std::ptrdiff_t>(i));
        dispatch();
        if (!_runing) return; // a listener has called `Reset`
    }
}

record::PlayerCombatInfo GameGuideMsg::CreatePlayerInfo() {
    return {.x = 1718,
            .y = 998,
            .knifeId = 10001,
            .gunId = 10006,
            .speed = 250,
            .hp = 2500,
            .maxHp = 2500,
            .flashCD = 10,
            .healCD = 5,
            .isAlive = 1,
            .wearingEquipment = 100003,
            .collisionWidth = 65,
            .collisionHeight = 105,
            .fallingSpeed = 170,
            .parachuteId = 6001,
            .headImage = "100003"};
}

GC_CREATE_GRENADE_ZONE GameGuideMsg::CreateThrowGrenade() {
    return {.id = 5019, .zoneId = 1, .zoneR = 140, .zoneTriggerR = 140, .bombDelay = 400};
}

} // namespace classic
