#include "game/dungeon/GameResModule.h"

#include "engine/text/BitmapFont.h"
#include "game/catalogue/GameDebugData.h"
#include "game/prefab/bullet/anim/BulletAnimFactory.h"

GameResModule::GameResModule() {
    for (const std::string_view sheet : RunSheets)
        _run.insert({G_GameDefined::ResTypes::Plist, std::string("plist/").append(sheet)});
    for (const char* font : {"monster_name", "sub_hp_numbers", "crit_numbers", "kill_numbers", "hp_numbers"})
        _fonts.push_back(BitmapFont::get(font));
}

void GameResModule::CheckMap(const MapLayout& layout) {
    _room.clear();
    _RegisterMap(layout, _room);
}

void GameResModule::LoadAllMonsters(const std::vector<int>& monsterIds) {
    for (const int id : std::exchange(_monsterIds, monsterIds)) {
        if (std::ranges::count(monsterIds, id) == 0) CleanBrawlerPool(id);
    }
    _monsters.clear();
    for (const int id : monsterIds) _RegisterBrawler(G_GameDebugData::GetBrawler(id), _monsters);
}

void GameResModule::LoadHeroSource(int heroId, int gunId) {
    const ModelEntry* hero = G_GameDebugData::GetBrawler(heroId);
    if (!hero) return;
    ModelEntry armed = *hero;
    for (auto& element : G_GameDebugData::PveGunOf(heroId, gunId)) armed.elementArray.push_back(std::move(element));
    _RegisterBrawler(&armed, _run);
}

void GameResModule::_RegisterBrawler(const ModelEntry* entry, Resources& into) {
    _Register(G_GameDebugData::GetBrawlerModelPath(entry, BulletAnimFactory::PushResByLauncherId), into);
}

GameResModule::Resources GameResModule::_Needed() const {
    Resources needed = _run;
    needed.insert(_room.begin(), _room.end());
    needed.insert(_monsters.begin(), _monsters.end());
    return needed;
}
