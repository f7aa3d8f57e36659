#include "game/guide/GuideModule.h"

#include "app/messages_cn/login/LoginMessages.h"
#include "game/ui/guide/GuideDialog.h"
#include "game/ui/main/MainViewModule.h"
#include "tests/support/ClientTest.h"
#include "varogame/UIButton.h"

namespace {
using namespace GuideDefined;

class GuideModuleTest : public ClientTest {
protected:
    GuideModuleTest() {
        MainViewModule::get().setNewGuide(Json::object({{"mainGuideStep", 99999}}));
        guide->SetRoot(&scene());
    }

    size_t cards() const { return findAll("#ui_guide_card.png").size(); }
    // What the latest save holds.
    std::string saved() const {
        const auto messages = sent<CG_UPDATE_NEW_GUIDE>();
        if (messages.empty()) return {};
        const Json record = *Json::parse(messages.back().newGuide);
        EXPECT_EQ(record["mainGuideStep"].asInt(), 99999) << "the rest of the record stays";
        return record["keyPoints"].asString();
    }
    std::shared_ptr<UIButton> addButton(Vec2 at) {
        const auto button = show(UIButton::create([this] { ++taps; }), {.at = at});
        button->initNode(Node::create({80, 80}));
        return button;
    }

    std::shared_ptr<GuideModule> guide = GuideModule::Create();
    int taps = 0;
};

TEST_F(GuideModuleTest, TheWheelIsAllThatCanBeTouchedUntilItIsOpened) {
    const auto wheel = addButton({1200, 450});
    const auto other = addButton({200, 450});
    const auto close = addButton({1200, 700});
    guide->SetData("11");
    guide->CacheLottery(wheel.get());
    guide->CacheLottery(close.get());
    guide->CheckMain();
    guide->CheckMain();
    wait(0.5f);
    EXPECT_EQ(cards(), 1u);
    tap(*other);
    EXPECT_EQ(taps, 0);
    tap(*wheel);
    EXPECT_EQ(taps, 1);

    guide->NextLottery();
    EXPECT_EQ(cards(), 0u);
    EXPECT_FALSE(close->isVisible());
    guide->NextLottery();
    EXPECT_FALSE(guide->FinishBattle());
    EXPECT_TRUE(sent().empty());
    EXPECT_TRUE(guide->FinishLottery());
    EXPECT_TRUE(close->isVisible());
    EXPECT_EQ(saved(), "1,11");
    guide->CheckMain();
    EXPECT_EQ(cards(), 0u);
}

TEST_F(GuideModuleTest, AMaskWhoseButtonHasGoneHoldsNobody) {
    const auto other = addButton({200, 450});
    {
        const auto wheel = addButton({1200, 450});
        guide->CacheLottery(wheel.get());
        guide->CheckMain();
        wheel->removeFromParent();
    }
    frames(2);
    tap(*other);
    EXPECT_EQ(taps, 1);
}

TEST_F(GuideModuleTest, TheCampIsSpokenOfOnceForAFirstHeroAndOnceForALevel) {
    guide->SetData("11,x,,11");
    guide->CheckSkin(0);
    EXPECT_TRUE(guide->IsNowType(Types::None));
    guide->CheckSkin(3);
    EXPECT_EQ(cards(), 0u);
    guide->CheckSkin();
    EXPECT_EQ(saved(), "11,12");
    EXPECT_TRUE(shownPart("Upgrade a weapon"));
    wait(5.1f);
    EXPECT_EQ(cards(), 0u);
}

TEST_F(GuideModuleTest, ABattlesCardShowsOnce) {
    guide->CheckGame();
    wait(3);
    guide->CheckGame();
    EXPECT_EQ(cards(), 1u);
    wait(2.1f);
    EXPECT_EQ(cards(), 0u);
    EXPECT_TRUE(guide->FinishBattle());
    EXPECT_EQ(saved(), "21");
}

} // namespace
