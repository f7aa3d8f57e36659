#include "app/sdk/DeepLinkManager.h"

#include "Settings.h"
#include "app/utility/TextTools.h"
#include "app/utility/UserInfo.h"
#include "engine/Log.h"
#include "engine/Modules.h"
#include "host/DeepLinks.h"

DeepLinkManager::DeepLinkManager() : _source{Settings::current().shareLinkUrl, Settings::current().deepLinkUrl} {}

std::string DeepLinkManager::createInvitation() const {
    return fmt::format("{}?url={}%3F{}", _source.shareLink, _source.inviteDeepLink,
                       createKV("code", UserInfo::getInvitationCode()));
}

void DeepLinkManager::checkCacheUrl() {
    if (const auto link = Host::deepLinks().getDeepLinkUrl()) setUrl(*link);
    Host::deepLinks().cleanDeepLinkUrl();
}

void DeepLinkManager::setUrl(std::string_view link) {
    if (link.size() > LongestLink || _paramsList.size() >= MostWaiting) {
        return logError("[DeepLinkManager] a link of {} bytes was dropped", link.size());
    }
    if (parseHead(link) != InvitationHead) return;
    if (auto params = parseParams(InvitationHead, link)) _paramsList.push_back(std::move(*params));
}

std::optional<DeepLinkManager::Params> DeepLinkManager::getInvitationCode() {
    if (_paramsList.empty()) return std::nullopt;
    Params oldest = std::move(_paramsList.front());
    _paramsList.pop_front();
    return oldest;
}

std::string DeepLinkManager::parseHead(std::string_view link) {
    constexpr std::string_view SchemeEnd = "://";
    const size_t scheme = link.find(SchemeEnd);
    const size_t query = link.find('?');
    if (scheme == link.npos || query == link.npos || query < scheme) return {};
    const size_t start = scheme + SchemeEnd.size();
    return std::string(link.substr(start, query - start));
}

std::optional<DeepLinkManager::Params> DeepLinkManager::parseParams(std::string_view head, std::string_view link) {
    const size_t query = link.find('?');
    if (query == link.npos) return std::nullopt;
    Params params{.head = std::string(head)};
    for (const std::string& piece : splitAll(link.substr(query + 1), '&')) {
        if (const auto sides = splitAll(piece, '='); sides.size() > 1) params.pairs[sides[0]] = sides[1];
    }
    return params;
}

DeepLinkManager& GetDeepLinkManager() { return Modules::lasting<DeepLinkManager>(); }

std::string createKV(std::string_view name, std::string_view value) { return fmt::format("{}={}", name, value); }
