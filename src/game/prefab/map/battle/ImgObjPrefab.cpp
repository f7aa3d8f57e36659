#include "game/prefab/map/battle/ImgObjPrefab.h"

#include "engine/Sprite.h"
#include "game/battle/BattleGameModule.h"
#include "game/battle/BattleResModule.h"
#include "game/esc/components/Battle.h"
#include "game/esc/components/Movement.h"
#include "game/esc/components/StateSender.h"
#include "game/prefab/map/info/MapTables.h"
#include "game/utility/SceneRoots.h"

namespace {
// Both battle maps share their pictures.
std::string pictureOf(int id) {
    const std::vector<std::string>& names = MapTables::Images(MapTables::BattleField)->texture;
    const bool isListed = id > 0 && id <= static_cast<int>(names.size());
    return fmt::format("#{}.png", isListed ? names[id - 1] : std::to_string(id));
}
} // namespace

std::shared_ptr<ImgObjPrefab> ImgObjPrefab::Create(const MapImageTable::Object& data) {
    return std::make_shared<ImgObjPrefab>(data);
}

ImgObjPrefab::ImgObjPrefab(const MapImageTable::Object& data) : BasePrefab("ImgObjPrefab"), _data(data) {
    setPosition(data.rect.origin());
    setZ(G_Utility::GetZorder(data.rect.y));
    setVisible(false);
    AddComponent<component::Point>(data.rect.origin());
    auto& stateC = AddComponent<component::StateSender>(std::to_string(data.id));
    stateC.SetState(AllStateIndex::ViewHide, true);
    stateC.SetCallFunc([this](AllStateIndex state, bool enable) {
        if (state == AllStateIndex::ViewHide) _SetShown(!enable);
    });
    EntityManager::AddViewGrid(Entity(),
                               *EntityManager::Make<component::GridTarget>(data.rect.width, data.rect.height));
}

void ImgObjPrefab::_SetShown(bool shown) {
    setVisible(shown);
    BattleResModule& resource = BattleGameModule::Current()->Resource();
    if (!shown) {
        resource.PutImgObj(_data.id, std::exchange(_sprite, nullptr));
    } else if (!_sprite) {
        _sprite = resource.GetImgObj(_data.id);
        if (!_sprite) _sprite = Sprite::create(pictureOf(_data.id));
        addChild(_sprite, _data.rect.size().center());
        _sprite->setSize(_data.rect.size());
    }
}
