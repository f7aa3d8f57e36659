#include "game/debug/OfflineScreens.h"

#include "MyApp.h"
#include "app/init.h"
#include "app/layer/fight/GameResultLayer.h"
#include "app/layer/honor/module/HonorItemList.h"
#include "app/layer/skin/SkinDataManager.h"
#include "app/layer/spectate/SpectateLayer.h"
#include "app/layer/weapon/WeaponModule.h"
#include "app/layer/weapon/view/WeaponMainView.h"
#include "app/manager/data/ConfigTables.h"
#include "app/manager/data/DataManager.h"
#include "app/manager/data/DataTables.h"
#include "app/messages_cn/box/BoxMessages.h"
#include "app/messages_cn/items/ItemsMessages.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "app/messages_cn/prepareinfo/PrepareinfoMessages.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "app/scenes/LoginReply.h"
#include "app/utility/UserInfo.h"
#include "engine/Director.h"
#include "engine/Files.h"
#include "game/debug/Fixtures.h"
#include "game/prefab/map/info/MapCollision.h"
#include "game/scenes/GameScene.h"
#include "game/shooting/ShootingCloseDialog.h"
#include "game/ui/ViewRoute.h"
#include "game/ui/login/CreateRolePanel.h"
#include "game/ui/main/ViewManager.h"
#include "game/ui/main/player/PlayerListView.h"
#include "game/ui/shop/ShopModule.h"
#include "game/ui/shop/ShopView.h"
#include "game/utility/SceneRoots.h"

namespace {
constexpr int64_t OwnTestUser = 500'001, OtherTestUser = 500'002, ProfileTestUser = 500'003;
constexpr const char* TestName = "Tester";
constexpr const char* TestCity = "Testville";

GC_REQUEST_LOGIN builtInLogin() {
    return {.userInfo = {.userId = ProfileTestUser,
                         .nickName = TestName,
                         .gold = 50,
                         .photo = "100003",
                         .level = 1,
                         .maxExp = 300,
                         .equipWeaponId = 10006,
                         .equipWeaponLevel = 1,
                         .equipSkinId = 100003,
                         .luckyFreeTimes = 1,
                         .city = TestCity}};
}

void fillProfile() {
    UserInfo::setDances({});
    UserInfo::setUserGold(0);
    UserInfo::setUserGem(10'000);
    UserInfo::setUserId(ProfileTestUser);
    UserInfo::setEquipWeaponId(10011);
    UserInfo::setEquipWeaponLevel(1);
    UserInfo::setEquipSkin(100001);
}

// What the server would have sent before any screen opens. The sheets come as they are needed. False when a fixture is
// missing: its screen would be empty.
bool loadData() {
    DataManager::loadConfigFiles();
    HonorRankListInstance();
    HonorItemListInstance();
    DebugLoadWeapon();
    DataManager::loadItemTable();
    const auto shop = Fixtures::get<GC_SHOPPING_ITEMS>("debug/Shop.json");
    const auto skins = Fixtures::get<GC_ROLE_LIST>("debug/Skin.json");
    if (!shop || !skins) return false;
    G_ShopModule::SetSource(*shop);
    fillProfile();
    DataManager::roleList() = *skins;
    return true;
}

void makeGameScene(Scene& host) {
    G_Utility::SetGameScene(&host);
    G_ViewManager::SetMainView(host);
}

void addPlayer(record::PlayerSceneInfo player) {
    player.city = TestCity;
    player.userLevel = player.weaponLevel = 1;
    player.weaponSkinId = 10006;
    EventManager::dispatchEvent(GC_ADD_PLAYER_SCENE{.isAll = 1, .players = {player}});
}
} // namespace

namespace KestDebug {

void DebugRequire() {
    MyApp::_InitLocalPB();
    Init::cleanPreload();
    Init::loadModules();
}

void InitDebugData() {
    const GC_REQUEST_LOGIN login = builtInLogin();
    LoginReply::storeBasics(login);
    LoginReply::storeDetails(login);
    UserInfo::setIsValidate(false);
    DataManager::setGameModelType(1);
    Director::replaceScene(GameScene::Create());
}

void ShowPlayerList(Node& host) {
    if (!loadData()) return;
    const auto players = Fixtures::get<GC_GET_SCENEPLAYER_LIST>("debug/PlayerList.json");
    if (!players) return;
    host.addChild(PlayerListView::Create());
    EventManager::dispatchEvent(*players);
}

void ShowShooting(Scene& host) {
    if (!loadData()) return;
    makeGameScene(host);
    G_ViewManager::Add(ShootingCloseDialog::Create());
}

void ShowSpectateRooms(Node& host) {
    host.addChild(classic::SpectateLayer::Create());
    const std::string dump = Files::writableFolder() + "SpectateRoom.json";
    if (Files::exists(dump)) Fixtures::play<GC_GET_PLAYING_PLAYER>(dump);
}

void ShowGameResult(Scene& host) {
    auto result = Fixtures::get<GC_GAME_OVER>("debug/GameOver.json");
    if (!loadData() || !result) return;
    if (!result->players.empty()) result->players.front().userId = UserInfo::getUserId();
    G_Utility::SetGameScene(&host);
    host.addChild(classic::GameResultLayer::Create())->SetData(*result);
}

void ShowShop(Scene& host) {
    if (!loadData()) return;
    makeGameScene(host);
    host.after(0.5f, [] {
        G_ViewManager::Push(std::make_shared<ShopView>());
        if (const auto list = Fixtures::get<GC_SHOPPING_ITEMS>("debug/Shop.json")) EventManager::dispatchEvent(*list);
    });
}

void ShowLogin(Node& host) {
    if (!loadData()) return;
    host.after(1, [&host] {
        const auto names = Fixtures::get<GC_NEED_REGISTER>("debug/NameList.json");
        if (names) host.addChild(std::make_shared<CreateRolePanel>(*names), Director::center());
    });
}

void ShowWeaponLayer() {
    if (loadData()) WeaponMainView::Create();
}

void showSkinLayer() {
    const auto player = Fixtures::get<record::UserInfo>("debug/Skin.json");
    if (!loadData() || !player) return;
    SkinDataManager::getInstance().initData(player->ownedWeapons);
    ViewRoute::current().GoTo("SkinLayer");
}

void SendAddSelf() {
    UserInfo::setUserId(OwnTestUser);
    addPlayer({.userId = OwnTestUser, .equipment = 100001, .nickname = TestName, .photo = "100008", .weaponId = 10020});
}

void SendAddOther() {
    addPlayer({.userId = OtherTestUser,
               .equipment = 100003,
               .nickname = "Second Tester",
               .photo = "100003",
               .weaponId = 10006,
               .x = 1000,
               .y = 800});
}

void SendOtherMove(Vec2 to) {
    EventManager::dispatchEvent(GC_SCENE_MOVE{.userId = OtherTestUser, .x = to.x, .y = to.y});
}

void DebugBoxInfo(Node& host) {
    GC_GET_BOX_INFO_MESSAGE boxes{
        .boxFragmentNum = 430, .boxFragmentLimit = 100, .cupboxFragmentNum = 30, .cupboxFragmentLimit = 30};
    EventManager::dispatchEvent(boxes);
    boxes.cupboxFragmentNum = 0;
    host.after(1, [boxes] { EventManager::dispatchEvent(boxes); });
}

void PackMap() { MapCollision().Init2(); }
void ConverMap() { MapCollision().Init2(); }

} // namespace KestDebug
