#include "game/ui/main/PowerRiseToast.h"

#include "app/events/PlayerEvents.h"
#include "app/i18n/i18n.h"
#include "engine/Actions.h"
#include "engine/Animation.h"
#include "engine/Director.h"
#include "engine/Sprite.h"
#include "game/ui/ViewContext.h"
#include "game/ui/ViewRoute.h"
#include "game/utility/SceneRoots.h"
#include "varogame/UIBMLabel.h"

namespace {

using namespace std::string_view_literals;
constexpr float CountDelay = 0.3f, CountTime = 0.6f;

std::shared_ptr<Node> createCounter(int64_t from, int64_t to) {
    const auto number = UIBMLabel::Create({.text = from, .font = "fonts/force_normal.fnt", .anchor = Anchor::Left});
    const auto count = Actions::tween(CountTime, [=](Node& node, float progress) {
        static_cast<UIBMLabel&>(node).Set(from + static_cast<int64_t>(static_cast<double>(to - from) * progress));
    });
    number->runAction(Actions::sequence({Actions::delay(CountDelay), count}));
    return number;
}

std::shared_ptr<Node> createFlash() {
    using namespace Actions;
    const auto flash = Sprite::create("#main_force_eff_1.png");
    flash->setScale(4);
    flash->setBlend(Blend::Additive);
    flash->setOpacity(0);
    flash->runAction(sequence(
        {delay(CountDelay),
         parallel({fadeIn(0.1f), animate(Animation::numbered("main_force_eff_%d.png", 1, 13, 0.04f))}), removeSelf()}));
    return flash;
}

std::shared_ptr<Node> createRise(int64_t up) {
    using namespace Actions;
    const auto rise = Node::create();
    rise->setCascadeOpacity(true);
    rise->setOpacity(0);
    const auto arrow =
        rise->addChild(Sprite::create("#main_force_up.png"), {.at = Vec2{0, -34}, .anchor = Anchor::Bottom});
    rise->addChild(UIBMLabel::Create({.text = up, .font = "fonts/force_up.fnt", .anchor = Anchor::Left}), Vec2{15, 0});
    rise->runAction(sequence({delay(0.2f), fadeIn(0.1f)}));
    arrow->runAction(sequence({delay(0.2f), scaleTo(0.1f, 1, 1.2f), scaleTo(0.1f, 1, 0.9f), scaleTo(0.1f, 1, 1)}));
    return rise;
}

} // namespace

void showPowerRise(const ForceShowUp& rise) {
    using namespace Actions;
    const float x = Director::center().x;
    const auto toast = Node::create();
    toast->setName("powerRise");
    toast->setPosition({x, 100});
    toast->setCascadeOpacity(true);
    toast->setOpacity(0);
    toast->addChild(Sprite::create("#main_force_bg2.png"));
    toast->addChild(Sprite::create(i18n::getSpriteName("#main_force_w2.png")), Vec2{-83, 0});
    toast->addChild(createFlash());
    // The heroes' page shows the power of one hero, beside which the player's would look wrong.
    if (const ViewContext* heroes = ViewRoute::current().Get("SkinLayer"); heroes && heroes->IsActive()) {
        toast->addChild(createRise(rise.up), Vec2{0, 6});
    } else {
        toast->addChild(createCounter(rise.oldForce, rise.newForce), Vec2{-28, 0});
        toast->addChild(createRise(rise.up), Vec2{87, 55});
    }
    toast->runAction(moveTo(0.1f, {x, 178}));
    toast->runAction(sequence({fadeIn(0.2f), delay(1.6f), fadeOut(0.1f), removeSelf()}));
    G_Utility::AddToScene(toast);
}
