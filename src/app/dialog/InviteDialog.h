// A friend's invitation to play together. A player who ignores it with the box ticked gets no more invitations from
// that friend until the game is restarted.
#pragma once

#include "app/dialog/BaseDialog.h"

class InviteDialog : public BaseDialog {
public:
    struct Data {
        LocalText content;
        int64_t userId = 0; // the friend who invites
        // Called instead of accepting the invitation and closing.
        std::function<void()> sureCallback;
    };

    explicit InviteDialog(Data data);

    // To be checked before the dialog is opened.
    static bool isBlocked(int64_t userId);

    void cancelCallback() override;
    void sureCallback() override;

private:
    int64_t _userId;
    bool _ignoreFriendInvite = false;
    std::function<void()> _accept;
};
