#include "app/ui/SkinParts.h"

#include "engine/Sprite.h"

namespace {

struct Piece {
    int kind;
    std::string_view suffix;
    Placement placement;
};

const Piece Pieces[] = {
    {1, "/hair", {.scale = 0.7f}},
    {2, "/face1"},
    {3, "/decorate"},
    {4, "/body", {.z = 2}},
    {4, "/leg", {.at = Vec2{10, -40}}},
    {4, "/leg", {.at = Vec2{-10, -40}}},
};

Frame frameOf(const SkinPart& part, const Piece& piece) {
    return part.ID / 100000 == piece.kind ? getSpriteFrame(part.skinName + std::string(piece.suffix)) : nullptr;
}

} // namespace

Frame getSpriteFrame(std::string_view spriteFrameName) { return Pictures::find("#" + std::string(spriteFrameName)); }

std::vector<Frame> getSpriteFramesBy(const SkinPart& skinData) {
    std::vector<Frame> frames;
    for (const Piece& piece : Pieces) {
        const Frame frame = frameOf(skinData, piece);
        if (frame && (frames.empty() || frames.back() != frame)) frames.push_back(frame);
    }
    return frames;
}

std::shared_ptr<Node> getSpriteBy(const SkinPart& skinData) {
    const auto node = Node::create();
    for (const Piece& piece : Pieces) {
        if (const Frame frame = frameOf(skinData, piece)) node->addChild(Sprite::create(frame), piece.placement);
    }
    return node;
}
