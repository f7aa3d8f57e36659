#include "app/layer/guide/GuideManager.h"
#include "engine/Scene.h"
#include "game/ui/Popup.h"
#include "game/ui/dialog/Dialog.h"
#include "tests/game/hub/HubTest.h"
#include "varogame/UIButton.h"

namespace {
using GuidedHubTest = HubTest;

TEST_F(GuidedHubTest, AQuestionCanBeAnsweredOverAGuide) {
    enterLobby();
    const auto control = scene().addChild(UIButton::create(), Vec2{600, 300});
    GetGuideInstance().guideByType(GuideManager::Types::WeaponsEquip);
    GuideManager::CacheWeaponNode(control.get());
    GuideManager::Play();
    const auto question = Dialog::Create("Tips", "ExitGameTips");
    question->AddAgreeButton();
    popUp(question);
    tap("agree");
    EXPECT_EQ(Popup::Count(), 0);
}

} // namespace
