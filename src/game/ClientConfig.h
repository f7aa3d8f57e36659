// Which server environment this build talks to, and what the configuration document and the data file "config" said
// at start-up.
#pragma once

#include <string>

class Json;

namespace G_ClientConfig {

// The full length of the hero roster's bars.
struct HeroMaxima {
    int MaxHp = 0;
    int MaxDamage = 0;
    int MaxAttackSpeed = 0; // ten-thousandths
};

struct Values {
    // "prod", "audit" (store review), or the name of a test server.
    std::string Server;
    std::string Channel;
    // The store that this Android package came from.
    std::string AndroidChannel;
    std::string AppVersion = "1.0.0";
    // The configuration document's address.
    std::string Url;
    std::string HotVersion;
    bool BaseAPK = true;

    // From the configuration document.
    bool CheckHotUpdate = false;
    std::string RemoteAppVersion;
    std::string DownloadUrl;
    std::string CheckServerUrl;
    bool IsRealVerify = false;
    int VerifyFailCount = 0;
    // Battle mode's daily hours, such as "18:30". The loading scene sets them.
    std::string BattleOpenTime;
    std::string BattleEndTime;

    // From the data file.
    HeroMaxima Hero;
    float TherapyTime = 0; // seconds to revive a teammate
    int ValidateGold = 0;  // the reward for real-name verification
    int RespawnPrice = 0;
    float RespawnDelay = 0;
    int BackpackAdd = 0;
    float BlinkCD = 0;
    float BanfageCD = 0;
    float PvpTime = 0;

    bool improperScreen = false;
    int BattleUserNum = 0;
};

// Made from the build's settings at the first use after each return to the loading scene.
Values& values();

// Takes `data` of the configuration document.
void Init(const Json& data);
void SetHotVersion(std::string version);

bool IsAudit();
bool IsIosAudit();
bool IsDebug();
// False in the Android stores whose payments this build lacks.
bool IsCanPay();
// A base package offers the visitor login only and never checks for updates.
bool IsBaseAPK();
// Wider than 1.78 : 1.
bool IsImproperScreen();
// Whether this is a phone and a newer application has been published.
bool CheckForceUpdate();

} // namespace G_ClientConfig
