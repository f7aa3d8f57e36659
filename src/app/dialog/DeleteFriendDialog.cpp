#include "app/dialog/DeleteFriendDialog.h"

DeleteFriendDialog::DeleteFriendDialog(DialogData data) : BaseDialog(std::move(data)) {
    setTitle("DeleteFriend");
    setContent("DeleteFriendAlert");
    setCancelBtn();
    setSureBtn();
}
