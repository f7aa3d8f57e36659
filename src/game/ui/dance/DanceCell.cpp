#include "game/ui/dance/DanceCell.h"

#include "engine/Sprite.h"
#include "engine/skeleton/Skeleton.h"
#include "varogame/ButtonFactory.h"

namespace {
// The later dances share a picture.
constexpr int LastOwnPicture = 9006;
constexpr Size Face{84, 84};
constexpr float FigureScale = 0.46f; // keeps the widest hat within the picker

// Null if the hero doesn't know that dance.
std::shared_ptr<Node> createDancer(const DanceCell::Data& data) {
    const auto figure = Skeleton::createUnshared(fmt::format("spine/player/{}", data.figure));
    const std::string animation = fmt::format("dance_{}", data.id);
    if (!figure->hasAnimation(animation)) return nullptr;
    figure->play(animation, true);
    const auto face = Node::create(Face);
    face->addChild(figure, {.at = Vec2{Face.width / 2, 10}, .scale = FigureScale});
    return face;
}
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
    const auto dancer = data.id <= LastOwnPicture ? createDancer(data) : nullptr;
    const int picture = std::min(data.id, LastOwnPicture + 1);
    _button->initNode(dancer ? dancer : Sprite::create(fmt::format("#emoji_{}.png", picture)));
}
