#include "game/battle/BattleResModule.h"

#include "app/events/BattleEvents.h"
#include "app/ui/Skydiving.h"
#include "engine/Find.h"
#include "engine/Log.h"
#include "engine/Sprite.h"
#include "engine/text/BitmapLabel.h"
#include "game/catalogue/GameDebugData.h"
#include "game/prefab/bullet/anim/BulletAnimFactory.h"
#include "game/prefab/map/battle/MapBombPrefab.h"
#include "game/tables/RoleIds.h"
#include "game/utility/SceneRoots.h"
#include "varogame/UIBMLabel.h"

using G_GameDefined::ResTypes;

namespace {

constexpr Vec2 OffTheMap{-5000, -5000};
constexpr std::string_view HpFonts[] = {"sub_hp_numbers", "crit_numbers"};
constexpr std::string_view BattleFonts[] = {"crit_numbers", "sub_hp_numbers", "battle_outline", "battle_combo_num"};

template <class Pool>
auto taken(Pool& pool, bool isNew) {
    return isNew ? pool.create() : pool.get();
}

} // namespace

BattleResModule::BattleResModule()
    : _bombPool(&MapBombPrefab::Create),
      _grassPool([] { return Sprite::create("#grass_00010.png"); }),
      _shadowPool([] { return Sprite::create("#item_shadow.png"); }),
      _lightPool([] {
          const auto light = Sprite::create("#item_light.png");
          light->setColor({255, 192, 0});
          return light;
      }) {
    for (const auto& sheet : G_GameDefined::InitBattleTextureArray())
        _needed.insert({ResTypes::Plist, std::string("plist/").append(sheet.name)});
    _needed.insert({ResTypes::Plist, "plist/equip_effect2"}); // the highlight of the best gun on the ground
    _needed.insert({ResTypes::Spine, "spine/map/item_4004"});
    for (const std::string& path : skydivingSkeletons()) _needed.insert({ResTypes::Spine, path});
}

BattleResModule::~BattleResModule() = default;

void BattleResModule::CheckMap(const MapLayout& layout) { _RegisterMap(layout, _needed); }

void BattleResModule::LoadBrawlers() {
    for (int id = 1; id <= HeroCount; ++id) {
        const auto path = G_GameDebugData::GetBattleBrawlerModelPath(G_GameDebugData::GetBattleBrawler(id));
        if (!path) logError("[BattleResModule] LoadBrawlerSourceArray() error! (path == nil modelId: {})", id);
        _Register(path, _needed);
    }
    for (const auto& [id, gun] : G_GameDebugData::BattleGun()) {
        _needed.insert({ResTypes::Spine, fmt::format("spine/weapon/{}", id)});
        ModelResources bullets;
        BulletAnimFactory::PushResByLauncherId(gun.launcherId, bullets);
        _Register(bullets, _needed);
    }
}

void BattleResModule::ReleaseExist() {
    _bombPool.removeAll();
    _grassPool.removeAll();
    _imgObjPools.removeAll();
    _itemPools.removeAll();
    _shadowPool.removeAll();
    _lightPool.removeAll();
    _roomPool.clear();
    MatchResources::ReleaseExist();
    for (const std::string_view font : BattleFonts) BMCache::Remove(font);
}

void BattleResModule::CreateHp(bool isCrit) {
    const auto label = BitmapLabel::create({.text = "0", .font = std::string(HpFonts[isCrit])});
    G_Utility::AddPrefabToRoot(label, 1000);
    PutHp(label, isCrit);
}

void BattleResModule::PutHp(std::shared_ptr<BitmapLabel> label, bool isCrit) {
    label->stopAllActions();
    label->setScale(0.8f);
    label->setColor(Colors::White);
    label->setPosition(OffTheMap);
    _hpPools[isCrit].push_back(std::move(label));
}

std::shared_ptr<BitmapLabel> BattleResModule::GetHp(bool isCrit) {
    auto& pool = _hpPools[isCrit];
    if (pool.empty()) CreateHp(isCrit);
    const auto label = pool.front();
    pool.pop_front();
    return label;
}

std::shared_ptr<MapBombPrefab> BattleResModule::GetBomb(bool isNew) { return taken(_bombPool, isNew); }
void BattleResModule::PutBomb(std::shared_ptr<MapBombPrefab> node) { _bombPool.put(std::move(node)); }

std::shared_ptr<Sprite> BattleResModule::GetGrass(bool isNew) { return taken(_grassPool, isNew); }
void BattleResModule::PutGrass(std::shared_ptr<Sprite> node) { _grassPool.put(std::move(node)); }

std::shared_ptr<Sprite> BattleResModule::GetImgObj(int id) {
    auto* pool = _imgObjPools.get(id);
    return pool ? pool->get() : nullptr;
}
void BattleResModule::PutImgObj(int id, std::shared_ptr<Sprite> node) { _imgObjPools.put(id).put(std::move(node)); }

std::shared_ptr<Sprite> BattleResModule::GetItemIcon(int id, bool isNew) {
    auto* pool = _itemPools.get(id);
    if (!pool) pool = &_itemPools.put(id, [](int item) { return Sprite::create(fmt::format("#item_{}.png", item)); });
    return taken(*pool, isNew);
}
void BattleResModule::PutItemIcon(int id, std::shared_ptr<Sprite> node) {
    if (auto* pool = _itemPools.get(id)) pool->put(std::move(node));
}

std::shared_ptr<Sprite> BattleResModule::GetItemShadow(bool isNew) { return taken(_shadowPool, isNew); }
void BattleResModule::PutItemShadow(std::shared_ptr<Sprite> node) { _shadowPool.put(std::move(node)); }

std::shared_ptr<Sprite> BattleResModule::GetItemLight(bool isNew) { return taken(_lightPool, isNew); }
void BattleResModule::PutItemLight(std::shared_ptr<Sprite> node) { _lightPool.put(std::move(node)); }

const BattleResModule::Room* BattleResModule::GetRoom(int mapId, int id) const {
    const auto map = _roomPool.find(mapId);
    if (map == _roomPool.end()) return nullptr;
    return findIn(map->second, id);
}

void BattleResModule::PutRoom(Room room) {
    for (const auto& node : {room.roof, room.face}) {
        if (node) node->removeFromParent();
    }
    _roomPool[room.mapId].insert_or_assign(room.id, std::move(room));
}
