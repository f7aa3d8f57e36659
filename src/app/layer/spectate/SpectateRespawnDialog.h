// Shown while the watched player of a solo challenge is dead and may come back. If that doesn't happen in time, the
// spectator leaves the match.
#pragma once

#include "engine/Node.h"

class UILanguageLabel;

namespace classic {

class SpectateRespawnDialog : public Node {
public:
    static std::shared_ptr<SpectateRespawnDialog> Create() { return std::make_shared<SpectateRespawnDialog>(); }

    SpectateRespawnDialog();

private:
    void countDown();

    int _left = 6; // seconds
    std::shared_ptr<UILanguageLabel> _text;
    std::shared_ptr<UILanguageLabel> _number;
};

} // namespace classic
