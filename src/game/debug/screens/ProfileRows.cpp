#include "app/layer/profile/PersonLevelHelpLayer.h"
#include "app/layer/profile/ProfileLayer.h"
#include "app/manager/EventManager.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "app/utility/UserInfo.h"
#include "engine/Clock.h"
#include "game/Enums.h"
#include "game/debug/Fixtures.h"
#include "game/debug/screens/Rows.h"
#include "game/ui/Popup.h"
#include "game/ui/main/ProfileView.h"
#include "game/ui/main/ViewManager.h"

namespace DebugScreens {

namespace {
// A player who has and wears everything.
std::optional<record::UserInfo> veteran(int64_t userId) {
    auto user = Fixtures::get<record::UserInfo>("weapon/psersondata.json");
    if (!user) return user;
    user->userId = userId;
    user->ownedEquips = bestOutfit();
    return user;
}

void openCard(int64_t userId) {
    const auto user = veteran(userId);
    if (!user) return;
    Popup::Enqueue(ProfileView::Create(userId));
    EventManager::dispatchEvent(GC_USER_INFO{*user});
}

void openFullProfile(int identity, int page = 1) {
    auto user = veteran(identity == 0 ? UserInfo::getUserId() : Largest);
    if (!user) return;
    user->identity = identity;
    ProfileLayer::Open(*user);
    auto* profile = static_cast<ProfileLayer*>(&G_ViewManager::ViewHead());
    profile->switchToListLayer(page);
}

void openCareer() {
    openFullProfile(1, 2);
    tellCareer();
}

void openMatches() {
    openFullProfile(2, 3);
    tellMatches();
}

constexpr Row ProfileRows[] = {
    {"profile", [] { openFullProfile(0); }, OlderLobby},
    {"profile_friend", [] { openFullProfile(1); }, OlderLobby},
    {"profile_career", openCareer, OlderLobby},
    {"profile_matches", openMatches, OlderLobby},
    {"level_help", [] { PersonLevelHelpLayer::popup(); }, Developers},
    {"player_card", [] { openCard(Largest); }},
    {"own_card", [] { openCard(UserInfo::getUserId()); }},
};
} // namespace

void tellCareer() {
    EventManager::dispatchEvent(GC_SEASON_DETAIL{Largest,
                                                 {{.seasonId = 11,
                                                   .winTimes = 98'765,
                                                   .gameTimes = 99'999,
                                                   .totalKills = Largest,
                                                   .totalDamage = Largest,
                                                   .totalAliveTime = Largest,
                                                   .totalMark = 95,
                                                   .openAirDrop = 99'999,
                                                   .maxKills = 99,
                                                   .maxDamage = 99'999,
                                                   .maxAliveTime = 3599}}});
}

void tellMatches() {
    GC_BATTLE_LOGS logs;
    const int64_t now = Clock::nowMs();
    for (int i = 0; i < 12; ++i) {
        logs.logInfos.push_back({.kills = 99,
                                 .mode = i % 3 ? GameType::DUO : GameType::SOLO,
                                 .rank = i < 4 ? i + 1 : 100 - i,
                                 .cups = i % 4 == 1 ? -1 : 100,
                                 .addCups = 30 - 8 * i,
                                 .mark = 100.0 - 9 * i,
                                 .weaponId = 10002 + i % 8,
                                 .time = now - i});
    }
    EventManager::dispatchEvent(logs);
}

std::span<const Row> profileRows() { return ProfileRows; }

} // namespace DebugScreens
