// Another player's invitation into a team.
#pragma once

#include "game/ui/dialog/Dialog.h"

struct GC_RECEIVE_INVITE_FRIEND_MATCH;

class InvitationDialog : public Dialog {
public:
    // Closes an earlier one.
    static std::shared_ptr<InvitationDialog> Create(const GC_RECEIVE_INVITE_FRIEND_MATCH& invitation);

    explicit InvitationDialog(const GC_RECEIVE_INVITE_FRIEND_MATCH& invitation);
};
