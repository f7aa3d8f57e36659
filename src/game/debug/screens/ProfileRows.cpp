#include "app/manager/EventManager.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "app/utility/UserInfo.h"
#include "game/debug/screens/Rows.h"
#include "game/ui/Popup.h"
#include "game/ui/main/ProfileView.h"

namespace DebugScreens {

namespace {
// Of somebody who has and wears all there is.
record::UserInfo veteran(int64_t userId) {
    record::UserInfo user{.userId = userId,
                          .nickName = LongName,
                          .photo = "3",
                          .signature = std::string(30, 'W'),
                          .sex = 1,
                          .level = 126,
                          .cups = Largest,
                          .city = LongName,
                          .ownedEquips = bestOutfit(),
                          .force = Largest};
    for (int gun = 10021; gun <= 10024; ++gun) user.ownedWeapons.push_back({gun, 1, 100, 0, gun == 10021});
    for (int hero = 1; hero <= 11; ++hero) user.ownedHeros.push_back({hero, 1, 1, 0, hero == 3});
    return user;
}

void openCard(const record::UserInfo& user) {
    Popup::Enqueue(ProfileView::Create(user.userId));
    EventManager::dispatchEvent(GC_USER_INFO{user});
}

constexpr Row ProfileRows[] = {
    {"player_card", [] { openCard(veteran(Largest)); }},
    {"own_card", [] { openCard(veteran(UserInfo::getUserId())); }},
};
} // namespace

std::span<const Row> profileRows() { return ProfileRows; }

} // namespace DebugScreens
