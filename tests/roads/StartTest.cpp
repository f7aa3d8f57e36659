#include "app/manager/NetworkManager.h"
#include "app/scenes/LoginScene.h"
#include "engine/Clock.h"
#include "tests/support/PlayedGame.h"

namespace {

class StartTest : public PlayedGame {
protected:
    bool reachesLogin() {
        return waitUntil([this] { return findOfType<LoginScene>() && NetworkManager::isConnecting(); }, 30);
    }
};

TEST_F(StartTest, TheDocumentsLeadToAnOpenLinkAlsoAfterAFailedAndASlowOne) {
    documents().answerNext("/V/", {500});
    documents().delayNext("/state", 3);
    start();
    await("Try Again");
    tap("Try Again");
    EXPECT_TRUE(reachesLogin()) << screenTexts();
    EXPECT_GT(Clock::now(), Sandbox::StartTime + 3);

    restart();
    EXPECT_TRUE(reachesLogin()) << screenTexts();
}

} // namespace
