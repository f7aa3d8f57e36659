// What the first generation's lobby and match are made of, each alone on a page with a way back.
#include "app/events/ClassicPlayerEvents.h"
#include "app/game/prefab/map/WallPrefab.h"
#include "app/i18n/i18n.h"
#include "app/layer/fight/controls/CancelZone.h"
#include "app/layer/fight/controls/JoystickAttack.h"
#include "app/layer/fight/info/FightInfoBuffs.h"
#include "app/layer/guide/PropGuideDescribe.h"
#include "app/layer/honor/HonorRankMedal.h"
#include "app/layer/honor/module/HonorItemList.h"
#include "app/layer/main/MainHeadHonorButton.h"
#include "app/layer/main/MainSnowEffect.h"
#include "app/layer/map/MapLayer.h"
#include "app/manager/GameManager.h"
#include "app/manager/data/DataTables.h"
#include "app/mapinfo/TileMapInfo.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "app/model/player/Player.h"
#include "app/prop/ItemNode.h"
#include "app/scenes/LoadGameScene.h"
#include "app/sdk/DeepLinkManager.h"
#include "app/ui/Layout.h"
#include "app/ui/PersonLevelIcon.h"
#include "app/ui/Skydiving.h"
#include "engine/ColorRect.h"
#include "engine/Director.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Arrange.h"
#include "game/debug/BarePage.h"
#include "game/debug/Fixtures.h"
#include "game/debug/screens/Rows.h"
#include "game/ui/PageFrame.h"
#include "game/ui/main/StackView.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Look.h"

namespace DebugScreens {

namespace {

// --- Of the lobby.

void showLevelBadges() {
    constexpr int HighestLevel = 90, Columns = 11;
    constexpr Vec2 Pitch{125, 110};
    const auto badges = Node::create();
    badges->setSize({Columns * Pitch.x, (HighestLevel / Columns + 1) * Pitch.y});
    for (int level = 1; level <= HighestLevel; ++level) {
        const Vec2 cell{static_cast<float>(level % Columns), static_cast<float>(level / Columns)};
        badges->addChild(PersonLevelIcon::create(level),
                         Vec2{(cell.x + 0.5f) * Pitch.x, badges->height() - (cell.y + 0.5f) * Pitch.y});
    }
    const Rect body = PageFrame::body();
    openBarePage("PersonLevelIcon").addChild(fit(badges, body.size()), pinTo(body, Anchor::Center));
}

void showMedal() {
    constexpr int Cups = 10'000;
    if (const auto medal = HonorRankMedal::CreateByCups(Cups))
        openBarePage("HonorRankMedal").addChild(medal, Director::center());
}

// The answer comes after a while, as from a server.
void showHonorButton() {
    constexpr Vec2 FromTopLeft{214, 82};
    const auto button = MainHeadHonorButton::Create();
    const Size screen = Director::size();
    openBarePage("MainHeadHonorButton")
        .addChild(button, Vec2{safeMargin().left + FromTopLeft.x, screen.height - FromTopLeft.y - 60});
    HonorItemListInstance();
    button->after(3, [] { Fixtures::play<GC_CUPS_INFO>("weapon/cups.json"); });
}

void showSkydiving() {
    constexpr int Parachute = 6009;
    openBarePage("Skydiving").addChild(createSkydiving(Parachute), Director::center())->player->setSkin("green");
}

void showSnow() {
    const auto snow = openBarePage("MainSnowEffect").addChild(std::make_shared<MainSnowEffect>(1));
    snow->setPosition(Director::size().at(Anchor::Top) - Vec2{0, 240});
    snow->playAnimate();
}

// Takes up the invitation with which the phone has opened the game.
void showDeepLink() {
    StackView& page = openBarePage("DeepLinkManager");
    const auto code = page.addChild(label(ReadyText(), {30}), Director::center() + Vec2{0, 100});
    page.addChild(ButtonFactory::createNormalRedLabelButton(
                      200, "open",
                      [code = code.get()] {
                          DeepLinkManager& links = GetDeepLinkManager();
                          links.checkCacheUrl();
                          if (auto invitation = links.getInvitationCode())
                              code->setMyString(ReadyText(i18n::text("邀请码: ") + invitation->pairs["code"]));
                      }),
                  Director::center());
}

// --- Of the match.

void showAttackStick() {
    constexpr int Rifle = 10002;
    const auto stick = openBarePage("JoystickAttack").addChild(classic::JoystickAttack::Create(), Director::center());
    if (const auto weapon = DataManager::getItemData(Rifle)) stick->SetWeapon(*weapon);
}

void showBuffs() {
    const auto buffs = Fixtures::read("weapon/buff.json");
    if (!buffs) return;
    GameManager::setSpectateing(false);
    openBarePage("FightInfoBuffs").addChild(std::make_shared<classic::FightInfoBuffs>());
    for (const Json& buff : buffs->items())
        EventManager::dispatchEvent(ADD_BUFF_ICON{.buffId = buff["buffId"].asInt(),
                                                  .iconId = buff["iconId"].toText(),
                                                  .descId = buff["descId"].toText(),
                                                  .keepTime = buff["keepTime"].asInt(),
                                                  .isRole = buff["isRole"].isTruthy(),
                                                  .isGun = buff["isGun"].isTruthy()});
}

void showMapItem() {
    const record::MapItem AirDrop{
        .id = 4004, .key = 268, .x = 5756, .y = 3961, .number = 1, .level = 1, .showLevel = 1};
    const auto item = openBarePage("MapItem").addChild(std::make_shared<classic::ItemNode>(AirDrop));
    item->setPosition(Director::center());
}

void addAllWalls(Node& root) {
    const Color seen = Color::hex(0xff3020).withAlpha(150);
    int tag = 0;
    for (const Rect& box : GameManager::getMapInfo()->getBoxList()) {
        root.addChild(classic::WallPrefab::Create(box.size()), box.center())->setTag(++tag);
        root.addChild(ColorRect::create(seen, box.size()), box.origin());
    }
}

// A whole battlefield, with all that stops a player.
void showMapWalls() {
    constexpr int Field = 1002, Fighting = 2;
    GameManager::setMapId(Field);
    if (!GameManager::preloadMap()) return;
    GameManager::setSceneState(Fighting);
    StackView& page = openBarePage("MapLayer");
    const Rect body = PageFrame::body();
    const Size field = GameManager::getMapContentSize();
    const float scale = body.height / field.height;
    const Vec2 corner{body.center().x - scale * field.width / 2, body.y};
    const auto root = page.addChild(Node::create(), {.at = corner, .scale = scale});
    const auto map = root->addChild(std::make_shared<classic::MapLayer>(&page));
    map->loadMap();
    addAllWalls(*root);
    if (const auto player = Fixtures::get<record::PlayerCombatInfo>("weapon/player.json"))
        GameManager::addPlayer(*player, map.get())->BodyAddTo(*root);
}

void openTutorialBattle() {
    Director::runningScene()->after(
        0.5f, [] { Director::replaceScene(LoadGameScene::create(LoadGameScene::Target::GameGuideScene)); });
}

constexpr Row PartRows[] = {
    {"level_badges", showLevelBadges, Developers},
    {"honor_medal", showMedal, OlderLobby},
    {"honor_button", showHonorButton, OlderLobby},
    {"skydiving", showSkydiving},
    {"snow", showSnow, Developers},
    {"deep_link", showDeepLink, Developers},
    {"item_card",
     [] { openBarePage("PropGuideDescribe").addChild(PropGuideDescribe::create(5019), Director::center()); },
     OlderLobby},
    {"attack_stick", showAttackStick, OlderLobby},
    {"buff_bar", showBuffs, OlderLobby},
    {"map_item", showMapItem, OlderLobby},
    {"map_obstacles", showMapWalls, Developers},
    {"match_guide", openTutorialBattle, OlderLobby},
};

} // namespace

std::span<const Row> partRows() { return PartRows; }

} // namespace DebugScreens
