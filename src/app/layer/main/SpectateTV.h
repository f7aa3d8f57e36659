// The lobby's television set, which names the best player whose battle can be watched now. Positioned by its center.
#pragma once

#include "engine/Node.h"

class UILanguageLabel;
struct GC_GET_PLAYING_PLAYER;

class SpectateTV : public Node {
public:
    static constexpr Size SetSize{186, 112};

    SpectateTV();

protected:
    void onEnter() override { _AskForPlayers(); }

private:
    static void OnClickTV();
    void _AskForPlayers();
    void _OnReceiveSpectatePlayerList(const GC_GET_PLAYING_PLAYER& reply);

    std::shared_ptr<UILanguageLabel> _rootLabel;
    std::shared_ptr<UILanguageLabel> _voidLabel;
};
