#include "game/ui/game/over/GameOverView.h"

#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "app/utility/Sound.h"
#include "app/utility/UserInfo.h"
#include "engine/Find.h"
#include "engine/Log.h"
#include "engine/NineSlice.h"
#include "engine/Particles.h"
#include "engine/ui/Arrange.h"
#include "game/dungeon/GameModule.h"
#include "game/ui/ItemTile.h"
#include "game/ui/MatchResult.h"
#include "game/ui/Popup.h"
#include "game/ui/ViewRoute.h"
#include "game/ui/equipment/EquipmentMainView.h"
#include "game/ui/equipment/data/EquipModule.h"
#include "game/ui/game/DungeonLook.h"
#include "game/ui/game/info/GameInfoView.h"
#include "game/ui/main/MainViewModule.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Globe.h"
#include "varogame/Look.h"

namespace {
using Record = record::PvePlayerFinishInfo;

constexpr float SoloHeight = 410;
constexpr size_t LootPlaces = 7;

Node& addPanel(Node& sheet, Size size, bool won) {
    const Vec2 titlePlace{0, size.height / 2 + 4};
    const auto panel = sheet.addChild(Node::create(), Vec2{0, 20});
    if (won) panel->addChild(DungeonLook::rays(Palette::Gold), {.at = titlePlace, .scale = 2.2f});
    panel->addChild(NineSlice::create("#game_panel.png", size));
    panel->addChild(won ? DungeonLook::ribbon("won", "ResultWon") : DungeonLook::ribbon("lost", "ResultLost"),
                    titlePlace);
    if (won) sheet.addChild(Particles::create("particle/reward.plist"), titlePlace)->start();
    DungeonLook::popIn(*panel);
    return *panel;
}

void addPlayers(Node& panel, float y, const std::vector<Record>& players) {
    for (const Record& player : players) {
        panel.addChild(MatchResult::playerRow(player.userId, player.nickname, MatchResult::figuresOf(player)),
                       Vec2{0, y});
        y -= MatchResult::RowSpacing;
    }
}

Nodes lootTiles(const Record& own) {
    Nodes tiles = MatchResult::lootTiles(own.gold, own.weaponpieceIds, own.equipIds);
    if (tiles.size() > LootPlaces) {
        const size_t more = tiles.size() - LootPlaces + 1;
        tiles.resize(LootPlaces - 1);
        tiles.push_back(createTile(label({"ResultMore", {more}}, Style::Body)));
    }
    return tiles;
}

void addLoot(Node& panel, float y, const Record* own) {
    panel.addChild(label("ResultLoot", Style::Body.in(Palette::Silver)), Vec2{0, y + 76});
    const Nodes tiles = own ? lootTiles(*own) : Nodes();
    if (tiles.empty()) panel.addChild(label("ResultNoLoot", Style::Heading), Vec2{0, y});
    panel.addChild(row(tiles, 10), Vec2{0, y});
    for (float wait = 0.4f; const auto& tile : tiles) DungeonLook::popIn(*tile, wait += 0.1f);
}

// A full bag takes nothing more until some of it is salvaged.
void addWayToSalvage(Node& sheet, float y, GameModule& game) {
    const auto salvage = [&game](UIButton& button) {
        button.setEnabled(false);
        MainViewModule::get().errand = [] {
            ViewRoute::current().GoTo("EquipmentMainView", EquipmentMainView::SalvageTab);
        };
        game.SendLeaveRoom();
    };
    const auto button = ButtonFactory::createNormalGreenLabelButton(210, "Salvage", salvage);
    DungeonLook::popIn(*sheet.addChild(button, {.at = Vec2{290, y}, .name = "salvage"}), 0.6f);
    sheet.addChild(label("ResultBagFull", Style::Note.in(Palette::Gold), 330), Vec2{-335, y});
}
} // namespace

void GameOverView::OnEnterContext(const ViewArgs& args) {
    ViewContext::OnEnterContext(args);
    GameModule* game = GameModule::Current();
    if (!game || !game->OverData()) return logError("[GameOverView] there is no result");
    const GC_PVE_GAME_OVER& result = *game->OverData();
    const bool won = result.rank == 1;
    playEffect(won ? "music_cn/effect_win.wav" : "music_cn/effect_lose.wav");
    Popup::PopByName(GameInfoView::LeaveDialog);

    const auto sheet = DungeonLook::openSheet(*Root());
    const Size size{MatchResult::PanelWidth, SoloHeight + (result.players.size() > 1 ? MatchResult::RowSpacing : 0)};
    const float top = size.height / 2;
    Node& panel = addPanel(*sheet, size, won);
    const std::string room = DungeonLook::clearedText(game->RaidsId(), game->clearedRooms()).resolve();
    panel.addChild(label({"ResultReached", {DungeonLook::dungeonTexts(game->RaidsId()).name, room}}, Style::Heading),
                   Vec2{0, top - 86});
    addPlayers(panel, top - 156, result.players);
    addLoot(panel, 85 - top, findIn(result.players, UserInfo::getUserId(), &Record::userId));

    MatchResult::addWayBack(*sheet, -top - 45, [game] { game->SendLeaveRoom(); });
    const auto* equips = Globe::get<EquipModule>();
    if (equips && equips->Capacity() > 0 && equips->FreeCount() <= 0) addWayToSalvage(*sheet, -top - 45, *game);
}
