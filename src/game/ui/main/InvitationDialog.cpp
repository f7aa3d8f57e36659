#include "game/ui/main/InvitationDialog.h"

#include "app/manager/NetworkManager.h"
#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "game/ui/Popup.h"
#include "game/ui/main/MainViewModule.h"

namespace {
constexpr std::string_view QueueName = "invitation";
} // namespace

std::shared_ptr<InvitationDialog> InvitationDialog::Create(const GC_RECEIVE_INVITE_FRIEND_MATCH& invitation) {
    Popup::PopByName(QueueName);
    return std::make_shared<InvitationDialog>(invitation);
}

InvitationDialog::InvitationDialog(const GC_RECEIVE_INVITE_FRIEND_MATCH& invitation) {
    const int64_t host = invitation.userId;
    InitText("FriendInvite", {"InvitesYouToPlay", {invitation.userName}});
    AddBackButton("cancel", [host](Dialog& asked) {
        asked.OnClose();
        NetworkManager::sendEachMessage(CG_REFUSE_INVITED_MATCH{host});
    });
    AddAgreeButton("ok", [host, sceneId = invitation.sceneId](Dialog& asked) {
        asked.OnClose();
        NetworkManager::sendEachMessage(CG_ACCEPT_INVITED_MATCH{.userId = host, .sceneId = sceneId});
    });
    SetName(QueueName);
    // If two players invite each other, one answer is enough.
    keep(MainViewModule::get().Team().OnChanged([this, host] {
        if (MainViewModule::get().Team().IsInTeammate(host)) OnClose();
    }));
}
