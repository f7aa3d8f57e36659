// The links with which players invite their friends.
#pragma once

#include <string>

class DeepLinkManager {
public:
    struct Source {
        std::string shareLink;      // the landing page
        std::string inviteDeepLink; // the tracker link that leads into the game
    };

    // With the links of the build's settings.
    DeepLinkManager();

    void setSource(Source source) { _source = std::move(source); }
    // Carries the player's invitation code.
    std::string createInvitation() const;

private:
    Source _source;
};

// Outlives a reset of the modules.
DeepLinkManager& GetDeepLinkManager();
