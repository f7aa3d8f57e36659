#include "game/ui/game/over/GameOverView.h"

#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "app/utility/UserInfo.h"
#include "engine/Log.h"
#include "engine/NineSlice.h"
#include "engine/Particles.h"
#include "game/GameModule.h"
#include "game/ui/Popup.h"
#include "game/ui/PropsIconCache.h"
#include "game/ui/equipment/EquipSource.h"
#include "game/ui/game/DungeonLook.h"
#include "game/ui/game/info/GameInfoView.h"
#include "varogame/ButtonFactory.h"

namespace {
using Record = record::PvePlayerFinishInfo;
using DungeonLook::label;

constexpr Size SoloPanel{860, 410};
constexpr Size RowSize{790, 56};
constexpr float RowSpacing = 64;
constexpr size_t LootPlaces = 7;
constexpr float LootSpacing = 110;

std::shared_ptr<Node> playerRow(const Record& player) {
    const auto row = NineSlice::create("#game_well.png", RowSize);
    const float y = RowSize.height / 2;
    const Color color = player.userId == UserInfo::getUserId() ? DungeonLook::Gold : Colors::White;
    const auto name = row->addChild(label({}, 26, color), {.at = Vec2{22, y}, .anchor = Anchor::Left});
    name->setMyString(player.nickname);
    name->shrinkToWidth(250);

    const auto addFigure = [&](float x, std::string_view icon, const ReadyText& figure) {
        row->addChild(Sprite::create(fmt::format("#game_stat_{}.png", icon)), Vec2{x, y});
        row->addChild(label(figure, 26), {.at = Vec2{x + 28, y}, .anchor = Anchor::Left})->shrinkToWidth(120);
    };
    addFigure(320, "kills", player.kills);
    addFigure(460, "damage", player.totalDamage);
    addFigure(660, "time", fmt::format("{}:{:02}", player.time / 60, player.time % 60));
    return row;
}

std::shared_ptr<Node> lootTile(int quality, std::shared_ptr<Node> icon, int count = 0) {
    const auto tile = PropsIconCache::GetEquipQuality(quality);
    tile->setScale(0.9f);
    icon->setScale(std::min(1.6f, 88 / std::max(1.f, icon->width())));
    tile->addChild(std::move(icon), tile->size().center());
    if (count > 0) tile->addChild(label(count, 26), {.at = Vec2{tile->width() - 8, 20}, .anchor = Anchor::Right});
    return tile;
}

std::vector<std::shared_ptr<Node>> lootTiles(const Record& own) {
    std::vector<std::shared_ptr<Node>> tiles;
    if (own.gold > 0) tiles.push_back(lootTile(0, Sprite::create("#pb_gold.png"), own.gold));
    for (const auto& piece : own.weaponpieceIds)
        tiles.push_back(lootTile(0, PropsIconCache::GetWeaponsPiece(piece.id), piece.num));
    for (const int id : own.equipIds) {
        if (const EquipDefinition* equip = EquipSource::getInstance().GetEquip(id))
            tiles.push_back(lootTile(equip->quality, PropsIconCache::GetEquip(equip->modelId)));
    }
    if (tiles.size() > LootPlaces) {
        const size_t more = tiles.size() - LootPlaces + 1;
        tiles.resize(LootPlaces - 1);
        tiles.push_back(lootTile(0, label({"ResultMore", {more}}, 26)));
    }
    return tiles;
}

void addLoot(Node& panel, float y, const Record* own) {
    panel.addChild(label("ResultLoot", 26, DungeonLook::Pale), Vec2{0, y + 76});
    const auto tiles = own ? lootTiles(*own) : std::vector<std::shared_ptr<Node>>();
    if (tiles.empty()) panel.addChild(label("ResultNoLoot", 28), Vec2{0, y});
    for (float place = 0; const auto& tile : tiles) {
        panel.addChild(tile, Vec2{(place - (tiles.size() - 1) / 2.f) * LootSpacing, y});
        DungeonLook::popIn(*tile, 0.4f + 0.1f * place++);
    }
}
} // namespace

void GameOverView::OnEnterContext(const ViewArgs& args) {
    ViewContext::OnEnterContext(args);
    GameModule* game = GameModule::Current();
    if (!game || !game->OverData()) return logError("[GameOverView] there is no result");
    const GC_PVE_GAME_OVER& result = *game->OverData();
    const bool won = result.rank == 1;
    Popup::PopByName(GameInfoView::LeaveDialog);

    const auto sheet = DungeonLook::openSheet(*Root());
    const Size size{SoloPanel.width, SoloPanel.height + (result.players.size() > 1 ? RowSpacing : 0)};
    const float top = size.height / 2;
    const Vec2 titlePlace{0, top + 4};
    const auto panel = sheet->addChild(Node::create(), Vec2{0, 20});
    if (won) panel->addChild(DungeonLook::rays(DungeonLook::Gold), {.at = titlePlace, .scale = 2.2f});
    panel->addChild(NineSlice::create("#game_panel.png", size));
    panel->addChild(won ? DungeonLook::ribbon("won", "ResultWon") : DungeonLook::ribbon("lost", "ResultLost"),
                    titlePlace);
    if (won) sheet->addChild(Particles::create("particle/reward.plist"), titlePlace)->start();
    DungeonLook::popIn(*panel);

    const std::string room = DungeonLook::roomText(game->RaidsId(), game->Level()).resolve();
    panel->addChild(label({"ResultReached", {DungeonLook::dungeonTexts(game->RaidsId()).name, room}}, 30),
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
