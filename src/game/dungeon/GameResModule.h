// What a dungeon run keeps loaded: the sheets and skeletons of its room, heroes and monsters. The game object registers
// what a level needs; the loading views then load the difference to the level before.
#pragma once

#include "game/scenes/MatchResources.h"

class BitmapFont;
struct ModelEntry;

class GameResModule : public MatchResources {
public:
    // The sheets of every run, in "plist/".
    static constexpr std::string_view RunSheets[] = {
        "ui_public",     "ui_game",       "ui_game_effect", "ui_game_grow",  "ui_photos", "effect_flash",
        "ui_equip_icon", "equip_effect1", "equip_effect2",  "effect_skill2", "ui_guide"};

    static std::shared_ptr<GameResModule> Create() { return std::make_shared<GameResModule>(); }
    GameResModule();

    // These two replace what the previous level registered; a hero's resources stay for the run.
    void CheckMap(const MapLayout& layout);
    void LoadAllMonsters(const std::vector<int>& monsterIds);
    void LoadHeroSource(int heroId, int gunId);

private:
    Resources _Needed() const override;
    void _RegisterBrawler(const ModelEntry* entry, Resources& into);

    Resources _run;
    Resources _room;
    Resources _monsters;
    std::vector<int> _monsterIds;
    std::vector<std::shared_ptr<const BitmapFont>> _fonts; // held, so that none is read in mid-fight
};
