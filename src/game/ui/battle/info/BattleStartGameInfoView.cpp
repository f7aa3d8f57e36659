#include "game/ui/battle/info/BattleStartGameInfoView.h"

#include "app/events/BattleEvents.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "engine/Actions.h"
#include "engine/Animation.h"
#include "engine/Director.h"
#include "engine/ui/Progress.h"
#include "game/battle/BattleGameModule.h"
#include "game/esc/EntityManager.h"
#include "game/esc/components/Movement.h"
#include "game/ui/battle/BattleWidgets.h"
#include "game/ui/battle/map/BattleMiniMap.h"

using namespace Actions;

namespace {
constexpr float SweepReach = 750, SweepSpeed = 600;
constexpr float SeenScreens = 1.5f; // a box within so many screen widths needs no hint
} // namespace

void BattleStartGameInfoView::OnEnterContext(const ViewArgs& args) {
    ViewContext::OnEnterContext(args);
    _AddEyes();
    Add(BattleMiniMap::Create(), {.at = Vec2{10, Director::size().height - BattleMiniMap::Size - 10}});
    Listen<BattleAddAirBox>(this, &BattleStartGameInfoView::_OnStartAirBoxEvent);
    Listen<BattleOpenBox>(this, &BattleStartGameInfoView::_OnBoxEvent);
}

void BattleStartGameInfoView::OnExitContext() {
    _RemoveBar();
    ViewContext::OnExitContext();
}

void BattleStartGameInfoView::_AddEyes() {
    Node* eyes = Add(Node::create(), {.at = Vec2{Director::center().x - 40, 138}, .name = "watched"}).get();
    eyes->addChild(Sprite::create("#ui_eye.png"), Vec2{-26, 0});
    eyes->addChild(BattleWidgets::words("Bewatchedinbattle"), {.at = Vec2{}, .anchor = Anchor::Left, .scale = 0.7f});
    eyes->setVisible(false);
    Listen<GC_WATCH_BATTLE_PLAYER>(
        [eyes](const GC_WATCH_BATTLE_PLAYER& message) { eyes->setVisible(message.isshow == 1); });
}

// A shadow flies over the screen toward the box.
void BattleStartGameInfoView::_OnStartAirBoxEvent(const BattleAddAirBox& event) {
    const auto* followC = EntityManager::GetComponent<component::FollowTarget>();
    const auto* pointC = followC ? followC->Entity()->Get<component::Point>() : nullptr;
    if (event.isSyn || !pointC) return;
    const Vec2 way = Vec2{event.x, event.y} - pointC->Get();
    if (way.length() <= SeenScreens * Director::size().width) return;
    const Vec2 reach = way.normalized() * SweepReach;
    const auto shadow =
        Add(Sprite::create("#map_airdrop_umbrella.png"), {.at = Director::center() - reach, .name = "airDropWay"});
    shadow->setRotation(360 - toDegrees(DirectionOf(way)));
    shadow->runAction(sequence({moveTo(2 * SweepReach / SweepSpeed, Director::center() + reach), removeSelf()}));
}

// If the player steps aside and comes back, the bar begins anew.
void BattleStartGameInfoView::_OnBoxEvent(const BattleOpenBox& event) {
    if (event.state == 0) return _RemoveBar();
    if (!_bar) _AddBar();
    const float width = _barRoot->width(), middle = _barRoot->height() / 2;
    _bar->stopAllActions();
    _bar->runAction(progressFromTo(event.max, 0, 100));
    _light->stopActionByTag(1);
    _light->setPosition({0, middle});
    _light->runAction(moveTo(event.max, {width, middle}), 1);
}

void BattleStartGameInfoView::_AddBar() {
    const auto root =
        Add(Sprite::create("#progress_open_bg.png"), {.at = Director::center() - Vec2{0, 50}, .name = "openingBox"});
    _barRoot = root;
    _bar = root->addChild(ProgressBar::create("#progress_open.png"), root->size().center());
    _light = root->addChild(Sprite::create("#progress_percent_1.png"));
    _light->runAction(forever(animate(Animation::numbered("progress_percent_%d.png", 1, 15, 0.03f))));
    _opening = BattleGameModule::Current()->PlayAudio("music/battle/effect_box_opening.wav", true);
}

void BattleStartGameInfoView::_RemoveBar() {
    if (!_barRoot) return;
    if (auto* game = BattleGameModule::Current()) game->StopAudio(std::exchange(_opening, {}));
    _barRoot->removeFromParent();
}
