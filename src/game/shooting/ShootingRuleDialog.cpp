#include "game/shooting/ShootingRuleDialog.h"

#include "engine/Director.h"
#include "engine/Sprite.h"
#include "game/shooting/ShootingDefined.h"
#include "varogame/BackKey.h"
#include "varogame/ButtonFactory.h"

ShootingRuleDialog::ShootingRuleDialog() {
    addChild(ButtonFactory::shade(), Director::center());
    const auto root = ShootingDefined::CreateShopRoot("游戏规则");
    addChild(root.node);
    root.node->addChild(Sprite::create("ccb/bg_cn/bg_shooting_rule.png"), Vec2{0, -5});
    const auto close = [this] { removeFromParent(); };
    root.closeButton->registerControlEventHandler(close);
    onBackKey(*this, close);
}
