// The settings of the build: keys, addresses and certificates. A release sets them with CMake cache variables
// (cmake/Settings.cmake); tests and ./play point them at the local server before the application starts.
#pragma once

#include <string>
#include <string_view>

// To add one: a field here, its line in Settings.cpp's table, and its default in cmake/Settings.cmake.
struct Settings {
    // The keys of the state file. Changing either makes every player's stored settings unreadable.
    std::string stateCipherKey;
    std::string stateHashKey;

    // The server environment: "prod", "audit" (store review), or the name of a test server.
    std::string server;
    static constexpr std::string_view StoreReview = "audit";
    // The base addresses of the configuration document, which names the game server and the other services: for every
    // environment but the review, for the review, and for the review on iOS.
    std::string configUrl;
    std::string reviewConfigUrl;
    std::string iosReviewConfigUrl;
    // PEM file of the authority that the game server's certificate must chain to; empty: the system's authorities.
    std::string serverCertificate;
    // The name that certificate must carry; empty: the address connected to.
    std::string serverName;

    // The resource update's manifest, and the key that signs it (Ed25519, hexadecimal); empty: no updates.
    std::string updateUrl;
    std::string updatePublicKey;

    // The web service that tells where a network address is located.
    std::string locationUrl;

    // The partner app's user lookup. The bases end in "/".
    std::string partnerDebugUrl;
    std::string partnerReleaseUrl;
    std::string partnerSignKey;

    // Invitations and sharing.
    std::string shareLinkUrl;
    std::string deepLinkUrl;
    std::string shareIconUrl;
    std::string internationalName;
    // The invitation to the players' community, which the overseas settings open.
    std::string communityUrl;

    // Third-party SDKs.
    std::string phoneLoginAppKey;
    std::string voiceAppId;
    std::string voiceAppKey;
    std::string advertAppId; // Android's
    std::string iosAdvertAppKey;
    std::string smsTemplateId;
    std::string smsSignId;

    // The login screen: the host of the privacy policy and the agreement, without a "/" at its end, and the two legal
    // lines (approval number and ISBN; holder of the rights and publisher).
    std::string policyHostUrl;
    std::string approvalNotice;
    std::string publisherNotice;

    // The hosts from which players' head pictures are loaded, joined by commas. Pictures on other hosts aren't loaded.
    std::string photoHosts;

    // The file server with the items' preview videos; it ends in "/".
    std::string videoUrl;

    // Not empty in the overseas build; see IS_OVERSEAS().
    std::string overseas;

    // The account with which developers try the login request; empty: it isn't sent.
    std::string testDeviceId;
    std::string testBoundId;

    // The screen to open after the login, a name from the table in game/debug/DebugScreens.h; empty: the lobby.
    std::string screen;

    // The settings in force, for the whole process.
    static Settings& current();
    // As the build made them.
    static Settings defaults();

    // Sets the field of that name; false when there is none.
    bool set(std::string_view name, std::string_view value);
    // Applies a file of `name = value` lines, where "#" begins a comment line. False, with a line in the log, when
    // the file is missing or a line is wrong.
    bool load(const std::string& path);
};

inline bool IS_OVERSEAS() { return !Settings::current().overseas.empty(); }
