#include "game/catalogue/GameDebugData.h"

#include <fmt/format.h>

#include "engine/Find.h"
#include "engine/Log.h"
#include "engine/Modules.h"
#include "game/catalogue/CatalogueTables.h"
#include "game/catalogue/GunPointMaps.h"
#include "game/tables/GameData.h"

namespace G_GameDebugData {
namespace {

using G_GameDefined::ResRef;
using G_GameDefined::ResTypes;

struct State {
    std::vector<ModelEntry> battleBrawler = CatalogueTables::battleHeroes();
    std::vector<ModelEntry> brawler = CatalogueTables::dungeonHeroes();
    std::vector<ModelEntry> monster = CatalogueTables::monsters();
    std::map<int, element::Gun> battleGun = CatalogueTables::battleGuns();
    std::map<int, ElementArray> pveGuns = CatalogueTables::dungeonGuns();
};

State& state() { return Modules::get<State>(); }

ModelResources::Item skeleton(std::string_view folder, int modelId) {
    return {.name = fmt::format("spine/{}/{}", folder, modelId), .modelId = modelId};
}

// The entry's skin, if it has one in a known folder.
const element::Brawler* GetModelElement(const ModelEntry* entry, std::string_view caller) {
    const auto* skin = entry ? FindElement<element::Brawler>(entry->elementArray) : nullptr;
    if (!skin) {
        logInfo("[G_GameDebugData] {}({}) error! (not find model element)", caller, entry ? entry->id : 0);
    } else if (skin->path != element::Brawler::HeroPath && skin->path != element::Brawler::MonsterPath) {
        logInfo("[G_GameDebugData] {}() pathType: {} error!", caller, skin->path);
        return nullptr;
    }
    return skin;
}

ModelResources::Item skeletonOf(const element::Brawler& skin) {
    return skeleton(skin.path == element::Brawler::HeroPath ? "player" : "monster", skin.modelId);
}

// First the sheets, then all that the referenced entries need.
void PushBrawlerResArray(ModelResources& lists, const std::vector<ResRef>& references,
                         const PushResByLauncherId& pushBullets) {
    for (const ResRef& reference : references) {
        if (reference.type == ResTypes::Plist) lists.plist.push_back({.name = std::string(reference.name)});
    }
    for (const ResRef& reference : references) {
        if (reference.type != ResTypes::Spine) continue;
        if (const auto other = GetBrawlerModelPath(GetBrawler(reference.id), pushBullets)) {
            lists.spine.insert(lists.spine.end(), other->spine.begin(), other->spine.end());
            lists.plist.insert(lists.plist.end(), other->plist.begin(), other->plist.end());
        }
    }
}

int launcherOf(const ElementData& record) {
    if (const auto* gun = record.As<element::Gun>()) return gun->launcherId;
    if (const auto* ability = record.As<element::Abilities>()) return ability->launcherId;
    if (const auto* skill = record.As<element::Skills>()) return skill->launcherId;
    return 0;
}

void PushLauncherResArray(const ModelEntry& entry, ModelResources& lists, const PushResByLauncherId& pushBullets) {
    for (const ElementData& record : entry.elementArray) {
        if (const int launcherId = launcherOf(record)) pushBullets(launcherId, lists);
    }
}

} // namespace

const std::vector<ModelEntry>& BattleBrawler() { return state().battleBrawler; }

const std::vector<ModelEntry>& Brawler() { return state().brawler; }

const std::vector<ModelEntry>& Monster() { return state().monster; }

const std::map<int, element::Gun>& BattleGun() { return state().battleGun; }

const std::map<int, ElementArray>& PveGuns() { return state().pveGuns; }

const ModelEntry* GetBattleBrawler(int heroId) { return findIn(BattleBrawler(), heroId, &ModelEntry::id); }

const ModelEntry* GetBrawler(int id) {
    if (const ModelEntry* hero = findIn(Brawler(), id, &ModelEntry::id)) return hero;
    if (const ModelEntry* monster = findIn(Monster(), id, &ModelEntry::id)) return monster;
    logInfo("G_GameDebugData.GetBrawler() fail! not find {}!", id);
    return nullptr;
}

const element::Gun* GetBattleGun(int gunId) { return BattleGun().contains(gunId) ? &BattleGun().at(gunId) : nullptr; }

const ElementArray* GetPveGun(int gunId) { return PveGuns().contains(gunId) ? &PveGuns().at(gunId) : nullptr; }

const element::Gun* GetBrawlerLauncherElement(int id) {
    const ModelEntry* entry = GetBrawler(id);
    return entry ? FindElement<element::Gun>(entry->elementArray) : nullptr;
}

const BuffDefinition* GetBuff(int id) {
    const BuffDefinition* buff = G_Utility::GetBuff(id);
    if (!buff) logInfo("[G_GameDebugData]GetBuff({}) not find!", id);
    return buff;
}

element::Abilities GetAbilitieElement(int abilityId) { return {.id = abilityId, .launcherId = abilityId}; }

std::optional<element::Gun> BattleGunOf(int heroId, int gunId) {
    const element::Gun* entry = GetBattleGun(gunId);
    if (!entry) return std::nullopt;
    element::Gun gun = *entry;
    gun.muzzleOffset = BattleGunPointMap::Get(heroId, gunId).value_or(entry->muzzleOffset);
    return gun;
}

ElementArray PveGunOf(int heroId, int gunId) {
    const ElementArray* entry = GetPveGun(gunId);
    if (!entry) return {};
    ElementArray records = *entry;
    auto& gun = *records.front().Edit<element::Gun>();
    gun.muzzleOffset = DungeonGunPointMap::Get(heroId, gunId).value_or(gun.muzzleOffset);
    return records;
}

std::optional<ModelResources> GetBrawlerModelPath(const ModelEntry* entry, const PushResByLauncherId& pushBullets) {
    const element::Brawler* skin = GetModelElement(entry, "GetBrawlerModelPath");
    if (!skin) return std::nullopt;
    ModelResources lists{.spine = {skeletonOf(*skin)}};
    PushBrawlerResArray(lists, skin->resArray, pushBullets);
    if (const auto* gun = FindElement<element::Gun>(entry->elementArray)) {
        PushBrawlerResArray(lists, gun->resArray, pushBullets);
        lists.spine.push_back(skeleton("weapon", gun->id));
    }
    if (pushBullets) PushLauncherResArray(*entry, lists, pushBullets);
    return lists;
}

std::optional<ModelResources> GetBattleBrawlerModelPath(const ModelEntry* entry) {
    const element::Brawler* skin = GetModelElement(entry, "GetBattleBrawlerModelPath");
    if (!skin) return std::nullopt;
    ModelResources lists;
    PushBrawlerResArray(lists, skin->resArray, {});
    lists.spine.push_back(skeletonOf(*skin));
    return lists;
}

void ChangeLauncherId(int launcherId) {
    for (auto& [id, records] : state().pveGuns) records.front().Edit<element::Gun>()->launcherId = launcherId;
}

} // namespace G_GameDebugData
