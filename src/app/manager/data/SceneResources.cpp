#include "app/manager/data/SceneResources.h"

#include "app/i18n/i18n.h"
#include "app/manager/GameManager.h"
#include "engine/Audio.h"
#include "engine/Modules.h"
#include "engine/Pictures.h"
#include "engine/skeleton/Skeleton.h"

namespace DataManager {
namespace {

constexpr std::string_view MainScene = "MainScene";
constexpr std::string_view MainSceneSheets[] = {"ui_public", "ui_main",    "ui_main_effect", "ui_main_effect2",
                                                "ui_rank",   "ui_title",   "ui_mail",        "ui_team",
                                                "ui_guide",  "ui_main_bg", "ui_photos",      "ui_skins"};

struct Held {
    std::map<std::string, SceneResource> byTexture;
    Connections loads;
};

struct Resources {
    std::map<std::string, std::vector<SceneResource>> lists;
    Held main;
    Held fight;
};
Resources& resources() { return Modules::get<Resources>(); }

void load(const std::vector<SceneResource>& list, std::string_view sceneName, std::function<void(int)> callback) {
    const auto report = [callback = std::move(callback), total = std::ssize(list), done = std::make_shared<int>(0)] {
        callback(static_cast<int>(++*done * 100 / total));
    };
    for (const SceneResource& resource : list) retainResource(resource, sceneName, report);
}

void release(Held& held) {
    held.loads.clear();
    for (const auto& [png, resource] : std::exchange(held.byTexture, {})) {
        if (!resource.plist.empty()) Pictures::removeSheet(resource.plist);
        Pictures::releaseTexture(png);
    }
}

void releaseTextures(std::initializer_list<std::string_view> files) {
    for (const std::string_view file : files) Pictures::releaseTexture(file);
}

void releaseTextures(fmt::format_string<int&> pattern, int firstId, int lastId) {
    for (int id = firstId; id <= lastId; ++id) Pictures::releaseTexture(fmt::format(pattern, id));
}

} // namespace

void initResources() {
    resources().lists.clear();
    for (const std::string_view sheet : MainSceneSheets) {
        resources(std::string(MainScene)).push_back({fmt::format("{}.plist", sheet), fmt::format("{}.png", sheet)});
    }
}

std::vector<SceneResource>& resources(const std::string& listName) { return resources().lists[listName]; }

void retainResource(const SceneResource& resource, std::string_view sceneName, std::function<void()> loadCallback) {
    Held& held = sceneName == MainScene ? resources().main : resources().fight;
    held.byTexture[resource.png] = resource;
    if (resource.plist.empty()) return;
    held.loads += Pictures::loadSheetAsync(resource.plist, [loadCallback = std::move(loadCallback)](bool) {
        if (loadCallback) loadCallback();
    });
}

void loadResources(const std::string& sceneName, std::function<void(int)> callback) {
    load(resources(sceneName), sceneName, std::move(callback));
}

void loadResources(const std::vector<SceneResource>& list, std::function<void(int)> callback) {
    load(list, "GameScene", std::move(callback));
}

void releaseMainSceneResources() {
    release(resources().main);
    // The sweep takes the lobby's skeleton textures too: heroes, flags, boxes and level-ups.
    Pictures::removeUnused();
}

void releaseGameSceneResources() {
    release(resources().fight);
    for (const SceneResource& sound : resources("music_" + i18n::getLangageFolder())) Audio::unload(sound.filePath);

    // Data of figures and weapons that are still shown is freed with their scene.
    Skeleton::removeAllData();
    releaseTextures("spine/player/{}2.png", 100001, 100018);
    releaseTextures("spine/player/{}.png", 100001, 100018);
    releaseTextures("spine/weapon/{}.png", 10001, 10019);
    releaseTextures("spine/skydiving/skydiving_{}.png", 6001, 6008);
    releaseTextures({"spine/grenade/5029.png", "spine/grenade/5030.png", "spine/airdrop/4004.png",
                     "spine/skydiving/skydiving_player.png", "map_d/single.png", "map_d/map_prepare.png"});
    const int mapId = GameManager::getMapId();
    for (const std::string_view layer : {"decorate", "floor", "ground", "wall", "littleMap"}) {
        Pictures::releaseTexture(fmt::format("map_d/{}_{}.png", layer, mapId));
    }
    initResources();
}

} // namespace DataManager
