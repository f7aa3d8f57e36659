#include "app/game/prefab/map/RoofPrefab.h"

#include "app/mapinfo/MapRecords.h"
#include "engine/Actions.h"
#include "engine/ColorRect.h"
#include "engine/Sprite.h"
#include "engine/tilemap/TileMap.h"
#include "engine/ui/StencilClip.h"

namespace classic {
namespace {
constexpr float RoofFadeTime = 0.15F;
constexpr int Darkness = 120;
} // namespace

RoofPrefab::RoofPrefab(const HouseRecord& house, const TileLayer& tiles) : _front(Node::create()) {
    constexpr float FrontRows = 2; // as high as a player with his bars
    for (const Vec2 cell : house.roof) {
        auto tile = tiles.spriteAt(static_cast<int>(cell.x), static_cast<int>(cell.y));
        if (tile) (cell.y > house.LastRow() - FrontRows ? *_front : *this).addChild(std::move(tile));
    }
    setCascadeOpacity(true);
    _front->setCascadeOpacity(true);
}

void RoofPrefab::SetOpen(bool open) {
    for (Node* part : {static_cast<Node*>(this), _front.get()}) {
        part->stopAllActions();
        part->runAction(open ? Actions::fadeOut(RoofFadeTime) : Actions::fadeIn(RoofFadeTime));
    }
}

RoofMask::RoofMask(Size mapSize)
    : _clip(addChild(StencilClip::create({.inverted = true}))),
      _darkness(_clip->addChild(ColorRect::create(Colors::Black.withAlpha(0), mapSize))) {
    _clip->setVisible(false);
}

void RoofMask::Show(const std::vector<Rect>& floors) {
    using namespace Actions;
    _darkness->stopAllActions();
    if (floors.empty()) { // the floor stays bright until the darkness has faded out
        _darkness->runAction(sequence({fadeOut(RoofFadeTime), call([this] { _clip->setVisible(false); })}));
        return;
    }
    _clip->stencil().removeAllChildren();
    for (const Rect& floor : floors) {
        _clip->stencil().addChild(ColorRect::create(Colors::White, floor.size()), floor.origin());
    }
    _clip->setVisible(true);
    _darkness->runAction(fadeTo(RoofFadeTime, Darkness));
}

} // namespace classic
