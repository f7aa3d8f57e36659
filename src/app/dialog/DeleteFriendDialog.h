// Asks before a friend is removed; removing is the opener's business.
#pragma once

#include "app/dialog/BaseDialog.h"

class DeleteFriendDialog : public BaseDialog {
public:
    explicit DeleteFriendDialog(DialogData data = {});
};
