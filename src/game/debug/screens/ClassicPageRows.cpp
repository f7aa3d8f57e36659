// The older pages of the first generation, to which no button leads.
#include "app/i18n/i18n.h"
#include "app/layer/HelpLayer.h"
#include "app/layer/LoadingLayer.h"
#include "app/layer/map/MapLayer.h"
#include "app/layer/profile/ProfileLayerDeprecated.h"
#include "app/layer/result/main/LevelUpLayer.h"
#include "app/layer/weapon/view/WeaponDescLayer.h"
#include "app/manager/GameManager.h"
#include "app/mapinfo/TileMapInfo.h"
#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "app/scenes/MatchScene.h"
#include "app/utility/UserInfo.h"
#include "engine/Actions.h"
#include "engine/Director.h"
#include "engine/Scene.h"
#include "game/Enums.h"
#include "game/debug/screens/ClassicMatches.h"
#include "game/debug/screens/Rows.h"
#include "game/ui/PageFrame.h"
#include "game/ui/main/StackView.h"
#include "game/ui/main/ViewManager.h"

namespace DebugScreens {

namespace {
void openHelp() {
    std::string rules;
    for (int i = 0; i < 6; ++i) rules += i18n::text("vip_help_tips") + "\n\n";
    std::make_shared<HelpLayer>("vip_description", rules)->popup();
}

// The layer has no way back of its own.
void openWeapons() {
    const auto page = std::make_shared<StackView>("hide");
    page->addChild(PageFrame::create("weapons", &G_ViewManager::Pop))->addChild(std::make_shared<WeaponDescLayer>());
    G_ViewManager::Push(page);
}

// For about as long as a player might wait.
void showCover() {
    using namespace Actions;
    Director::runningScene()->addChild(std::make_shared<LoadingLayer>())->runAction(sequence({delay(5), removeSelf()}));
}

ProfileInfo champion(int identity) {
    return {.user = {.userId = identity == 0 ? UserInfo::getUserId() : Largest,
                     .nickName = LongName,
                     .photo = "3",
                     .signature = std::string(40, 'W'),
                     .identity = identity,
                     .level = 126,
                     .exp = 99'998,
                     .maxExp = 99'999},
            .solo = {45, 99'999},
            .duo = {71, 99'999}};
}

void openProfile(int identity, int page) {
    const auto profile = std::make_shared<classic::ProfileLayer>(champion(identity));
    G_ViewManager::Push(profile);
    profile->switchToListLayer(page);
}

// The bare map, without a server.
void openHouse() {
    GameManager::setMapId(ClassicMap);
    if (!GameManager::preloadMap()) return;
    const Vec2 place = GameManager::getMapInfo()->HouseList().front().box.front().center();
    GameManager::Battle({.mapId = ClassicMap,
                         .sceneState = OnField,
                         .gameType = GameType::SOLO,
                         .playerInfo = classicFigure(UserInfo::getUserId(), LongName, place)});
    const auto match = std::make_shared<classic::MatchScene>();
    GameManager::getMapLayer()->setFight();
    GameManager::addPlayer(UserInfo::getUserData(), GameManager::getMapLayer());
    Director::replaceScene(match);
    match->addShieldLayer();
}

constexpr Row ClassicPageRows[] = {
    {"classic_profile", [] { openProfile(0, 1); }, Developers},
    {"classic_profile_friend", [] { openProfile(1, 1); }, Developers},
    {"classic_career",
     [] {
         UserInfo::setCurrSeason(12);
         openProfile(1, 2);
         tellCareer();
     },
     Developers},
    {"classic_matches",
     [] {
         openProfile(2, 3);
         tellMatches();
     },
     Developers},
    {"classic_weapons", openWeapons, Developers},
    {"classic_weapons_newcomer",
     [] {
         UserInfo::setLevel(1);
         openWeapons();
     },
     Developers},
    {"classic_help", openHelp, Developers},
    {"classic_house", openHouse, Developers},
    {"level_up_bare", [] { LevelUpLayer::show(126, 127); }, Developers},
    {"loading_cover", showCover, Developers},
};
} // namespace

std::span<const Row> classicPageRows() { return ClassicPageRows; }

} // namespace DebugScreens
