#include "app/manager/DeepLinkManager.h"

#include "Settings.h"
#include "app/utility/UserInfo.h"
#include "engine/Modules.h"

DeepLinkManager::DeepLinkManager() : _source{Settings::current().shareLinkUrl, Settings::current().deepLinkUrl} {}

std::string DeepLinkManager::createInvitation() const {
    return fmt::format("{}?url={}%3Fcode={}", _source.shareLink, _source.inviteDeepLink, UserInfo::getInvitationCode());
}

DeepLinkManager& GetDeepLinkManager() { return Modules::lasting<DeepLinkManager>(); }
