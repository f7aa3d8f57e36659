#include "game/ui/dance/DanceCell.h"

#include "varogame/UIButton.h"

namespace {
// The later dances share a picture.
constexpr int LastOwnPicture = 9006;
} // namespace

DanceCell::DanceCell() {
    setSize({Side, Side});
    _button = addChild(UIButton::create([this] {
                           if (_onClick) _onClick(_data.id);
                       }),
                       Vec2{Side / 2, Side / 2});
    _button->initSprite("#emoji_9006.png");
    _button->setEnableScroll(true);
}

void DanceCell::SetData(const Data& data) {
    _data = data;
    _button->setSpriteFrame(fmt::format("#emoji_{}.png", std::min(data.id, LastOwnPicture + 1)));
}
