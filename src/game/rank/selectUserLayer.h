// Asks whose card to open: a small panel with a button for each player of a pair.
#pragma once

#include <vector>

#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "game/ui/dialog/Dialog.h"

class selectUser : public Dialog {
public:
    static std::shared_ptr<selectUser> Create(const std::vector<record::RankUser>& users) {
        return std::make_shared<selectUser>(users);
    }

    explicit selectUser(const std::vector<record::RankUser>& users);
};
