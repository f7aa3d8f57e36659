#include "game/ui/PropsIconCache.h"

#include "engine/Log.h"
#include "engine/Modules.h"
#include "engine/Sprite.h"

namespace {
struct State {
    std::vector<std::string> loaded; // oldest first
};

std::vector<std::string>& loaded() { return Modules::get<State>().loaded; }

void setIcon(Sprite& sprite, const std::string& path) {
    const bool wasLoaded = Pictures::textureHolders(path) > 0;
    sprite.setPicture(path);
    if (wasLoaded || sprite.frame()->standIn) return;
    std::erase(loaded(), path);
    loaded().push_back(path);
    logInfo("[PropsIconCache] Add Img {}", path);
}

template <class... Numbers>
std::shared_ptr<Sprite> newIcon(void (*set)(Sprite&, Numbers...), Numbers... numbers) {
    auto sprite = Sprite::create();
    set(*sprite, numbers...);
    return sprite;
}
} // namespace

std::shared_ptr<Sprite> PropsIconCache::GetEquip(int id) { return newIcon(SetEquipTexture, id); }
std::shared_ptr<Sprite> PropsIconCache::GetEquipPart(int color, int part) {
    return newIcon(SetEquipPartTexture, color, part);
}
std::shared_ptr<Sprite> PropsIconCache::GetEquipQuality(int quality) {
    return newIcon(SetEquipQualityTexture, quality);
}
std::shared_ptr<Sprite> PropsIconCache::GetFlag(int id) { return newIcon(SetFlagTexture, id); }
std::shared_ptr<Sprite> PropsIconCache::GetGunChip(int id) { return newIcon(SetChipTexture, id); }
std::shared_ptr<Sprite> PropsIconCache::GetParachute(int id) { return newIcon(SetParachuteTexture, id); }
std::shared_ptr<Sprite> PropsIconCache::GetItem(int id) { return newIcon(SetItemTexture, id); }
std::shared_ptr<Sprite> PropsIconCache::GetWeaponsPiece(int id) { return newIcon(SetWeaponsPieceTexture, id); }

void PropsIconCache::SetEquipTexture(Sprite& sprite, int id) { setIcon(sprite, fmt::format("props/equip_{}.png", id)); }

void PropsIconCache::SetRandomEquipTexture(Sprite& sprite, int id) {
    setIcon(sprite, fmt::format("props/random_equip_{}.png", id));
}

void PropsIconCache::SetEquipPartTexture(Sprite& sprite, int color, int part) {
    setIcon(sprite, fmt::format("props/lv_equip_{}_{}.png", color, part));
}

void PropsIconCache::SetEquipQualityTexture(Sprite& sprite, int quality) {
    setIcon(sprite, fmt::format("props/equip_q{}.png", quality));
}

void PropsIconCache::SetFlagTexture(Sprite& sprite, int id) {
    setIcon(sprite, fmt::format("props/flag_icon_{}.png", id));
}

void PropsIconCache::SetChipTexture(Sprite& sprite, int id) {
    setIcon(sprite, fmt::format("props/gun_chip_{}.png", id));
}

void PropsIconCache::SetParachuteTexture(Sprite& sprite, int id) {
    setIcon(sprite, fmt::format("props/skin_parachute_{}.png", id));
}

void PropsIconCache::SetItemTexture(Sprite& sprite, int id) {
    setIcon(sprite, fmt::format("props/item_icon_{}.png", id));
}

void PropsIconCache::SetWeaponsPieceTexture(Sprite& sprite, int id) {
    setIcon(sprite, fmt::format("props/weapons_piece_{}.png", id));
}

void PropsIconCache::CleanUnusedTextures() {
    auto& paths = loaded();
    if (paths.empty()) return logInfo("[PropsIconCache] 没有已加载的纹理");
    int removed = 0;
    for (size_t index = paths.size(); index-- > 0;) {
        const std::string path = paths[index];
        const long holders = Pictures::textureHolders(path);
        if (holders == 0) continue;
        if (!Pictures::releaseTexture(path)) {
            logInfo("[PropsIconCache] 移除失败: {}, 计数: {}", path, holders);
            continue;
        }
        paths.erase(paths.begin() + static_cast<ptrdiff_t>(index));
        ++removed;
        logInfo("[PropsIconCache] 移除: {}", path);
    }
    logInfo("[PropsIconCache] 共清理纹理: {}, 剩余: {}", removed, paths.size());
}

void PropsIconCache::Reload() {
    CleanUnusedTextures();
    loaded().clear();
}
