// The first generation's lobby, and what can be shown over a lobby.
#include "app/events/LobbyEvents.h"
#include "app/layer/box/OpenBoxDefined.h"
#include "app/layer/main/MainLayer.h"
#include "app/layer/main/MainNewyearEffectLayer.h"
#include "app/layer/main/RolePopup.h"
#include "app/layer/main/addition/MainMultiAdditionLayer.h"
#include "app/manager/EventManager.h"
#include "app/manager/data/DataManager.h"
#include "app/manager/data/FriendRecords.h"
#include "app/manager/data/LobbyRecords.h"
#include "app/messages_cn/box/BoxMessages.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "app/messages_cn/prepareinfo/PrepareinfoMessages.h"
#include "app/utility/UserInfo.h"
#include "engine/Director.h"
#include "engine/Scene.h"
#include "game/debug/BarePage.h"
#include "game/debug/screens/Rows.h"
#include "game/ui/main/ViewManager.h"

namespace DebugScreens {

namespace {
constexpr int64_t Partner = 7;

void openHall(std::vector<TeamMember> team) {
    UserInfo::setCups(1385);
    UserInfo::setNoReadMail(true);
    DataManager::addFriendsData().hasNew = true;
    DataManager::setBoxInfo({.boxFragmentPoolMax = 200, .boxFragmentPoolNum = 180, .boxFragmentPoolTime = 7'199'000});
    DataManager::teamMembersInfo() = std::move(team);
    const auto page = std::make_shared<classic::MainLayer>();
    page->addChild(OpenBoxDefined::CreateBg(), Director::center(), -1);
    G_ViewManager::Push(page);
    EventManager::dispatchEvent(GC_GET_BOX_INFO_MESSAGE{
        .boxFragmentNum = 99, .boxFragmentLimit = 100, .cupboxFragmentNum = 4999, .cupboxFragmentLimit = 50});
}

void openAlone() {
    openHall({});
    EventManager::dispatchEvent(GC_GET_PLAYING_PLAYER{.players = {{.cups = 99999}}});
}

// The leader of a pair, whose partner has gone offline.
void openPair() {
    DataManager::gameModeData() = {.autoMatch = false, .isAllMemberReadyBegan = 3, .memberCount = 2};
    openHall({{.userId = UserInfo::getUserId(), .isCaptain = true, .isReady = 1, .skin = 100001, .weaponId = 10024},
              {.userId = Partner,
               .name = LongName,
               .isReady = 1,
               .state = 0,
               .skin = 100006,
               .weaponId = 10009,
               .weaponLevel = 10,
               .weaponCups = 318,
               .weaponMinCups = 250,
               .weaponMaxCups = 320,
               .weaponRank = 31}});
}

void openMemberMenu() {
    openPair();
    Director::runningScene()->addChild(std::make_shared<RolePopup>(Partner, false), Director::center());
}

void showBoosts() {
    MultiAdditionData::getInstance().updateAdditionData({.vipExpAddition = 1.2,
                                                         .vipGoldAddition = 1.25,
                                                         .onePointFiveExpCount = 30000,
                                                         .onePointFiveGoldCount = 3,
                                                         .doubleExpCount = 30000,
                                                         .doubleGoldCount = 5,
                                                         .onePointFiveExpTime = Largest,
                                                         .doubleExpTime = Largest});
    Director::runningScene()->addChild(std::make_shared<MainMultiAdditionLayer>())->showExpDetailsLayer();
}

void showFireworks() {
    const Vec2 sky = Director::size().at({0.15f, 0.5f});
    openBarePage("Fireworks").addChild(MainNewyearEffectLayer::create(), sky);
}

constexpr Row HallRows[] = {
    {"hall", openAlone, OlderLobby},
    {"hall_pair", openPair, OlderLobby},
    {"hall_member", openMemberMenu, OlderLobby},
    {"boosts", showBoosts, OlderLobby},
    {"fireworks", showFireworks, Developers},
};
} // namespace

std::span<const Row> hallRows() { return HallRows; }

} // namespace DebugScreens
