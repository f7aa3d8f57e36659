#include "app/layer/skin/SkinTypeGroup.h"

#include "engine/Sprite.h"
#include "varogame/Look.h"

namespace {
constexpr Size TabSize{128, 69};
constexpr Color Resting{129, 155, 216};

const char* titleOf(SkinDefinition::SkinTypes type) {
    constexpr const char* Titles[] = {"", "type_role", "actions", "type_parachute", "type_flag"};
    return Titles[static_cast<size_t>(type)];
}
} // namespace

SkinTypeButton::SkinTypeButton(SkinDefinition::SkinTypes type) : UIRadioBoxButton(TabSize) {
    initMuchNode(Sprite::create("#button_normal.png"), Sprite::create("#button_selected.png"));
    _title = content().addChild(label(titleOf(type), {27, Resting}, TabSize.width - 16), Vec2{0, 3});
}

void SkinTypeButton::_pushedAction() {
    UIRadioBoxButton::_pushedAction();
    _title->setColor(Colors::White);
}

void SkinTypeButton::_releaseAction() {
    UIRadioBoxButton::_releaseAction();
    _title->setColor(Resting);
}

SkinTypeGroup::SkinTypeGroup() : _group(addChild(UIRadioBoxButtonGroup::create())) {
    _group->setLayoutParams(Direction::Horizontal, 5);
    for (const SkinDefinition::SkinTypes type : SkinDefinition::SkinTypesList)
        _group->addRadioBoxButton(std::make_shared<SkinTypeButton>(type));
    clickByIndex(1);
}

void SkinTypeGroup::registerEventHandler(UIRadioBoxButtonGroup::Handler handler) {
    _group->registerControlEventHandler(std::move(handler));
}
