#include "app/layer/result/main/LevelUpLayer.h"

#include "app/layer/HelpLayer.h"
#include "app/layer/LoadingLayer.h"
#include "app/layer/result/main/MainResultManager.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "game/ui/Popup.h"
#include "tests/support/ClientTest.h"
#include "varogame/UIButton.h"

namespace {

class LevelUpLayerTest : public ClientTest {
protected:
    bool isOpen() const { return shown("#pb_level_bg.png"); }
};

TEST_F(LevelUpLayerTest, CanBeLeftOnceItHasSaidEverything) {
    struct Case {
        int level;
        bool unlocks;
        float until;
    };
    for (const auto& [level, unlocks, until] : {Case{6, false, 1.3f}, Case{7, true, 1.7f}}) {
        LevelUpLayer::show(level - 1, level);
        wait(until - 0.1f);
        EXPECT_FALSE(shown("ok"));
        press(Key::Back);
        EXPECT_TRUE(isOpen());
        wait(0.2f);
        EXPECT_EQ(shown("Unlocked: Minigun"), unlocks);
        tap("ok");
        EXPECT_FALSE(isOpen());
    }
}

TEST_F(LevelUpLayerTest, ShowsOnceWhatSeveralMessagesHaveBrought) {
    const auto showNext = [] { MainResultManager::getInstance().checkResult(); };
    deliver(GC_LEVEL_UP{.from = 3, .to = 3, .curExp = 20, .maxExp = 100});
    showNext();
    EXPECT_FALSE(isOpen()) << "the level hasn't changed";
    deliver(GC_LEVEL_UP{.from = 3, .to = 4, .maxExp = 100});
    deliver(GC_LEVEL_UP{.from = 4, .to = 6, .maxExp = 100});
    showNext();
    EXPECT_TRUE(shown("3"));
    wait(2);
    EXPECT_TRUE(shown("6"));
    tap("ok");
    deliver(GC_GAME_OVER_GRADE{.oldGrade = 35, .curGrade = 41});
    deliver(GC_GAME_OVER_GRADE{.oldGrade = 41, .curGrade = 35});
    showNext();
    EXPECT_FALSE(Popup::IsAnyShown()) << "won and lost again";
}

TEST_F(LevelUpLayerTest, NothingBeneathTheseIsTouched) {
    int taps = 0;
    const auto button = show(UIButton::create([&taps] { ++taps; }), {.at = Vec2{200, 200}});
    button->setSize({100, 100});
    const auto tapButton = [this] { tapAt({200, 200}); };

    std::make_shared<HelpLayer>("vip_description", "")->popup();
    tapButton();
    EXPECT_TRUE(shown("vip_description")) << "only the cross closes it";
    tap("close");
    EXPECT_EQ(taps, 0);
    const auto cover = show(std::make_shared<LoadingLayer>(Size{300, 300}), {.at = Vec2{}});
    tapButton();
    EXPECT_EQ(taps, 0);
    cover->setPosition({400, 400});
    tapButton();
    EXPECT_EQ(taps, 1);
}

} // namespace
