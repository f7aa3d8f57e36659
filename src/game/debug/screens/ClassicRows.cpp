// The first generation's lobby.
#include "app/layer/main/InviteFriendsLayer.h"
#include "app/layer/season/NewSeasonLayer.h"
#include "app/manager/data/DataManager.h"
#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "app/messages_cn/friends/FriendsMessages.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "app/scenes/LoadGameScene.h"
#include "app/scenes/MainScene.h"
#include "app/scenes/guide/GameGuidePage.h"
#include "engine/Director.h"
#include "game/debug/screens/Rows.h"
#include "varogame/Globe.h"

namespace DebugScreens {

namespace {
// Opens the lobby and runs `then` in it.
void openClassic(std::function<void()> then) {
    classic::MainScene::Open();
    Globe::get<classic::MainScene>()->after(0.1f, std::move(then));
}

void openInviteList() {
    openClassic([] {
        GC_FRIEND_LIST friends;
        for (int state = 0; state <= 3; ++state) {
            friends.friendList.push_back({.friendId = 900 + state,
                                          .friendName = state % 2 ? ChineseName : LongName,
                                          .photo = "2",
                                          .state = state,
                                          .cups = state == 3 ? Largest : 1250 * state});
        }
        DataManager::SetFriendListInfo(friends.friendList);
        DataManager::setFriendsDataDirty();
        const auto list =
            Director::runningScene()->addChild(std::make_shared<classic::InviteFriendsLayer>(), Director::center(), 20);
        list->reloadTableView();
    });
}

void openInvitation() {
    openClassic(
        [] { EventManager::dispatchEvent(GC_RECEIVE_INVITE_FRIEND_MATCH{.userId = Largest, .userName = LongName}); });
}

// The step with the longest texts.
void openTutorialPage() {
    const auto page = classic::GameGuidePage::Create(classic::GameGuideDefined::GuideTypes::Prop);
    Director::runningScene()->addChild(page, Director::center(), 20);
}

constexpr Row ClassicRows[] = {
    {"classic", [] { Director::replaceScene(LoadGameScene::create(LoadGameScene::Target::MainScene)); }, OlderLobby},
    {"classic_search", [] { openClassic([] { EventManager::dispatchEvent(GC_YOU_ARE_MATCHING{3}); }); }, OlderLobby},
    {"classic_tutorial_page", openTutorialPage, OlderLobby},
    {"classic_invite_list", openInviteList, OlderLobby},
    {"classic_invitation", openInvitation, OlderLobby},
    {"new_season", [] { std::make_shared<NewSeasonLayer>()->popup(); }, Developers},
};
} // namespace

std::span<const Row> classicRows() { return ClassicRows; }

} // namespace DebugScreens
