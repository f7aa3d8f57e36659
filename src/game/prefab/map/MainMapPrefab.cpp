#include "game/prefab/map/MainMapPrefab.h"

#include "app/events/LobbyEvents.h"
#include "app/i18n/i18n.h"
#include "app/manager/EventManager.h"
#include "engine/Log.h"
#include "engine/Preload.h"
#include "engine/Sprite.h"
#include "engine/tilemap/TileMap.h"
#include "game/GameDefined.h"
#include "game/esc/components/Movement.h"
#include "game/prefab/map/dynamic/AutoTeamPrefab.h"
#include "game/prefab/map/dynamic/MainPortalPrefab.h"
#include "game/prefab/map/dynamic/MapDoorPrefab.h"
#include "game/prefab/map/dynamic/SignPrefab.h"
#include "game/prefab/map/info/MapTables.h"
#include "game/ui/main/MainViewModule.h"
#include "game/utility/SceneRoots.h"

namespace {
namespace TriggerTypes = G_GameDefined::TriggerTypes;

constexpr int FirstSign = 2, LastSign = 10;
constexpr Vec2 PromotionPlace{620, 1004};

std::string groundPicture() { return i18n::getSpriteName("map/map_bg.png"); }
} // namespace

void MainMapPrefab::ReadAhead(Node& loadingScene) {
    loadingScene.keep(Pictures::preloadTexture(groundPicture()));
    for (const MapTexture& texture : MapTables::map_main().loadArray) {
        const std::string path = "map/" + texture.name;
        loadingScene.keep(texture.type == MapTexture::Sheet ? Pictures::loadSheetAsync(path, {})
                                                            : Pictures::preloadTexture(path + ".png"));
    }
}

std::shared_ptr<MainMapPrefab> MainMapPrefab::Create() {
    return std::make_shared<MainMapPrefab>(MapTables::map_main());
}

MainMapPrefab::MainMapPrefab(const MapLayout& layout) : BasePrefab("MainMapPrefab"), _layout(layout) {
    AddComponent<component::Prefab>();
    AddComponent<component::Point>();
    AddComponent<component::Follower>().type = "map";
    AddComponent<component::Map>().mapSize = layout.size;
    _Listen();

    for (const MapTexture& texture : layout.loadArray) {
        if (texture.type == MapTexture::Sheet) Pictures::loadSheet("map/" + texture.name);
    }
    addChild(Sprite::create(groundPicture()), Rect({}, layout.size).center());
    _pieces.AddBodies(layout);
    _pieces.AddImgLayer(layout, true);
    _AddTriggerLayer();
    _tileMap = addChild(TileMap::create("map/main.tmx"));

    const auto promotion = Sprite::create("#equip_promotion.png");
    promotion->setPosition(PromotionPlace);
    promotion->setVisible(false);
    G_Utility::AddPrefabToRoot(promotion, 1000);
    _promotion = promotion;

    for (const auto& [type, light] : MainViewModule::get().RedStates()) {
        if (light) _SetRedTip(type, true);
    }
}

void MainMapPrefab::Point(float x, float y) { GetComponent<component::Point>()->Set({x, y}); }

void MainMapPrefab::Clean() {
    if (_tileMap) _tileMap->removeFromParent();
    _pieces.Clean();
    _triggers.clear();
}

void MainMapPrefab::Destory() {
    Clean();
    Destroy();
}

const MainMapPrefab::Trigger* MainMapPrefab::_Find(int type) const {
    for (const Trigger& trigger : _triggers) {
        if (trigger.data->type == type) return &trigger;
    }
    return nullptr;
}

template <class T>
T* MainMapPrefab::_Get(int type) const {
    const Trigger* trigger = _Find(type);
    return trigger ? dynamic_cast<T*>(trigger->node.get()) : nullptr;
}

void MainMapPrefab::_SetRedTip(int type, bool light) {
    if (auto* trigger = _Get<HubTrigger>(type)) light ? trigger->LightTips() : trigger->CloseLight();
}

void MainMapPrefab::_Listen() {
    listen<MainMapRedTips>(this, [this](const MainMapRedTips& event) { _SetRedTip(event.type, event.light); });
    listen<MainMapGoto>(this, [this](const MainMapGoto& event) {
        if (const Trigger* trigger = _Find(event.type))
            EventManager::dispatchEvent(GoToBuilding{.data = trigger->data});
    });
    listen<BATTLE_OPEN_CHECK>(this, [this](const BATTLE_OPEN_CHECK& event) {
        if (auto* portal = _Get<MainPortalPrefab>(TriggerTypes::Sports)) portal->BattleOpenTipIsVisible(event.isOpen);
    });
    listen<MainEquipDungeonPromotion>(this, [this](const MainEquipDungeonPromotion& event) {
        if (_promotion) _promotion->setVisible(event.isOpenDate);
    });
}

void MainMapPrefab::_AddTriggerLayer() {
    for (const MapTrigger& entry : _layout.triggerAnimLayer) {
        const auto trigger = _CreateTrigger(entry);
        if (!trigger) return logError("[MainMapPrefab] _AddTriggerLayer() error!({} not find)", entry.type);
        _pieces.Add(trigger);
        _triggers.push_back({&entry, trigger});
    }
}

std::shared_ptr<Node> MainMapPrefab::_CreateTrigger(const MapTrigger& entry) const {
    if (entry.type == MapTrigger::ExitDoor) return MapDoorPrefab::Create(entry);
    if (entry.type == MapTrigger::AutoTeam) return AutoTeamPrefab::Create(entry);
    if (entry.type == TriggerTypes::Sports || entry.type == TriggerTypes::Dungeon)
        return MainPortalPrefab::Create(entry);
    if (entry.type < FirstSign || entry.type > LastSign) return nullptr;
    const std::string language = i18n::IsCN() ? "" : "_" + i18n::getLangageFolder();
    return SignPrefab::Create(entry, "spine/map/" + _TextureName(entry.gid) + language);
}

std::string MainMapPrefab::_TextureName(int gid) const {
    const auto found = _layout.textureMap.find(gid);
    return found == _layout.textureMap.end() ? "" : found->second;
}
