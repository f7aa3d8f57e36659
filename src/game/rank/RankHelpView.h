// Tells which places of a leaderboard earn a title.
#pragma once

#include "game/ui/dialog/Dialog.h"

class RankHelpView : public Dialog {
public:
    static std::shared_ptr<RankHelpView> Create(int rankType) { return std::make_shared<RankHelpView>(rankType); }

    explicit RankHelpView(int rankType);
};
