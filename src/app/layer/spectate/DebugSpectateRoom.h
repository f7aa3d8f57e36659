// For developers: watches the player whose id is typed in. It fills the screen from its lower-left corner.
#pragma once

#include "app/layer/BaseLayer.h"

class EditBox;
class UILanguageLabel;
struct GC_GET_BATTLE_PLAYER;
struct GC_WATCH_BATTLE_KEY;

namespace classic {

class DebugSpectateRoom : public BaseLayer {
public:
    static std::shared_ptr<DebugSpectateRoom> Create() { return std::make_shared<DebugSpectateRoom>(); }

    DebugSpectateRoom();

private:
    void receivePlayer(const GC_GET_BATTLE_PLAYER& reply);
    void receiveKey(const GC_WATCH_BATTLE_KEY& reply);

    std::shared_ptr<EditBox> _input;
    std::shared_ptr<UILanguageLabel> _report;
    int64_t _userId = 0;
    int _roomId = 0;
};

} // namespace classic
