#include "app/events/LobbyEvents.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "app/utility/GameInfo.h"
#include "app/utility/UserInfo.h"
#include "game/ControllerMessages.h"
#include "game/guide/GuideInfomationBar.h"
#include "game/guide/GuideLayerView.h"
#include "game/guide/GuideLayerViewData.h"
#include "game/guide/GuideUnLockDialog.h"
#include "game/ui/main/MainViewModule.h"
#include "tests/support/ClientTest.h"
#include "varogame/UIButton.h"

namespace {
using Step = GuideLayerViewData::ViewStepID;

class StepGuideTest : public ClientTest {
protected:
    StepGuideTest() {
        MVC::CreateQueue(G_GameDefined::MsgHead::Controller);
        _hub = controller::receive<controller::moveJoystickEnable>([this](const auto& m) { canWalk = m.enable; });
    }

    GuideLayerViewData& guide = GuideLayerViewData::getInstance();
    bool canWalk = true;

private:
    Connection _hub;
};

TEST_F(StepGuideTest, TheRecordIsSavedWithEachGroup) {
    MainViewModule::get().setNewGuide(Json::object({{"onlyTheServerKnows", 7}}));
    std::vector<int> saved;
    for (int i = 0; i < 12; ++i) {
        guide.proceedNextStep();
        for (const auto& message : sent<CG_UPDATE_NEW_GUIDE>()) {
            const Json record = *Json::parse(message.newGuide);
            EXPECT_EQ(record["onlyTheServerKnows"].asInt(), 7);
            saved.push_back(record["mainGuideStep"].asInt());
        }
        clearSent();
    }
    EXPECT_EQ(saved, (std::vector<int>{20001, 30001, 40001, 50001, 99999}));
}

TEST_F(StepGuideTest, AMandatoryStepLetsOnlyTheLitControlBeTouched) {
    GameInfo::setNeedValidate(true);
    int taps = 0;
    const auto cover = show(UIButton::create([&] { ++taps; }), {.at = Director::center()});
    cover->initNode(Node::create(Director::size()));
    const auto overlay = show(GuideLayerView::Create());
    const float w = Director::size().width;
    struct Case {
        int step;
        Vec2 inside, beside;
    };
    const Vec2 c = Director::center();
    for (const auto& [step, inside, beside] : {Case{Step::EquipmentStep3, c + Vec2{140, 190}, c + Vec2{145, 190}},
                                               Case{Step::LotteryStep1, {w - 86, c.y - 30}, {w - 86, c.y + 75}}}) {
        taps = 0;
        guide.setGuideStep(step);
        EXPECT_FALSE(canWalk);
        tapAt(beside);
        EXPECT_EQ(taps, 0) << step;
        wait(1.5f);
        tapAt(inside);
        EXPECT_EQ(taps, 1) << step;
    }
    UserInfo::setIsValidate(true);
    overlay->UpdateView();
    tapAt({w - 86, c.y + 75});
    EXPECT_EQ(taps, 2);

    guide.setGuideStep(Step::CampsiteStep1);
    EXPECT_TRUE(canWalk);
    tapAt({30, 30});
    EXPECT_EQ(taps, 3);
    guide.setGuideStep(Step::CampsiteStep2);
    const auto next = GuideLayerView::Create();
    overlay->removeFromParent();
    show(next);
    EXPECT_FALSE(canWalk) << "the main menu has replaced the layer";
    next->removeFromParent();
    EXPECT_TRUE(canWalk) << "whoever leaves a step unfinished can still walk";
}

TEST_F(StepGuideTest, TheBarLeadsTheWayRemindsAndEndsTheGuide) {
    guide.setNeedGuide(true);
    const auto& leads = heard<MainMapGoto>();
    const auto& completed = heard<GUIDE_COMPLETED>();
    const auto bar = show(GuideInfomationBar::Create());
    bar->UpdateView();
    for (const int step : {Step::EquipmentStep1, Step::EquipmentStep2, Step::AdventureStep1, Step::CampsiteStep1}) {
        guide.setGuideStep(step);
        EXPECT_TRUE(shown(GuideLayerViewData::guideDisposition(step).content));
        tap("guideBar");
    }
    ASSERT_EQ(leads.size(), 3u);
    EXPECT_EQ(leads[0].type, G_GameDefined::TriggerTypes::Equip);
    EXPECT_EQ(leads[1].type, G_GameDefined::TriggerTypes::Dungeon);
    EXPECT_EQ(leads[2].type, G_GameDefined::TriggerTypes::Skin);

    frames(800);
    guide.setGuideStep(Step::AdventureStep2);
    frames(900);
    EXPECT_FALSE(shown("tipNode"));
    frames(2);
    EXPECT_TRUE(shown("tipNode"));
    wait(5.1f);
    EXPECT_FALSE(shown("tipNode"));

    guide.proceedNextStep();
    EXPECT_EQ(completed.size(), 1u);
    EXPECT_FALSE(guide.isNeedGuide());
}

TEST_F(StepGuideTest, TheNewsOfAnUnlockedFeatureCloseWithTheFirstTapAfterTheyHavePoppedUp) {
    for (const auto& [matches, names] :
         {std::pair{1, Names{"装备功能"}}, {2, {"转盘功能"}}, {3, {"组队", "装备-强化"}}, {5, {}}}) {
        const auto news = show(GuideUnLockDialog::Create(matches));
        news->PopUp();
        tapAt({20, 20});
        EXPECT_TRUE(news->isOnStage());
        wait(0.5f);
        for (const auto& name : names) EXPECT_TRUE(shown(name)) << name;
        EXPECT_EQ(findAll("#ui_guide_ unlock_namebg.png").size(), names.size());
        tapAt({20, 20});
        EXPECT_FALSE(news->isOnStage());
    }
}

} // namespace
