#include "game/GameResModule.h"

#include "engine/Pictures.h"
#include "engine/skeleton/Skeleton.h"
#include "game/catalogue/GameDebugData.h"
#include "game/prefab/bullet/anim/BulletAnimFactory.h"
#include "game/prefab/map/info/MapLayout.h"
#include "game/utility/SceneRoots.h"

using G_GameDefined::ResTypes;

GameResModule::GameResModule() {
    for (const std::string_view sheet : RunSheets) _run.insert({ResTypes::Plist, std::string("plist/").append(sheet)});
}

void GameResModule::CheckMap(const MapLayout& layout) {
    _room.clear();
    for (const MapTexture& texture : layout.loadArray)
        _room.insert({texture.type == MapTexture::Sheet ? ResTypes::Plist : ResTypes::Png, "map/" + texture.name});
}

void GameResModule::LoadAllMonsters(const std::vector<int>& monsterIds) {
    for (const int id : std::exchange(_monsterIds, monsterIds)) {
        if (std::ranges::count(monsterIds, id) == 0) CleanBrawlerPool(id);
    }
    _monsters.clear();
    for (const int id : monsterIds) _Register(G_GameDebugData::GetBrawler(id), _monsters);
}

void GameResModule::LoadHeroSource(int heroId, int gunId) {
    const ModelEntry* hero = G_GameDebugData::GetBrawler(heroId);
    if (!hero) return;
    ModelEntry armed = *hero;
    for (auto& element : G_GameDebugData::PveGunOf(heroId, gunId)) armed.elementArray.push_back(std::move(element));
    _Register(&armed, _run);
}

void GameResModule::_Register(const ModelEntry* entry, Resources& into) {
    const auto lists = G_GameDebugData::GetBrawlerModelPath(entry, BulletAnimFactory::PushResByLauncherId);
    if (!lists) return;
    for (const auto& sheet : lists->plist) into.insert({ResTypes::Plist, "plist/" + sheet.name});
    for (const auto& spine : lists->spine) {
        into.insert({ResTypes::Spine, spine.name});
        if (spine.type != G_GameDefined::ResEntityTypes::Brawler) continue;
        _brawlers.put(spine.modelId, [path = spine.name](int) { return G_Utility::CreateSpine(path); });
    }
}

GameResModule::Resources GameResModule::_Needed() const {
    Resources needed = _run;
    needed.insert(_room.begin(), _room.end());
    needed.insert(_monsters.begin(), _monsters.end());
    return needed;
}

std::vector<GameResModule::Resource> GameResModule::LoadTextureDict() const {
    std::vector<Resource> missing;
    for (const Resource& resource : _Needed()) {
        if (!_loaded.contains(resource)) missing.push_back(resource);
    }
    return missing;
}

std::vector<GameResModule::Resource> GameResModule::RemoveTextureDict() const {
    const Resources needed = _Needed();
    std::vector<Resource> unused;
    for (const auto& [resource, isOurs] : _loaded) {
        if (!needed.contains(resource)) unused.push_back(resource);
    }
    return unused;
}

void GameResModule::Load(const Resource& resource) {
    _loaded.emplace(resource, resource.type != ResTypes::Plist || !Pictures::isSheetLoaded(resource.path));
    if (resource.type == ResTypes::Plist) Pictures::loadSheet(resource.path);
    if (resource.type == ResTypes::Png) Pictures::texture(resource.path + ".png");
    if (resource.type == ResTypes::Spine) G_Utility::LoadSpineToCache(resource.path);
}

void GameResModule::Release(const Resource& resource) {
    const auto entry = _loaded.extract(resource);
    if (!entry || !entry.mapped()) return;
    if (resource.type == ResTypes::Plist) Pictures::removeSheet(resource.path);
    if (resource.type == ResTypes::Png) Pictures::releaseTexture(resource.path + ".png");
    if (resource.type == ResTypes::Spine) G_Utility::RemoveSpineCache(resource.path);
}

void GameResModule::ReleaseExist() {
    while (!_loaded.empty()) Release(Resource(_loaded.begin()->first));
}

void GameResModule::Exit() {
    _brawlers.removeAll();
    _bullets.Clean();
    ReleaseExist();
}

std::shared_ptr<Skeleton> GameResModule::GetBrawler(int id, bool isNew) {
    auto* pool = _brawlers.get(id);
    if (!pool) return nullptr;
    return isNew ? pool->create() : pool->get();
}

void GameResModule::PutBrawler(int id, std::shared_ptr<Skeleton> node) {
    auto* pool = _brawlers.get(id);
    if (!pool || !node) return;
    node->reset();
    node->removeAllChildren();
    node->setVisible(true);
    pool->put(std::move(node));
}

size_t GameResModule::BrawlerSize(int id) {
    const auto* pool = _brawlers.get(id);
    return pool ? pool->size() : 0;
}

void GameResModule::CleanBrawlerPool(int id) {
    if (auto* pool = _brawlers.get(id)) pool->removeAll();
}
