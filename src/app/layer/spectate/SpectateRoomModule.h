// The matches that can be watched now, and the way into one of them: the server checks it and hands out a key, with
// which the battle link opens. The battle's own messages then change the scene.
#pragma once

#include <memory>
#include <optional>

#include "app/layer/spectate/SpectateRoomData.h"
#include "varogame/BindArray.h"

struct GC_CHECK_WATCH_BATTLE;
struct GC_GET_PLAYING_PLAYER;
struct GC_WATCH_BATTLE_KEY;

namespace classic {

class SpectateRoomModule : public std::enable_shared_from_this<SpectateRoomModule> {
public:
    // Players with this number of cups or fewer aren't listed.
    static constexpr int CupsLimit = 100;

    static std::shared_ptr<SpectateRoomModule> Create();

    SpectateRoomModule() { _list.eventEnabled(); }

    void SendGetList();
    // Best players first.
    void OnReceiveInFightBrawlerArray(const GC_GET_PLAYING_PLAYER& reply);
    void OnReceiveCheckSpectate(const GC_CHECK_WATCH_BATTLE& reply);
    void OnReceiveKey(const GC_WATCH_BATTLE_KEY& reply);

    const BindArray<SpectateRoomData>& List() const { return _list; }

private:
    void comeIn(const record::PlayingPlayerMessage& entry);

    BindArray<SpectateRoomData> _list;
    std::optional<record::PlayingPlayerMessage> _chosen;
};

} // namespace classic
