#include "app/layer/guide/view/SeasonGuidLayer.h"

#include "app/layer/guide/GuideManager.h"
#include "app/layer/season/SeasonModule.h"
#include "engine/Sprite.h"

namespace SeasonSteps = classic::GuideDefined::StepIDs;

void SeasonGuidLayer::addTriggerNode(Node& node, ClickFunc clickFunc, int z) {
    PointGuideLayer::addTriggerNode(node, std::move(clickFunc), z);
    if (getStep() == SeasonSteps::Season_Scroll) node.setZ(1);
}

void SeasonGuidLayer::onClick() {
    const auto lit = vm().getLightNodesByStep(getStep());
    if (!isEnableClick() || lit.empty()) return;
    if (lit.front().clickFunc) return lit.front().clickFunc();
    GuideManager::NextStep();
    GuideManager::Play();
}

// The entry and the back button take the tap themselves.
void SeasonGuidLayer::onStep(int step, Vec2 lit) {
    using namespace SeasonSteps;
    const bool isButton = step == Season_Main_Enter || step == Season_Back;
    isButton ? hideTouchMask() : showTouchMask();
    if (step == Season_ExpBar) return showExperience(lit);
    if (step == Season_Level) return showLevels();
    if (step == Season_Buy) return showPass(lit);
    if (step == Season_Scroll) return showScrolling();
    if (step > Season_Scroll && step < Season_Back)
        return showReward(lit, classic::GuideDefined::SeasonShowLevels[step - Season_Scroll - 1]);
    if (step == Season_Main_Enter) {
        addHole(lit, 143);
        return pointAt(lit + Vec2{90, -40});
    }
    const bool isBack = step == Season_Back;
    addHole(lit, isBack ? 90 : 92);
    pointAt(lit + Vec2{isBack ? 30 : 40, -60});
}

void SeasonGuidLayer::showExperience(Vec2 lit) {
    addHole(lit + Vec2{-110, 10}, 146);
    pointAt(lit + Vec2{-10, -20});
    describe("通过参加比赛获得赛季经验", lit + Vec2{345, 0});
}

void SeasonGuidLayer::showLevels() {
    const auto& levels = vm().getLightList();
    for (size_t i = 0; i + 1 < levels.size(); ++i) addHole(levels[i].node->position(), 90, false);
    const Vec2 last = levels.back().node->position();
    addHole(last, 100);
    pointAt(last + Vec2{80, -30});
    describe("提升赛季等级后获得奖励", last + Vec2{170, -105});
}

void SeasonGuidLayer::showPass(Vec2 lit) {
    const Vec2 button = lit - Vec2{0, 10};
    addHole(button, 146);
    pointAt(button + Vec2{90, -65});
    describe("购买黄金通票可以同时获得海量限定奖励！", button + Vec2{-60, 100}, Anchor::Left);
}

void SeasonGuidLayer::showScrolling() {
    pointAt({448, -91});
    const auto arrow = addArrow();
    arrow->setPosition({448, -30});
    arrow->setRotation(90); // to the left
    describe("向左滑动查看更多奖励", {137, -30});
}

void SeasonGuidLayer::showReward(Vec2 lit, int level) {
    const Vec2 reward = lit + Vec2{79, 80};
    addHole(reward, 140);
    describe(GetSeasonInstance().getTypeDesc(level), reward - Vec2{0, 100});
}
