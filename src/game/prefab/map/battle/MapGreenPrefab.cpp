#include "game/prefab/map/battle/MapGreenPrefab.h"

#include "engine/Actions.h"
#include "engine/Sprite.h"
#include "game/GameConfig.h"
#include "game/battle/BattleGameModule.h"
#include "game/battle/BattleResModule.h"
#include "game/esc/components/Battle.h"
#include "game/esc/components/Movement.h"
#include "game/esc/components/StateSender.h"

namespace {
constexpr float GrassScale = 1.2f;
constexpr float SeenThrough = 0.4f, GrassFadeTime = 0.2f;
} // namespace

int MapGreenPrefab::Key(Vec2 point) {
    // Positions come from the server, and may be anything.
    const auto cell = [](float v) {
        return v > 0 ? static_cast<int>(std::min(v / G_GAME_CONFIG::TILE, ColumnStep - 1.f)) : 0;
    };
    return cell(point.x) * ColumnStep + cell(point.y);
}

std::shared_ptr<MapGreenPrefab> MapGreenPrefab::Create() { return std::make_shared<MapGreenPrefab>(); }

MapGreenPrefab::MapGreenPrefab() : BasePrefab("MapGreenPrefab") { setVisible(false); }

void MapGreenPrefab::Start(float x, float y, int key) {
    setPosition({x, y});
    AddComponent<component::Point>(position());
    AddComponent<component::StateSender>(std::to_string(key)).SetCallFunc([this](AllStateIndex state, bool enable) {
        if (state == AllStateIndex::ViewHide) _SetShown(!enable);
    });
    EntityManager::AddViewGrid(Entity(),
                               *EntityManager::Make<component::GridTarget>(G_GAME_CONFIG::TILE, G_GAME_CONFIG::TILE));
}

void MapGreenPrefab::InView() { _FadeTo(SeenThrough); }

void MapGreenPrefab::OutView() { _FadeTo(1); }

void MapGreenPrefab::_FadeTo(float share) {
    _opacity = static_cast<int>(255 * share);
    if (!_sprite) return;
    _sprite->stopAllActions();
    _sprite->runAction(Actions::fadeTo(GrassFadeTime, _opacity));
}

void MapGreenPrefab::_SetShown(bool shown) {
    setVisible(shown);
    BattleResModule& resource = BattleGameModule::Current()->Resource();
    if (!shown) {
        resource.PutGrass(std::exchange(_sprite, nullptr));
    } else if (!_sprite) {
        _sprite = addChild(resource.GetGrass(), {.anchor = Anchor::BottomLeft, .scale = GrassScale});
        _sprite->setOpacity(_opacity);
    }
}
