// The links with which players invite their friends, and the ones with which this application was opened.
#pragma once

#include <deque>
#include <map>
#include <optional>
#include <string>
#include <string_view>

class DeepLinkManager {
public:
    struct Source {
        std::string shareLink;      // the landing page
        std::string inviteDeepLink; // the tracker link that leads into the game
    };

    // The parts of "scheme://head?name=value&name=value". The values are not decoded.
    struct Params {
        std::string head;
        std::map<std::string, std::string> pairs;
    };

    static constexpr std::string_view InvitationHead = "invitation";
    // Any web page can open a link, so longer links are dropped, and so are new ones when too many are waiting.
    static constexpr size_t LongestLink = 2000;
    static constexpr size_t MostWaiting = 20;

    // With the links of the build's settings.
    DeepLinkManager();

    void setSource(Source source) { _source = std::move(source); }
    // Carries the player's invitation code.
    std::string createInvitation() const;

    // Takes the link that opened the application from the host.
    void checkCacheUrl();
    // Keeps the parameters of an invitation; drops any other link.
    void setUrl(std::string_view link);
    // Takes the oldest invitation; the inviter's code is its pair "code".
    std::optional<Params> getInvitationCode();

    // "" when there is none.
    static std::string parseHead(std::string_view link);
    static std::optional<Params> parseParams(std::string_view head, std::string_view link);

private:
    Source _source;
    std::deque<Params> _paramsList;
};

// Outlives a reset of the modules.
DeepLinkManager& GetDeepLinkManager();

std::string createKV(std::string_view name, std::string_view value);
