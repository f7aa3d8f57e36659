// The records that the data manager holds for the lobby's screens.
#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "app/messages_cn/userRecharge/UserRechargeMessages.h"

// The first-purchase offer.
struct FirstPayInfo {
    std::vector<record::FirstExchangeListInfo> fristexchangelist;
    int isnewplayer = 0;
    int isexchange = 0;
    std::string servertime;
    int64_t showtime = 0; // what is left of the offer's time
};

struct GameModeData {
    int selectMode = 1;
    bool autoMatch = true;
    bool isCaptain = true;
    bool isMatching = false;
    int isAllMemberReadyBegan = 1; // 1 all can start; a member is 2 not ready, 3 offline, 4 in a game
    int isSelfReady = 1;
    int memberCount = 1;
};

struct TeamMember {
    int64_t userId = 0;
    std::string name;
    bool isCaptain = false;
    int isReady = -1; // 1 is ready
    int state = 3;    // 0 offline, 1 in a game, anything else present
    int grade = 13;
    int posIndex = 1;
    int skin = 0;
    int weaponId = 0;
    int weaponLevel = 0;
    int cups = 0;
    int weaponCups = 0;
    int weaponMinCups = 0;
    int weaponMaxCups = 0;
    int weaponRank = 0;
};

// Pool times are the milliseconds until the pool grows.
struct BoxInfo {
    int boxFragmentNum = 0;
    int boxFragmentLimit = 0;
    int boxFragmentPoolMax = 0;
    int boxFragmentPoolNum = 0;
    int64_t boxFragmentPoolTime = 0;
    int cupboxFragmentLimit = 0;
    int cupboxFragmentNum = 0;
    int64_t cupboxFragmentPoolTime = 0;
    int doublePatchNum = 0; // fragments that still count double
};

struct SkinTagInfo {
    int id = 0;
    int index = 0;
};

struct ActiveData {
    std::optional<int> active; // the points
    std::vector<record::ActiveBox> boxlist;
    bool state = false; // a box can be claimed
};

struct LevelPromotion {
    record::Promotion reward;
    std::vector<record::Promotion> promotion;
};

// What the promotion and task screens keep; the maps are by promotion id.
struct PromotionStores {
    std::map<int, record::Promotion> promotionData;
    std::map<int, record::Promotion> tempDayPromotionData;
    std::map<int, record::Promotion> promotionLayerData;
    std::vector<record::Promotion> dayPromotionData;
    std::optional<record::Promotion> firstPayPromotionData;
    std::vector<LevelPromotion> levelPromotionData; // from level 1
    ActiveData dayActiveData;
    ActiveData weekActiveData;
};
