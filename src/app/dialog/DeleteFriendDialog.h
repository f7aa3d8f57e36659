// Asks before a friend is removed. The opener then removes the friend.
#pragma once

#include "app/dialog/BaseDialog.h"

class DeleteFriendDialog : public BaseDialog {
public:
    explicit DeleteFriendDialog(DialogData data = {});
};
