#include "app/layer/task/LevelItemNode.h"

#include "app/layer/promotion/PromotionState.h"
#include "app/layer/task/LevelState.h"
#include "app/layer/weapon/data/WeaponManager.h"
#include "app/scenes/MainScene.h"
#include "engine/Sprite.h"
#include "engine/ui/Arrange.h"
#include "varogame/Globe.h"
#include "varogame/Look.h"

namespace {
constexpr Vec2 MarkerPlace{36, 30};
constexpr Vec2 WeaponPlace{0, 68};
constexpr float WeaponScale = 0.68f; // small enough to stay on the map at the highest levels

std::string_view markerOf(LevelItemNode::STATE state) {
    if (state == LevelItemNode::CLAIMABLE) return "#ui_task_level_item_box.png";
    return state == LevelItemNode::OVER ? "#main_btn_ready.png" : "";
}
} // namespace

LevelItemNode::STATE LevelItemNode::stateOf(const LevelPromotion& entry) {
    if (entry.reward.unlock == 0) return NOT_REACHED;
    if (LevelState::has(entry, PromotionState::Claimable)) return CLAIMABLE;
    return LevelState::has(entry, PromotionState::NotDone) ? IN_PROGRESS : OVER;
}

LevelItemNode::LevelItemNode(const LevelPromotion& entry, std::function<void(LevelItemNode&)> callback)
    : _level(entry.reward.level) {
    initMuchSprite("#ui_task_level_item_n.png", "#ui_task_level_item_s.png");
    setName(fmt::format("level{}", _level));
    const Vec2 middle = size().center();
    addChild(column({label("Lv", {18}), label(_level, Style::Heading)}, -4), middle + Vec2{0, 4});
    _marker = addChild(Sprite::create(), middle + MarkerPlace);
    // The weapons that a level unlocks aren't used in the village.
    const auto weapon = Globe::get<classic::MainScene>() ? WeaponManager::getSpriteByUnlockLv(_level) : std::nullopt;
    if (weapon) {
        const auto ground =
            addChild(Sprite::create("#ui_task_weapon_bg.png"), {.at = middle + WeaponPlace, .scale = WeaponScale});
        ground->addChild(fit(Sprite::create(*weapon), {92, 60}), pinTo(*ground, Anchor::Center, {0, 6}));
    }
    setState(stateOf(entry));
    registerControlEventHandler([this, callback = std::move(callback)] {
        if (_state != NOT_REACHED) callback(*this);
    });
}

void LevelItemNode::setState(STATE state) {
    _state = state;
    setSpriteFrame(state == NOT_REACHED ? "#ui_task_level_item_d.png" : "#ui_task_level_item_n.png");
    setEnabled(state != NOT_REACHED);
    _marker->setPicture(markerOf(state));
}

void LevelItemNode::setTouchState(bool isSelected) {
    _isSelected = isSelected;
    showFace();
}
