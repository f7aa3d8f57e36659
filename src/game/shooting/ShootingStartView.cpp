#include "game/shooting/ShootingStartView.h"

#include "app/layer/guide/GuideManager.h"
#include "game/shooting/ShootingBuyTimesDialog.h"
#include "game/shooting/ShootingViewModule.h"
#include "game/ui/main/ViewManager.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Plate.h"

ShootingStartView::ShootingStartView(std::function<void()> onStart) : _onStart(std::move(onStart)) {
    _startButton = ButtonFactory::pictureButton("#shooting_start_btn.png", [this] { _OnClickStart(); });
    addChild(_startButton, {.name = "start"});
    GuideManager::CacheShootingNode(_startButton.get());
    _AddTries();
}

void ShootingStartView::_AddTries() {
    constexpr Size Bar{262, 42};
    constexpr float BarY = -105, TextRoom = 186;
    addChild(plate(Bar, Palette::shade()), Vec2{0, BarY});
    const auto tries =
        addChild(label("", {30}, TextRoom), {.at = Vec2{-102, BarY}, .anchor = Anchor::Left, .name = "tries"});
    keep(G_ShootingVM().leftTimes.watch([tries](int left) { tries->setStringByKey("剩余次数: {1}", {left}); }));
    const auto buy = ButtonFactory::pictureButton("#shooting_add.png", [this] { _OnClickBuy(); });
    addChild(buy, {.at = Vec2{115, BarY}, .name = "buyTries"});
}

void ShootingStartView::_OnClickStart() {
    if (GuideManager::IsGuideShooting()) {
        GuideManager::CacheShootingNode(addChild(Node::create()).get());
        GuideManager::NextStep();
        GuideManager::Play();
    }
    G_ShootingVM().GetLeftTimes() > 0 ? _onStart() : _OnClickBuy();
}

void ShootingStartView::_OnClickBuy() { G_ViewManager::ViewHead().addChild(ShootingBuyTimesDialog::Create(), 1); }
