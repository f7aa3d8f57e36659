#include "game/scenes/MatchResources.h"

#include "engine/Pictures.h"
#include "engine/skeleton/Skeleton.h"
#include "game/catalogue/GameDebugData.h"
#include "game/prefab/map/info/MapLayout.h"
#include "game/utility/SceneRoots.h"

using G_GameDefined::ResTypes;

void MatchResources::_RegisterMap(const MapLayout& layout, Resources& into) {
    for (const MapTexture& texture : layout.loadArray)
        into.insert({texture.type == MapTexture::Sheet ? ResTypes::Plist : ResTypes::Png, "map/" + texture.name});
}

void MatchResources::_Register(const std::optional<ModelResources>& lists, Resources& into) {
    if (!lists) return;
    for (const auto& sheet : lists->plist) into.insert({ResTypes::Plist, "plist/" + sheet.name});
    for (const auto& spine : lists->spine) {
        into.insert({ResTypes::Spine, spine.name});
        if (spine.type != G_GameDefined::ResEntityTypes::Brawler) continue;
        _brawlers.put(spine.modelId, [path = spine.name](int) { return G_Utility::CreateSpine(path); });
    }
}

std::vector<MatchResources::Resource> MatchResources::LoadTextureDict() const {
    std::vector<Resource> missing;
    for (const Resource& resource : _Needed()) {
        if (!_loaded.contains(resource)) missing.push_back(resource);
    }
    return missing;
}

std::vector<MatchResources::Resource> MatchResources::RemoveTextureDict() const {
    const Resources needed = _Needed();
    std::vector<Resource> unused;
    for (const auto& [resource, isOurs] : _loaded) {
        if (!needed.contains(resource)) unused.push_back(resource);
    }
    return unused;
}

void MatchResources::Load(const Resource& resource) {
    _loaded.emplace(resource, resource.type != ResTypes::Plist || !Pictures::isSheetLoaded(resource.path));
    if (resource.type == ResTypes::Plist) Pictures::loadSheet(resource.path);
    if (resource.type == ResTypes::Png) Pictures::texture(resource.path + ".png");
    if (resource.type == ResTypes::Spine) G_Utility::LoadSpineToCache(resource.path);
}

void MatchResources::Release(const Resource& resource) {
    const auto entry = _loaded.extract(resource);
    if (!entry || !entry.mapped()) return;
    if (resource.type == ResTypes::Plist) Pictures::removeSheet(resource.path);
    if (resource.type == ResTypes::Png) Pictures::releaseTexture(resource.path + ".png");
    if (resource.type == ResTypes::Spine) G_Utility::RemoveSpineCache(resource.path);
}

void MatchResources::ReleaseExist() {
    while (!_loaded.empty()) Release(Resource(_loaded.begin()->first));
}

void MatchResources::Exit() {
    _brawlers.removeAll();
    _bullets.Clean();
    ReleaseExist();
}

std::shared_ptr<Skeleton> MatchResources::GetBrawler(int id, bool isNew) {
    auto* pool = _brawlers.get(id);
    if (!pool) return nullptr;
    return isNew ? pool->create() : pool->get();
}

void MatchResources::PutBrawler(int id, std::shared_ptr<Skeleton> node) {
    auto* pool = _brawlers.get(id);
    if (!pool || !node) return;
    node->reset();
    node->removeAllChildren();
    node->setVisible(true);
    pool->put(std::move(node));
}

size_t MatchResources::BrawlerSize(int id) {
    const auto* pool = _brawlers.get(id);
    return pool ? pool->size() : 0;
}

void MatchResources::CleanBrawlerPool(int id) {
    if (auto* pool = _brawlers.get(id)) pool->removeAll();
}
