#include "game/prefab/brawler/overhead/BrawlerGuideIcon.h"

#include "app/i18n/i18n.h"
#include "engine/Actions.h"
#include "engine/Animation.h"
#include "engine/Log.h"
#include "engine/Sprite.h"
#include "game/battle/BattleGameDefined.h"
#include "game/esc/components/Battle.h"
#include "game/esc/components/Movement.h"

namespace {

constexpr Vec2 GuideCenter{0, 40}, GuideArrowAt{140, 0}, GuideSignAt{100, 0};

struct GuideLook {
    std::string_view arrow;
    std::string sign;
};

GuideLook guideLookOf(int type) {
    using namespace BattleGameDefined::GuideTypes;
    switch (type) {
        case TipsFootSound:
            return {"#ui_sound_sign_1.png", "#tips_sound_foot.png"};
        case TipsSafe:
            return {"#ui_tips_safe_d.png", i18n::getSpriteName("#ui_tips_safe_p.png")};
        default:
            return {"#ui_tips_weapon_d.png", "#ui_tips_weapon_p.png"};
    }
}

// For the gas, this is the point that it will move to.
Vec2 targetOf(component::Point& pointC) {
    const auto* gasC = pointC.Entity()->Get<component::GasCircle>();
    return gasC && gasC->toPoint ? *gasC->toPoint : pointC.Get();
}

} // namespace

void BrawlerGuideIcon::AddElementCompoent(component::Element&) {
    logInfo("BrawlerGuideIcon:AddElementCompoent(elementC)");
}

// A hint that is removed and posted again in the same frame stays.
void BrawlerGuideIcon::OnUpdate(float, float) {
    auto& receiverC = *Owner().Get<component::GuideIconReceiver>();
    for (const int id : std::exchange(receiverC.removeArray, {})) removeById(id);
    for (const auto& [type, sendC] : std::exchange(receiverC.addArray, {})) _Add(type, *sendC);
    _UpdateRad();
}

void BrawlerGuideIcon::_Add(int type, const component::GuideIconSend& sendC) {
    component::Point* pointC = sendC.Entity() ? sendC.Entity()->Get<component::Point>() : nullptr;
    if (!pointC) return;
    const GuideLook look = guideLookOf(type);
    const auto root = addChild(Node::create(), GuideCenter);
    const auto arrow = root->addChild(Sprite::create(look.arrow), GuideArrowAt);
    const auto sign = root->addChild(Sprite::create(look.sign), GuideSignAt);
    if (type == BattleGameDefined::GuideTypes::TipsFootSound)
        arrow->runAction(Actions::forever(Actions::animate(Animation::numbered("ui_sound_sign_%d.png", 1, 3, 0.4f))));
    _hints.push_back({sendC.Id(), pointC, root, sign});
}

void BrawlerGuideIcon::removeById(int id) {
    const auto hint = std::ranges::find(_hints, id, &Hint::id);
    if (hint == _hints.end()) return;
    hint->root->removeFromParent();
    _hints.erase(hint);
}

void BrawlerGuideIcon::_UpdateRad() {
    // The target has left the match.
    std::erase_if(_hints, [](const Hint& hint) {
        if (hint.pointC->IsEnable()) return false;
        hint.root->removeFromParent();
        return true;
    });
    const Vec2 own = Owner().Get<component::Point>()->Get();
    for (const Hint& hint : _hints) {
        const float rotation = 360 - toDegrees((targetOf(*hint.pointC) - own).angle());
        hint.root->setRotation(rotation);
        hint.icon->setRotation(-rotation);
    }
}
