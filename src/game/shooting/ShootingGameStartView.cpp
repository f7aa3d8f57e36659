#include "game/shooting/ShootingGameStartView.h"

#include "engine/ColorRect.h"
#include "engine/NineSlice.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/ui/ClipRect.h"
#include "game/shooting/ShootingBrawler.h"
#include "game/shooting/ShootingRuleDialog.h"
#include "game/ui/main/ViewManager.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Look.h"

namespace {
constexpr Size WaitingWindow{ShootingDefined::Width, 634};
constexpr Size WaitingFrame{990, 714};
constexpr int Enemy = 100001;
} // namespace

ShootingGameStartView::ShootingGameStartView() {
    const auto window = addChild(ClipRect::create(WaitingWindow), -WaitingWindow.center());
    const auto picture = window->addChild(Node::create(), WaitingWindow.center());
    picture->addChild(Sprite::create("ccb/bg_cn/bg_shooting.png"));
    picture->addChild(ShootingBrawler::CreateModel(Enemy), Vec2{0, 100});
    picture->addChild(Sprite::create("#shooting_gun.png"), {.at = Vec2{0, -219}, .scale = 0.8f});
    const auto shade = picture->addChild(Sprite::create("#shooting_mask.png"), Vec2{0, -86});
    shade->setScaleX(WaitingWindow.width / shade->width());
    addChild(NineSlice::create("#shooting_game_box.png", WaitingFrame));
    _AddRuleButton();
}

void ShootingGameStartView::_AddRuleButton() {
    constexpr Size Area{214, 52}, Bar{178, 48};
    const auto face = Node::create(Area);
    face->addChild(ColorRect::create(Colors::Black.withAlpha(102), Bar),
                   {.at = Area.center(), .anchor = Anchor::Center});
    face->addChild(label("游戏规则", {28}, 116), Area.center() + Vec2{12, 2});
    face->addChild(ColorRect::create(Colors::White, {103, 2}),
                   {.at = Area.center() + Vec2{12, -16}, .anchor = Anchor::Center});
    face->addChild(Sprite::create("#shooting_rule.png"), Vec2{24, Area.height / 2});
    const auto button = ButtonFactory::faceButton(face, [] { G_ViewManager::Add(ShootingRuleDialog::Create()); });
    addChild(button, {.at = Vec2{375 - 20, 276 - 4}, .name = "rules"});
}
