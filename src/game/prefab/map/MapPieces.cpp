#include "game/prefab/map/MapPieces.h"

#include "engine/Sprite.h"
#include "game/prefab/body/Bodies.h"
#include "game/prefab/map/info/MapLayout.h"
#include "game/utility/SceneRoots.h"

namespace {
constexpr float BorderHeight = 100;
constexpr float StandingRoom = 32; // up to this far above the upper border's lower edge, brawlers are in front of it

// Nobody stands behind a room's side walls, but their tops would hide half of a brawler who walks along them.
bool isSideWall(const MapImage& image, Size room) {
    return image.rect.y >= 0 && (image.rect.x <= 0 || image.rect.right() >= room.width);
}

// The y at which a picture stands, which decides the drawing order.
float heightOf(const MapImage& image, Size map) {
    if (isSideWall(image, map)) return image.rect.y + map.height;
    const bool isUpperBorder = image.rect.y >= map.height - BorderHeight;
    return image.rect.y + (isUpperBorder ? StandingRoom : 0);
}
} // namespace

void MapPieces::AddBodies(const MapLayout& layout) {
    const auto add = [this](const std::shared_ptr<Body>& body, const Rect& area) {
        body->setPosition(area.center());
        G_Utility::AddBodyToRoot(body);
        _pieces.emplace_back(body);
    };
    for (const Rect& area : layout.bodys.wall) add(WallBody::Create(area.size()), area);
    for (const Rect& area : layout.bodys.throughA) add(RiversBody::Create(area.size()), area);
}

void MapPieces::AddImgLayer(const MapLayout& layout, bool mirrored) {
    for (const MapImage& image : layout.imgLayer) {
        const auto name = layout.textureMap.find(image.gid);
        if (name == layout.textureMap.end()) continue;
        const auto sprite = Sprite::create("#" + name->second + ".png");
        sprite->setPosition(image.rect.center());
        sprite->setZ(G_Utility::GetZorder(heightOf(image, layout.size)));
        sprite->setFlippedX(mirrored && image.xf);
        sprite->setFlippedY(mirrored && image.yf);
        Add(sprite);
    }
}

void MapPieces::Add(std::shared_ptr<Node> piece) {
    _pieces.emplace_back(piece);
    G_Utility::AddPrefabToRoot(std::move(piece));
}

void MapPieces::AddRoof(std::shared_ptr<Node> piece) {
    _pieces.emplace_back(piece);
    G_Utility::AddToRoof(std::move(piece));
}

void MapPieces::Clean() {
    for (const Weak<Node>& piece : std::exchange(_pieces, {})) {
        if (piece) piece->removeFromParent();
    }
}
