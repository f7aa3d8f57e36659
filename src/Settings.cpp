#include "Settings.h"

#include <fstream>

#include "engine/Log.h"

namespace {

struct Field {
    std::string_view name;
    std::string Settings::*member;
    std::string_view built;
};

constexpr Field Fields[] = {
    {"stateCipherKey", &Settings::stateCipherKey, CORVAN_STATE_CIPHER_KEY},
    {"stateHashKey", &Settings::stateHashKey, CORVAN_STATE_HASH_KEY},
    {"server", &Settings::server, CORVAN_SERVER},
    {"configUrl", &Settings::configUrl, CORVAN_CONFIG_URL},
    {"reviewConfigUrl", &Settings::reviewConfigUrl, CORVAN_REVIEW_CONFIG_URL},
    {"iosReviewConfigUrl", &Settings::iosReviewConfigUrl, CORVAN_IOS_REVIEW_CONFIG_URL},
    {"serverCertificate", &Settings::serverCertificate, CORVAN_SERVER_CERTIFICATE},
    {"serverName", &Settings::serverName, CORVAN_SERVER_NAME},
    {"updateUrl", &Settings::updateUrl, CORVAN_UPDATE_URL},
    {"updatePublicKey", &Settings::updatePublicKey, CORVAN_UPDATE_PUBLIC_KEY},
    {"locationUrl", &Settings::locationUrl, CORVAN_LOCATION_URL},
    {"partnerDebugUrl", &Settings::partnerDebugUrl, CORVAN_PARTNER_DEBUG_URL},
    {"partnerReleaseUrl", &Settings::partnerReleaseUrl, CORVAN_PARTNER_RELEASE_URL},
    {"partnerSignKey", &Settings::partnerSignKey, CORVAN_PARTNER_SIGN_KEY},
    {"shareLinkUrl", &Settings::shareLinkUrl, CORVAN_SHARE_LINK_URL},
    {"deepLinkUrl", &Settings::deepLinkUrl, CORVAN_DEEP_LINK_URL},
    {"shareIconUrl", &Settings::shareIconUrl, CORVAN_SHARE_ICON_URL},
    {"internationalName", &Settings::internationalName, CORVAN_INTERNATIONAL_NAME},
    {"communityUrl", &Settings::communityUrl, CORVAN_COMMUNITY_URL},
    {"phoneLoginAppKey", &Settings::phoneLoginAppKey, CORVAN_PHONE_LOGIN_APP_KEY},
    {"voiceAppId", &Settings::voiceAppId, CORVAN_VOICE_APP_ID},
    {"voiceAppKey", &Settings::voiceAppKey, CORVAN_VOICE_APP_KEY},
    {"advertAppId", &Settings::advertAppId, CORVAN_ADVERT_APP_ID},
    {"iosAdvertAppKey", &Settings::iosAdvertAppKey, CORVAN_IOS_ADVERT_APP_KEY},
    {"smsTemplateId", &Settings::smsTemplateId, CORVAN_SMS_TEMPLATE_ID},
    {"smsSignId", &Settings::smsSignId, CORVAN_SMS_SIGN_ID},
    {"policyHostUrl", &Settings::policyHostUrl, CORVAN_POLICY_HOST_URL},
    {"approvalNotice", &Settings::approvalNotice, CORVAN_APPROVAL_NOTICE},
    {"publisherNotice", &Settings::publisherNotice, CORVAN_PUBLISHER_NOTICE},
    {"photoHosts", &Settings::photoHosts, CORVAN_PHOTO_HOSTS},
    {"videoUrl", &Settings::videoUrl, CORVAN_VIDEO_URL},
    {"overseas", &Settings::overseas, CORVAN_OVERSEAS},
    {"testDeviceId", &Settings::testDeviceId, CORVAN_TEST_DEVICE_ID},
    {"testBoundId", &Settings::testBoundId, CORVAN_TEST_BOUND_ID},
    {"screen", &Settings::screen, CORVAN_SCREEN},
};

std::string_view trimmed(std::string_view text) {
    const size_t first = text.find_first_not_of(" \t\r");
    if (first == text.npos) return {};
    return text.substr(first, text.find_last_not_of(" \t\r") - first + 1);
}

} // namespace

Settings& Settings::current() {
    static Settings settings = defaults();
    return settings;
}

Settings Settings::defaults() {
    Settings settings;
    for (const Field& field : Fields) settings.*field.member = field.built;
    return settings;
}

bool Settings::set(std::string_view name, std::string_view value) {
    for (const Field& field : Fields) {
        if (field.name != name) continue;
        this->*field.member = value;
        return true;
    }
    return false;
}

bool Settings::load(const std::string& path) {
    std::ifstream file(path);
    if (!file) {
        logError("[Settings] cannot read {}", path);
        return false;
    }
    int number = 0;
    for (std::string text; std::getline(file, text);) {
        ++number;
        const std::string_view line = trimmed(text);
        if (line.empty() || line.front() == '#') continue;
        const size_t sign = line.find('=');
        if (sign != line.npos && set(trimmed(line.substr(0, sign)), trimmed(line.substr(sign + 1)))) continue;
        logError("[Settings] {}, line {}: no such setting", path, number);
        return false;
    }
    return true;
}
