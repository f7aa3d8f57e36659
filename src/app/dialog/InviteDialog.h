// A friend's invitation to play together. Who ticks the box and ignores it hears no more of that friend until the next
// start of the game.
#pragma once

#include "app/dialog/BaseDialog.h"

class InviteDialog : public BaseDialog {
public:
    struct Data {
        LocalText content;
        int64_t userId = 0; // who invites
        // In place of accepting and closing.
        std::function<void()> sureCallback;
    };

    explicit InviteDialog(Data data);

    // Whoever opens the dialog asks this first.
    static bool isBlocked(int64_t userId);

    void cancelCallback() override;
    void sureCallback() override;

private:
    int64_t _userId;
    bool _ignoreFriendInvite = false;
    std::function<void()> _accept;
};
