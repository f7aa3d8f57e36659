#include "game/ui/game/over/GameOverView.h"

#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "app/utility/Sound.h"
#include "app/utility/TimeTexts.h"
#include "app/utility/UserInfo.h"
#include "engine/Log.h"
#include "engine/NineSlice.h"
#include "engine/Particles.h"
#include "engine/ui/Arrange.h"
#include "game/Enums.h"
#include "game/dungeon/GameModule.h"
#include "game/ui/ItemTile.h"
#include "game/ui/Popup.h"
#include "game/ui/game/DungeonLook.h"
#include "game/ui/game/info/GameInfoView.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Look.h"

namespace {
using Record = record::PvePlayerFinishInfo;

constexpr Size SoloPanel{860, 410};
constexpr Size RowSize{790, 56};
constexpr float RowSpacing = 64;
constexpr size_t LootPlaces = 7;

std::shared_ptr<Node> playerRow(const Record& player) {
    const auto plate = NineSlice::create("#game_well.png", RowSize);
    const float y = RowSize.height / 2;
    const Color color = player.userId == UserInfo::getUserId() ? Palette::Gold : Colors::White;
    plate->addChild(label(ReadyText(player.nickname), Style::Body.in(color), 250),
                    pinTo(*plate, Anchor::Left, {22, 0}));

    const auto addFigure = [&](float x, std::string_view icon, const ReadyText& figure) {
        plate->addChild(Sprite::create(fmt::format("#game_stat_{}.png", icon)), Vec2{x, y});
        plate->addChild(label(figure, Style::Body, 120), {.at = Vec2{x + 28, y}, .anchor = Anchor::Left});
    };
    addFigure(320, "kills", player.kills);
    addFigure(460, "damage", player.totalDamage);
    addFigure(660, "time", minutesAndSeconds(player.time));
    return plate;
}

Nodes lootTiles(const Record& own) {
    Nodes tiles;
    if (own.gold > 0) tiles.push_back(createItemTile(ItemType::GOLD, 0, own.gold));
    for (const auto& piece : own.weaponpieceIds)
        tiles.push_back(createItemTile(ItemType::WEAPONS_PIECE, piece.id, piece.num));
    for (const int id : own.equipIds) tiles.push_back(createItemTile(ItemType::EQUIP, id));
    std::erase(tiles, nullptr);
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
    const Size size{SoloPanel.width, SoloPanel.height + (result.players.size() > 1 ? RowSpacing : 0)};
    const float top = size.height / 2;
    const Vec2 titlePlace{0, top + 4};
    const auto panel = sheet->addChild(Node::create(), Vec2{0, 20});
    if (won) panel->addChild(DungeonLook::rays(Palette::Gold), {.at = titlePlace, .scale = 2.2f});
    panel->addChild(NineSlice::create("#game_panel.png", size));
    panel->addChild(won ? DungeonLook::ribbon("won", "ResultWon") : DungeonLook::ribbon("lost", "ResultLost"),
                    titlePlace);
    if (won) sheet->addChild(Particles::create("particle/reward.plist"), titlePlace)->start();
    DungeonLook::popIn(*panel);

    const std::string room = DungeonLook::roomText(game->RaidsId(), game->Level()).resolve();
    panel->addChild(label({"ResultReached", {DungeonLook::dungeonTexts(game->RaidsId()).name, room}}, Style::Heading),
                    Vec2{0, top - 86});

    const Record* own = nullptr;
    for (float y = top - 156; const Record& player : result.players) {
        panel->addChild(playerRow(player), Vec2{0, y});
        y -= RowSpacing;
        if (player.userId == UserInfo::getUserId()) own = &player;
    }
    addLoot(*panel, 85 - top, own);
    // The result brings the gain and no new total. A repeated result doesn't enter the view again.
    if (own) UserInfo::addUserGold(own->gold);

    const auto leave = ButtonFactory::createNormalYellowLabelButton(300, "backtown", [game](UIButton& button) {
        button.setEnabled(false);
        game->SendLeaveRoom();
    });
    DungeonLook::popIn(*sheet->addChild(leave, {.at = Vec2{0, -top - 45}, .name = "backToTown"}), 0.6f);
}
