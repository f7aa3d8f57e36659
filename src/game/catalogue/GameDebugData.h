// The built-in catalogue of heroes, guns and monsters: the server names them by id, and their looks, sizes and
// launchers come from here. An unknown id gives null. Entries live until the next return to the loading scene.
#pragma once

#include <functional>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "game/GameDefined.h"
#include "game/esc/elements/BrawlerRecords.h"

struct BuffDefinition;

// A hero or a monster.
struct ModelEntry {
    int id = 0;
    // The height of the overhead bars above the feet, before the brawler scale.
    int hpPos = 0;
    // Battle heroes only: seconds between two blinks.
    float flashCD = 0;
    // The skin (an element::Brawler) first, then the rest in the order in which they join the slot.
    ElementArray elementArray;
};

// What to load ahead for a brawler. Names may repeat.
struct ModelResources {
    struct Item {
        G_GameDefined::ResEntityTypes type = G_GameDefined::ResEntityTypes::Brawler;
        std::string name; // a skeleton's path without its ending, or a sheet's name
        int modelId = 0;
    };

    std::vector<Item> spine;
    std::vector<Item> plist;
};

namespace G_GameDebugData {

const std::vector<ModelEntry>& BattleBrawler();
// The heroes of dungeon and hub.
const std::vector<ModelEntry>& Brawler();
const std::vector<ModelEntry>& Monster();
const std::map<int, element::Gun>& BattleGun();
// Each list begins with its element::Gun.
const std::map<int, ElementArray>& PveGuns();

const ModelEntry* GetBattleBrawler(int heroId);
// A dungeon hero or a monster.
const ModelEntry* GetBrawler(int id);
const element::Gun* GetBattleGun(int gunId);
const ElementArray* GetPveGun(int gunId);
const element::Gun* GetBrawlerLauncherElement(int id);
const BuffDefinition* GetBuff(int id);
element::Abilities GetAbilitieElement(int abilityId);

// What to give a hero's slot: a copy of the gun's entry, with its muzzle at that hero's height.
std::optional<element::Gun> BattleGunOf(int heroId, int gunId);
// Empty for an unknown gun.
ElementArray PveGunOf(int heroId, int gunId);

// Appends what the bullets of a launcher need; the bullet animation factory knows.
using PushResByLauncherId = std::function<void(int launcherId, ModelResources& lists)>;

// Nothing, and a log line, for a null entry or one without a proper skin.
std::optional<ModelResources> GetBrawlerModelPath(const ModelEntry* entry, const PushResByLauncherId& pushBullets = {});
std::optional<ModelResources> GetBattleBrawlerModelPath(const ModelEntry* entry);

// For the launcher preview of the developer tools: every dungeon gun made from now on fires this launcher.
void ChangeLauncherId(int launcherId);

} // namespace G_GameDebugData
