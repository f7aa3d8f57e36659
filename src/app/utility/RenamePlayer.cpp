#include "app/utility/RenamePlayer.h"

#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "app/utility/UserInfo.h"
#include "game/ui/main/MainViewModule.h"

void renamePlayer(const std::string& name, std::function<void(const GC_RESET_ROLE_NAME& reply)> onAnswer,
                  AskOptions options) {
    const auto onReply = [name, onAnswer = std::move(onAnswer)](const GC_RESET_ROLE_NAME& reply) {
        if (reply.success == 1) {
            MainViewModule::get().Team().GetSelf().SetNickName(name);
            // The name over the local brawler follows the profile.
            UserInfo::setUserName(name);
        }
        onAnswer(reply);
    };
    askServer<GC_RESET_ROLE_NAME>(CG_RESET_ROLE_NAME{.newName = name}, onReply, std::move(options));
}
