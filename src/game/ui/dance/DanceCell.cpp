#include "game/ui/dance/DanceCell.h"

#include "varogame/ButtonFactory.h"

namespace {
// The later dances share a picture.
constexpr int LastOwnPicture = 9006;
} // namespace

DanceCell::DanceCell() {
    setSize({Side, Side});
    const auto onTap = [this] {
        if (_onClick) _onClick(_data.id);
    };
    _button = addChild(ButtonFactory::pictureButton("#emoji_9006.png", onTap), Vec2{Side / 2, Side / 2});
    _button->setEnableScroll(true);
}

void DanceCell::SetData(const Data& data) {
    _data = data;
    _button->setSpriteFrame(fmt::format("#emoji_{}.png", std::min(data.id, LastOwnPicture + 1)));
}
