#include "game/ui/game/load/GameLoadView.h"

#include "app/i18n/i18n.h"
#include "app/layer/skin/SkinDataManager.h"
#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "app/scenes/LoadingBar.h"
#include "engine/Actions.h"
#include "engine/Audio.h"
#include "engine/ColorRect.h"
#include "engine/Director.h"
#include "engine/Log.h"
#include "engine/Random.h"
#include "engine/Sprite.h"
#include "game/dungeon/GameModule.h"
#include "game/prefab/brawler/BrawlerManager.h"
#include "game/prefab/map/info/MapLayout.h"
#include "game/ui/ViewRoute.h"
#include "game/ui/game/DungeonLook.h"
#include "game/ui/game/load/RoomLoader.h"
#include "varogame/Look.h"

namespace {
constexpr float ShortestStay = 1.2f;
constexpr float RosterPatience = 5;
constexpr int Tips = 4;

Color groundColor(const MapLayout* room) {
    const std::string_view floor = room ? room->floor : std::string_view();
    if (floor == "classroom") return Color::hex(0x6b4a6e);
    if (floor == "jail") return Color::hex(0x3b4262);
    if (floor == "snowfield") return Color::hex(0x3f7fb8);
    return Color::hex(0x25694f);
}
} // namespace

void GameLoadView::OnEnterContext(const ViewArgs& args) {
    ViewContext::OnEnterContext(args);
    const auto* data = args.get<GC_SWITCH_TO_BATTLE_GROUND>();
    GameModule* game = GameModule::Current();
    if (!data || !game) return logError("[GameLoadView] there is no run to load");

    Audio::stopMusic();
    game->LoadInitLevelCache(*data);
    game->LoadHeroSource(data->playerInfo.heroId, data->playerInfo.gunId);
    game->Res().Load({.path = "plist/ui_game"});
    _AddPicture(*game);
    _AddLentWeapon(data->playerInfo.gunId);

    const auto showProgress = [bar = Add(LoadingBar::create()).get()](float share) {
        bar->showLoaded(share);
        if (share >= 1) bar->setText("DungeonWaiting");
    };
    const RoomLoader::Params params{.level = data->levelId,
                                    .shortest = ShortestStay,
                                    .rosterPatience = RosterPatience,
                                    .onProgress = showProgress,
                                    .onLoaded = [this, game] { _StartRun(*game); }};
    _loader = Add(std::make_shared<RoomLoader>(*game, params));
    _loader->Start();
}

void GameLoadView::_AddPicture(const GameModule& game) {
    using namespace Actions;
    const Size screen = Director::size();
    const float middle = screen.width / 2;
    Add(ColorRect::create(groundColor(game.MapInfo())));
    Add(DungeonLook::rays(Colors::White.withAlpha(60)), {.at = Vec2{middle, 380}, .scale = 5});

    for (const auto& [picture, side] : {std::pair{"bg/loading_bg2_1.png", -1}, {"bg/loading_bg2_2.png", 1}}) {
        const auto cast = Add(Sprite::create(picture), {.at = Vec2{middle + side * 620, 415}, .scale = 0.72f});
        cast->runAction(ease(Ease::BackOut, moveTo(0.45f, {middle + side * 245, 415})));
    }

    const ShortTextInfo dungeon = DungeonLook::dungeonTexts(game.RaidsId());
    Add(label(ReadyText(dungeon.name), {56, Palette::Gold, 3}), {.at = Vec2{middle, 675}});
    Add(label(ReadyText(dungeon.desc), Style::Body), {.at = Vec2{middle, 615}});
    Add(label(LocalText(fmt::format("DungeonTip{}", Random::between(1, Tips))), Style::Note), {.at = Vec2{middle, 24}});
}

// A player who has chosen no weapon gets the one whose shards the dungeon drops, and should know why the hero holds it.
void GameLoadView::_AddLentWeapon(int gunId) {
    const int own = SkinDataManager::getInstance().getUsingHeroId();
    const std::string name = i18n::GunInfo(gunId).name;
    if (own == 0 || own == gunId || name.empty()) return;
    Add(label({"DungeonLendsWeapon", {name}}, Style::Heading.in(Palette::Gold)),
        {.at = Vec2{Director::center().x, 166}, .name = "lentWeapon"});
}

// The views must exist before the brawlers, to hear of each, and the brawlers before the level, which needs them.
void GameLoadView::_StartRun(GameModule& game) {
    const auto announced = _loader->Announced();
    ViewRoute::current().GoTo("GameView");
    while (game.Brawlers().UpdateCreateBrawler()) continue;
    game.OnEnterLevel();

    // The player may have come back to a run in which the hero has fallen.
    for (const auto& entry : announced) {
        if (entry.playerCombatInfo.hp <= 0) game.Brawlers()._CheckPopupRespawn(entry.playerCombatInfo);
    }
}
