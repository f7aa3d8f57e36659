#include "game/ui/ViewRoute.h"

#include <set>

#include "app/events/PlayerEvents.h"
#include "tests/support/StageTest.h"

namespace {
using Lines = std::vector<std::string>;
Lines story;

// Tells when it comes ("+key", with its argument), goes ("-key") and hears an event ("!key").
class Probe : public ViewContext {
public:
    using ViewContext::ViewContext;

    void OnEnterContext(const ViewArgs& args) override {
        ViewContext::OnEnterContext(args);
        Listen<CHANGE_GEM>([this] { story.push_back("!" + Key()); });
        const int* number = args.empty() ? nullptr : args.get<int>();
        story.push_back("+" + Key() + (number ? std::to_string(*number) : ""));
        if (args.empty() || number) return;
        if (const auto* next = args.get<std::string>()) ViewRoute::current().GoTo(*next, 5);
    }

    void OnExitContext() override {
        ViewContext::OnExitContext();
        story.push_back("-" + Key());
    }
};

std::shared_ptr<ViewContext> probe(std::string_view key) { return std::make_shared<Probe>(std::string(key)); }

std::shared_ptr<ViewContext> withHeaders(std::string_view key) {
    const auto chat = probe("Chat");
    chat->SetZOrder(1);
    return std::make_shared<Probe>(std::string(key), ViewContext::List{chat, probe("Team"), probe("Chat")});
}

class ViewRouteTest : public StageTest {
protected:
    ViewRouteTest() {
        story.clear();
        route->Run(scene(), {.rows = {{"Main", "Root", routeGroup},
                                      {"Menu", "Main", probe},
                                      {"Settings", "Menu", probe},
                                      {"Feedback", "Settings", probe},
                                      {"Friends", "Menu", probe},
                                      {"Letter", "Friends", probe},
                                      {"Battle", "Root", routeGroup},
                                      {"Fight", "Battle", withHeaders},
                                      {"Over", "Battle", probe}}});
    }

    Lines go(std::string_view key, const ViewArgs& args = {}) {
        story.clear();
        route->GoTo(key, args);
        return std::exchange(story, {});
    }

    std::shared_ptr<ViewRoute> route = ViewRoute::Create();
};

TEST_F(ViewRouteTest, EntersAndExitsOnlyWhatTheWayNeeds) {
    EXPECT_EQ(go("Feedback", 1), (Lines{"+Menu", "+Settings", "+Feedback1"}));
    EXPECT_EQ(go("Letter", 2), (Lines{"-Feedback", "-Settings", "+Friends", "+Letter2"}));
    EXPECT_EQ(go("Letter", 3), Lines{});
    allowWrongRoute("Nowhere");
    EXPECT_EQ(go("Nowhere"), Lines{});
    EXPECT_TRUE(logged("GoTo(Nowhere) fail!"));
    EXPECT_EQ(go("Menu", 4), (Lines{"-Letter", "-Friends"}));
    EXPECT_FALSE(route->IsActive("Letter"));
    EXPECT_EQ(go("Over"), (Lines{"-Menu", "+Over"}));
}

TEST_F(ViewRouteTest, HeadersComeAndGoWithTheirParentAtTheirOwnDepth) {
    EXPECT_EQ(go("Fight", 7), (Lines{"+Chat", "+Team", "+Fight7"}));
    const auto& roots = route->Get("Fight")->Root()->children();
    ASSERT_EQ(roots.size(), 2u);
    EXPECT_EQ(roots.back().get(), route->Get("Chat")->Root());
    EXPECT_EQ(go("Over"), (Lines{"-Chat", "-Team", "-Fight", "+Over"}));
    EXPECT_EQ(route->Get("Chat"), nullptr);
}

TEST_F(ViewRouteTest, AnEntryLeavesNothingToTheNext) {
    go("Settings");
    const Weak<Node> first = route->Get("Settings")->Root();
    go("Menu");
    go("Settings");
    EXPECT_FALSE(first);
    EventManager::dispatchEvent(CHANGE_GEM{});
    EXPECT_EQ(story, (Lines{"!Menu", "!Settings"}));
}

TEST_F(ViewRouteTest, CancelLeadsToTheParentOfAShownScreenOnly) {
    go("Letter");
    EXPECT_FALSE(route->Cancel("Settings"));
    EXPECT_FALSE(route->Cancel("Main"));
    EXPECT_EQ(story, Lines{});
    EXPECT_TRUE(route->Cancel("Letter"));
    EXPECT_EQ(story, Lines{"-Letter"});
}

TEST_F(ViewRouteTest, AScreenThatMissesItsArgumentsIsAnError) {
    allowWrongRoute("Letter");
    go("Letter", 2.5);
    EXPECT_EQ(loggedErrors().size(), 1u);
    go("Settings", 1);
    go("Friends");
    EXPECT_EQ(loggedErrors().size(), 1u);
}

TEST_F(ViewRouteTest, BackWalksTheHistory) {
    go("Menu");
    go("Settings");
    go("Friends");
    route->Back();
    route->Back();
    EXPECT_EQ(story, (Lines{"-Friends", "+Settings", "-Settings"}));
    route->Back();
    route->Back();
    EXPECT_TRUE(route->IsActive("Menu"));
    EXPECT_TRUE(logged("queue length is zero 1"));
}

TEST_F(ViewRouteTest, ANavigationFromInsideAnEntryWaitsItsTurn) {
    EXPECT_EQ(go("Settings", std::string("Friends")), (Lines{"+Menu", "+Settings", "-Settings", "+Friends5"}));
    EXPECT_EQ(go("Over"), (Lines{"-Friends", "-Menu", "+Over"}));
}

TEST_F(ViewRouteTest, NothingOpensAfterTheExit) {
    go("Settings");
    route->Exit();
    EXPECT_EQ(story, (Lines{"-Settings", "-Menu"}));
    EXPECT_TRUE(scene().children().empty());
    EXPECT_EQ(go("Menu"), Lines{});
}

// A screen that names itself otherwise than its row could never be opened.
TEST(RouteTable, EveryRowMakesItsOwnKeyOnceBelowAnEarlierRow) {
    for (const RouteTable& table : {gameRoutes(), developerRoutes()}) {
        const Sandbox sandbox;
        std::set<std::string_view> keys{RouteTable::RootKey};
        for (const RouteRow& row : table.rows) {
            EXPECT_TRUE(keys.contains(row.parent)) << row.key;
            EXPECT_TRUE(keys.insert(row.key).second) << row.key;
            EXPECT_EQ(row.create(row.key)->Key(), row.key);
        }
        EXPECT_TRUE(keys.contains("BattleGameLookView"));
        EXPECT_NE(keys.contains("MainView"), keys.contains("MainViewDeprecated"));
    }
}
} // namespace
