// Shown while the watched player of a solo challenge lies dead and may come back. When nobody does, the spectator is
// led out.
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
