#include "app/layer/guide/GuideManager.h"
#include "app/layer/guide/view/GameStartGuideLayer.h"
#include "app/layer/guide/view/SeasonGuidLayer.h"
#include "app/layer/guide/view/SkinGuidLayer.h"
#include "game/utility/SceneRoots.h"
#include "tests/support/ClientTest.h"
#include "varogame/UIButton.h"

namespace {
using Types = GuideManager::Types;

class PageGuidesTest : public ClientTest {
protected:
    PageGuidesTest() {
        G_Utility::SetGameScene(&scene());
        _screen = show(Node::create());
    }

    template <class Layer>
    static void start(Types type) {
        GetGuideInstance().startGuide(std::make_shared<Layer>(GuideViewModule::createLayer(type)));
    }
    std::shared_ptr<UIButton> addButton(Vec2 at) {
        const auto button = _screen->addChild(UIButton::create([this] { ++taps; }), at);
        button->initNode(Node::create({80, 80}));
        return button;
    }
    static int step() { return GetGuideInstance().NowGuide() ? GetGuideInstance().NowGuide()->getStep() : -1; }

    int taps = 0;

private:
    std::shared_ptr<Node> _screen;
};

TEST_F(PageGuidesTest, TheSeasonGuideGoesOnWithATapAnywhereButOnItsButtons) {
    const auto button = addButton({600, 300});
    start<SeasonGuidLayer>(Types::Season);
    for (const int lit : {0, 1, 3}) GetGuideInstance().CacheNode(button.get(), Types::Season, lit);
    GuideManager::Play();
    tapAt({100, 100});
    EXPECT_EQ(step(), 0);
    tap(*button);
    EXPECT_EQ(taps, 1);

    GuideManager::NextStep();
    GuideManager::Play();
    EXPECT_TRUE(shown("通过参加比赛获得赛季经验"));
    tapAt({100, 100});
    EXPECT_EQ(step(), 2) << "which has nothing to light";
    tap(*button);
    EXPECT_EQ(taps, 2) << "so the page is free";
    GuideManager::NextStep();
    GuideManager::Play();
    GetGuideInstance().NowGuide()->setEnableClick(false);
    tapAt({100, 100});
    EXPECT_EQ(step(), 3);
    GetGuideInstance().NowGuide()->setEnableClick(true);
    tapAt({100, 100});
    EXPECT_EQ(step(), -1);
    EXPECT_TRUE(sent().empty());
}

TEST_F(PageGuidesTest, TheOthersLeaveTheTapsToTheLitControl) {
    const auto button = addButton({600, 300}), other = addButton({900, 300});
    start<SkinGuidLayer>(Types::Custom);
    GuideManager::cacheCustomButton(button.get());
    GuideManager::Play();
    tap(*other);
    EXPECT_EQ(taps, 0);
    tap(*button);
    EXPECT_EQ(taps, 1);
    GuideManager::NextStep();
    GuideManager::Play();
    EXPECT_EQ(step(), -1);

    start<GameStartGuideLayer>(Types::None);
    GetGuideInstance().CacheNode(button.get(), Types::None, 0);
    GuideManager::Play();
    GuideManager::NextStep();
    GuideManager::Play();
    EXPECT_EQ(step(), 1) << "until its owner closes it";
    tap(*other);
    EXPECT_EQ(taps, 2);
}

} // namespace
