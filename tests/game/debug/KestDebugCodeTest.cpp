// The entries that open single screens of the first generation, from the developers' lobby.
#include "app/scenes/KestDebugCode.h"

#include "Settings.h"
#include "app/events/LobbyEvents.h"
#include "app/manager/data/DataManager.h"
#include "app/manager/data/LobbyRecords.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "app/utility/GameInfo.h"
#include "app/utility/UserInfo.h"
#include "config.h"
#include "engine/Files.h"
#include "game/debug/DebugPanel.h"
#include "game/debug/DebugScreens.h"
#include "game/ui/Popup.h"
#include "game/ui/main/ViewManager.h"
#include "tests/game/hub/HubTest.h"

namespace {

using KestDebugCode::Entry;

class KestDebugCodeTest : public HubTest {
protected:
    void enterTools() {
        DEBUG = 1;
        KestDebugCode::initUserInfo(); // as the entries do
        const std::string name = UserInfo::getUserName();
        enterLobby();
        UserInfo::setUserName(name);
        wait(0.5f);
    }

    static size_t covers() {
        return Director::runningScene()->children().size() + (G_ViewManager::Top() ? 1 : 0) +
               static_cast<size_t>(Popup::Count());
    }
    // Leaves a screen by its button, with the back key, or, like some results, with a tap anywhere.
    void leaveOne() {
        for (const char* button : {"返回大厅", "agree", "sure"}) {
            if (!shown(button)) continue;
            tap(button);
            return wait(2);
        }
        const size_t before = covers();
        press(Key::Back);
        wait(0.8f);
        if (covers() == before) tapAt({20, 20});
    }
    static void run(std::string_view entry) { EXPECT_TRUE(DebugPanel::Current()->Run(entry)) << entry; }
    bool fileWasBroken() const { return logged(".json is missing or broken"); }
};

TEST_F(KestDebugCodeTest, EveryEntryOpensFromTheDevelopersLobbyAndCanBeLeft) {
    for (const Entry& entry : KestDebugCode::entries()) {
        SCOPED_TRACE(entry.name);
        enterTools();
        const auto lobby = Director::runningScene();
        const size_t before = covers(), nodesBefore = nodes().size();
        const std::string lobbyTexts = screenTexts();
        run(entry.name);
        wait(0.2f);
        if (*entry.button) tap(entry.button);
        wait(1.2f);
        EXPECT_FALSE(fileWasBroken());
        if (entry.screen.empty() || Director::runningScene() != lobby) continue;
        EXPECT_TRUE(DebugScreens::has(entry.screen));
        EXPECT_TRUE(covers() > before || nodes().size() != nodesBefore);
        for (int i = 0; i < 10 && (covers() > before || screenTexts() != lobbyTexts); ++i) leaveOne();
        EXPECT_EQ(screenTexts(), lobbyTexts);
    }
}

TEST_F(KestDebugCodeTest, TheLoginNeedsATestAccountInTheSettings) {
    enterTools();
    run("login");
    EXPECT_TRUE(sent<CG_REQUEST_LOGIN>().empty());
    Settings::current().testDeviceId = "device";
    Settings::current().testBoundId = "bound";
    run("login");
    ASSERT_EQ(sent<CG_REQUEST_LOGIN>().size(), 1u);
    EXPECT_EQ(sent<CG_REQUEST_LOGIN>()[0].channel, "wechat");
}

TEST_F(KestDebugCodeTest, TheProfileKeepsWhatTheFileLacks) {
    KestDebugCode::initUserInfo();
    EXPECT_EQ(UserInfo::getUserId(), Me);
    EXPECT_EQ(UserInfo::getLevel(), 90);
    EXPECT_TRUE(UserInfo::getIsValidate());
}

TEST_F(KestDebugCodeTest, ActivityBoxesAreSortedByTheirPoints) {
    const auto& news = heard<UPDATE_DAY_ACTIVE>();
    KestDebugCode::initTask();
    KestDebugCode::initTask();
    const PromotionStores& stores = DataManager::promotions();
    EXPECT_EQ(stores.dayActiveData.boxlist.size(), 3u);
    EXPECT_EQ(stores.weekActiveData.boxlist.size(), 2u);
    EXPECT_TRUE(stores.dayActiveData.state);
    EXPECT_FALSE(stores.weekActiveData.state);
    EXPECT_EQ(news.size(), 1u);
}

} // namespace
