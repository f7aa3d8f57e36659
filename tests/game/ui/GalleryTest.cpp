// Opens every row of the table of screens, and the screens before the login, on each shape of screen.
// PICTURES=folder keeps a picture of each.
#include "app/layer/LoadingSign.h"
#include "app/messages_cn/AccountRecords.h"
#include "app/scenes/LoadGameScene.h"
#include "app/scenes/LoginScene.h"
#include "app/utility/GameInfo.h"
#include "app/utility/UserInfo.h"
#include "config.h"
#include "engine/Reach.h"
#include "engine/ui/ClipRect.h"
#include "engine/ui/Control.h"
#include "game/ClientConfig.h"
#include "game/ControllerMessages.h"
#include "game/GameDefined.h"
#include "game/debug/screens/Rows.h"
#include "game/prefab/map/info/MapTables.h"
#include "game/ui/equipment/data/EquipModule.h"
#include "game/ui/level/LevelViewModule.h"
#include "game/ui/main/StackView.h"
#include "game/ui/main/ViewManager.h"
#include "game/utility/SceneRoots.h"
#include "tests/game/hub/HubTest.h"
#include "varogame/Globe.h"
#include "varogame/UIButton.h"

namespace {

constexpr int LastDungeon = LevelViewModule::Tutorial + 10;
constexpr float SmallestFont = 13;
constexpr Size Shapes[] = {{1024, 768}, {1334, 750}, {1600, 720}};

bool isClipped(const Node& node) {
    return node.parent() && (dynamic_cast<const ClipRect*>(node.parent()) || isClipped(*node.parent()));
}

bool isOnMap(const Node& node) {
    const auto& map = G_GameDefined::slots().PrefabRoot;
    return map && node.isBelow(*map);
}

class Gallery : public HubTest {
protected:
    static bool isInReach(const Node& node) {
        const Rect screen{0, 0, Director::size().width, Director::size().height};
        return node.isVisibleAll() && screen.contains(node.worldBox().center());
    }

    static bool isTapped(const Node& node) {
        return node.isOnStage() && isInReach(node) && Input::reaches(node, node.worldBox().center());
    }

    void look(std::string_view name, Size shape, const std::function<void()>& open) {
        const std::string title = fmt::format("{}_{}", name, shape.width);
        SCOPED_TRACE(title);
        DEBUG = 0;
        useScreen(shape);
        open();
        wait(1.6f);
        picture(title);
        EXPECT_EQ(standIns(), Names{});
        for (const Node* node : nodes()) {
            expectReadable(*node);
            if (node->name() == "dialogCard" && node->isVisibleAll()) expectWithinCard(*node);
        }
    }

    void lobbyOfAVeteran() {
        UserInfo::setUserName(DebugScreens::LongName);
        UserInfo::setLevel(126);
        UserInfo::setMaxExp(900);
        UserInfo::setExp(400);
        UserInfo::setUserGold(DebugScreens::Largest);
        UserInfo::setUserGem(999'999);
        UserInfo::setMedicine(9999);
        LevelViewModule::get().SetData({.userInfo = {.maxRaidsId = LastDungeon - 1, .maxRaidsLv = 3}});
        enterLobby();
        GC_ACCEPT_FRIEND_INFO team = teamWithHazel();
        team.partnerInfos.front().nickname = DebugScreens::LongName;
        deliver(team);
        record::PlayerSceneInfo partner = player(Hazel, {1080, 600});
        partner.nickname = DebugScreens::LongName;
        deliver(GC_ADD_PLAYER_SCENE{.players = {partner}});
    }

    // The screen boxes of each sign, of each portal with its name, and of the table with its name.
    std::vector<Rect> places() const {
        const Vec2 camera = -G_Utility::FollowCameraRect().origin();
        std::vector<Rect> places{find("#img_main_table.png")->worldBox(), find("#autoTeam_2_en.png")->worldBox(),
                                 find("(0/2)")->worldBox()};
        for (const MapTrigger& trigger : MapTables::map_main().triggerAnimLayer) {
            constexpr float Name = 45; // under the portal
            if (trigger.type == MapTrigger::AutoTeam) continue;
            const bool isPortal = trigger.type >= G_GameDefined::TriggerTypes::Sports;
            const Rect& rect = trigger.rect;
            places.push_back({camera.x + rect.x, camera.y + rect.y - (isPortal ? Name : 0), rect.width,
                              rect.height + (isPortal ? Name : 0)});
        }
        return places;
    }

    // In view from the entrance, and under no button, card or stick.
    void expectPlacesInView() const {
        const Rect screen{{}, Director::size()};
        for (const Rect& place : places()) {
            SCOPED_TRACE(fmt::format("{:.0f},{:.0f}", place.x, place.y));
            EXPECT_TRUE(screen.contains({place.x, place.y}) && screen.contains({place.right(), place.top()}));
            for (const Node* node : nodes()) {
                const bool covers = dynamic_cast<const Control*>(node) || node->parent() == find("newcomerHint") ||
                                    node == find("#joystick_bg_left2.png");
                const Rect box = node->worldBox();
                if (covers && node->isVisibleAll() && !isOnMap(*node) && box.width < screen.width / 2) {
                    EXPECT_FALSE(place.intersects(box)) << node->name();
                }
            }
        }
    }

    // A key cap lies on its button or beside it, but on no other button.
    void expectOnItsButton(const Node& cap) const {
        const auto isButton = [](const Node* node) { return dynamic_cast<const UIButton*>(node) != nullptr; };
        const Node* control = cap.parent();
        const auto isPart = [&](const Node* node) { return node == control || node->isBelow(*control); };
        while (std::ranges::none_of(nodes(), [&](const Node* node) { return isButton(node) && isPart(node); }))
            control = control->parent();
        for (const Node* node : nodes()) {
            const bool isOther = isButton(node) && !isPart(node) && !isOnMap(*node) && node->isVisibleAll();
            if (!isOther || node->width() >= Director::size().width) continue;
            EXPECT_FALSE(node->worldBox().contains(cap.worldBox().center())) << node->name();
        }
    }

private:
    // All buttons lie within the card, except the close button at its corner.
    void expectWithinCard(const Node& card) const {
        const Rect inside = card.worldBox();
        for (const Node* node : nodes()) {
            if (!dynamic_cast<const UIButton*>(node) || !node->isBelow(card) || isClipped(*node)) continue;
            const Rect box = node->worldBox();
            if (box.contains({inside.right() - 8, inside.top() - 8}) || box.width >= inside.width) continue;
            EXPECT_GE(box.y, inside.y + 14) << node->name();
            EXPECT_TRUE(box.x >= inside.x && box.right() <= inside.right()) << node->name();
        }
    }

    // What is clipped or stands on the map may be partly out of view, and a shield may be larger than the screen.
    void expectReadable(const Node& node) const {
        const auto* label = dynamic_cast<const Label*>(&node);
        const bool counts = label ? !label->getString().empty() : dynamic_cast<const UIButton*>(&node) != nullptr;
        if (!counts || !node.isVisibleAll()) return;
        const std::string what = label ? label->getString() : node.name();
        if (label) {
            EXPECT_GE(label->shownFontSize(), SmallestFont) << what;
        }
        const Rect box = node.worldBox();
        const Size screen = Director::size();
        if (isClipped(node) || isOnMap(node) || box.width >= screen.width) return;
        EXPECT_TRUE(box.x >= 0 && box.y >= 0 && box.right() <= screen.width && box.top() <= screen.height) << what;
    }
};

class GalleryOf : public Gallery, public testing::WithParamInterface<DebugScreens::Group> {};

TEST_P(GalleryOf, Screens) {
    for (const Size shape : Shapes) {
        for (const DebugScreens::Row& row : GetParam().rows) {
            look(row.name, shape, [&] {
                lobbyOfAVeteran();
                row.open();
            });
        }
    }
}

// Presses the controls of each screen, and of what they open, with a silent server. Nothing may crash or lead nowhere.
TEST_P(GalleryOf, Buttons) {
    constexpr int MostOfAScreen = 12;
    std::set<std::string> pressed; // a control that many screens have counts once
    const auto pressNext = [&] {
        for (const Node* node : nodes()) {
            const auto* control = dynamic_cast<const Control*>(node);
            if (!control || !control->isEnabled() || !isInReach(*node)) continue;
            const Vec2 place = node->worldBox().center();
            const std::string kind = typeid(*node).name();
            if (!pressed.insert(fmt::format("{} {} {:.0f} {:.0f}", kind, node->name(), place.x / 20, place.y / 20))
                     .second)
                continue;
            tapAt(place);
            wait(0.4f);
            return true;
        }
        return false;
    };
    useScreen(Shapes[1]);
    for (const DebugScreens::Row& row : GetParam().rows) {
        SCOPED_TRACE(row.name);
        DEBUG = 0;
        Globe::set(EquipModule::Create()); // a tap may have ended the session
        lobbyOfAVeteran();
        row.open();
        wait(1);
        for (int i = 0; i < MostOfAScreen && pressNext(); ++i) {
        }
    }
}

// Over a page that is open, a screen keeps both taps and the back key to itself from the first moment on, or, as a
// notice does, leaves both to the page.
TEST_P(GalleryOf, NothingBeneathHearsTapsOrTheBackKey) {
    useScreen(Shapes[1]);
    for (const DebugScreens::Row& row : GetParam().rows) {
        if (row.reach == DebugScreens::Developers) continue;
        SCOPED_TRACE(row.name);
        DEBUG = 0;
        lobbyOfAVeteran();
        DebugScreens::open("tasks");
        wait(0.5f);
        const Weak<Node> page = G_ViewManager::Top(), lobby = &scene();
        std::vector<Weak<Node>> controls;
        for (Node* node : nodes()) {
            if (dynamic_cast<Control*>(node) && node->isBelow(*page) && isTapped(*node)) controls.emplace_back(node);
        }
        ASSERT_FALSE(controls.empty());

        row.open();
        if (LoadingSign::isShown()) continue; // the back key also closes a screen that waits for the server
        std::string taps;
        for (const float moment : {0.05f, 0.5f, 1.f}) {
            wait(moment);
            taps += std::ranges::any_of(controls, [](const auto& node) { return node && isTapped(*node); }) ? 'y' : 'n';
        }
        press(Key::Back);
        if (lobby != &scene()) continue; // it led out of the lobby
        EXPECT_EQ(taps, page && page->isOnStage() ? "nnn" : "yyy");
    }
}

INSTANTIATE_TEST_SUITE_P(, GalleryOf, testing::ValuesIn(DebugScreens::groups()),
                         [](const auto& group) { return std::string(group.param.name); });

TEST_F(Gallery, Start) {
    const auto start = [&](const char* state, int status) {
        startApp();
        web().serve(ServerStateUrl, state, status);
    };
    const Json closed = Json::object({{"isClose", 1}, {"closeContent", DebugScreens::chineseNotice()}});
    for (const Size shape : Shapes) {
        look("load_lobby", shape, [] { Director::replaceScene(LoadGameScene::create()); });
        look("load_refused", shape, [&] { start("", 503); });
        look("load_closed", shape, [&] { start(closed.dump().c_str(), 200); });
        link().answerToOpen.reset();
        look("load_slow", shape, [&] {
            startApp();
            ASSERT_TRUE(waitUntil([&] { return shown("ConnectingSlowly"); }, 30));
            EXPECT_GT(find("ConnectingSlowly")->worldBox().y, find("visitor")->worldBox().top());
        });
    }
}

TEST_F(Gallery, Login) {
    const auto login = [&](const char* server, const Names& modes) {
        G_ClientConfig::values().Server = server;
        GameInfo::setLoginModes(modes);
        show(LoginScene::create());
    };
    const Names all{"visitor", "sdk_jg", "wechat"};
    for (const Size shape : Shapes) {
        look("login_one", shape, [&] { login("prod", {"visitor"}); });
        look("login_three", shape, [&] { login("prod", all); });
        look("login_consent", shape, [&] { login("audit", all); });
    }
}

TEST_F(Gallery, NewcomersLobby) {
    for (const Size shape : Shapes) {
        look("hub_newcomer", shape, [&] {
            enterLobby();
            frames();
            ASSERT_TRUE(shown("(0/2)"));
            expectPlacesInView();
        });
        look("dungeons_newcomer", shape, [&] {
            enterLobby();
            stepInto(G_GameDefined::TriggerTypes::Dungeon);
        });
        look("dungeons_solo_or_duo", shape, [&] {
            enterLobby();
            stepInto(G_GameDefined::TriggerTypes::Dungeon);
            wait(0.6f);
            tap("dungeon1");
        });
    }
}

TEST_F(Gallery, KeyCaps) {
    for (const Size shape : Shapes) {
        for (const char* fight : {"battle_fight", "classic_fight"}) {
            look(fight, shape, [&] {
                lobbyOfAVeteran();
                DebugScreens::open(fight);
            });
            ASSERT_TRUE(shown("keyCap"));
            for (const Node* cap : findAll("keyCap")) expectOnItsButton(*cap);
        }
    }
}

// The button moves with the map, as the places do, so this holds wherever the hero stands.
TEST_F(Gallery, DoorButton) {
    enterLobby();
    for (const int type : {G_GameDefined::TriggerTypes::Skin, G_GameDefined::TriggerTypes::Rank,
                           G_GameDefined::TriggerTypes::Equip, G_GameDefined::TriggerTypes::Battlecampsite}) {
        controller::post(controller::TrggerIn{type});
        frames(2);
        ASSERT_TRUE(shown("trigger"));
        for (const Rect& place : places()) EXPECT_FALSE(place.intersects(find("trigger")->worldBox())) << type;
        controller::post(controller::TrggerOut{type});
    }
}

TEST_F(Gallery, LockedDungeon) {
    for (const Size shape : Shapes) {
        look("dungeons_locked", shape, [&] {
            lobbyOfAVeteran();
            stepInto(G_GameDefined::TriggerTypes::Dungeon);
            wait(0.6f);
            tap("dungeon10");
        });
    }
}

} // namespace
