#include "game/ui/battle/over/BattleGameOverView.h"

#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "app/utility/Sound.h"
#include "engine/Log.h"
#include "engine/NineSlice.h"
#include "engine/Particles.h"
#include "engine/Sprite.h"
#include "game/battle/BattleGameModule.h"
#include "game/ui/MatchResult.h"
#include "game/ui/Popup.h"
#include "game/ui/battle/BattleGameView.h"
#include "game/ui/game/DungeonLook.h"
#include "varogame/Look.h"

namespace {

constexpr float PanelHeight = 330; // with two rows

std::shared_ptr<Node> memberRow(const record::PvpPlayerFinishInfo& player) {
    std::vector<MatchResult::Figure> figures = MatchResult::figuresOf(player);
    figures.push_back({"#pb_gold.png", fmt::format("+{}", player.gold)});
    return MatchResult::playerRow(player.userId, player.nickname, figures);
}

std::shared_ptr<Node> placeWreath(int place) {
    const bool isFirst = place == 1;
    auto wreath = Sprite::create(isFirst ? "#battle_over_first.png" : "#battle_over_place.png");
    wreath
        ->addChild(label(ReadyText(fmt::format("#{}", place)), {64, isFirst ? Palette::Gold : Colors::White, 3}),
                   wreath->size().center())
        ->shrinkToWidth(130);
    return wreath;
}

void addResult(Node& sheet, Node& panel, const GC_PVP_GAME_OVER& result, float top) {
    const bool isFirst = result.rank == 1;
    const Vec2 wreathPlace{0, top + 70};
    panel.addChild(DungeonLook::rays((isFirst ? Palette::Gold : Colors::White).withAlpha(isFirst ? 255 : 70)),
                   {.at = wreathPlace, .scale = 2.2f, .z = -1});
    DungeonLook::popIn(*panel.addChild(placeWreath(result.rank), {.at = wreathPlace, .scale = 0.8f}), 0.2f);
    if (isFirst) sheet.addChild(Particles::create("particle/reward.plist"), wreathPlace)->start();

    panel.addChild(label(isFirst ? "BattleResultFirst" : "BattleResultPlace", Style::Title), Vec2{0, top - 95});
    if (result.total > 0) {
        // Pairs are placed among pairs, while the total counts players.
        const int teams = result.total / std::max(1, static_cast<int>(result.players.size()));
        panel.addChild(label({"BattleResultOf", {result.rank, teams}}, Style::Body.in(Palette::Silver)),
                       Vec2{0, top - 135});
    }
    for (float y = top - 195; const auto& player : result.players) {
        panel.addChild(memberRow(player), Vec2{0, y});
        y -= MatchResult::RowSpacing;
    }
}

} // namespace

void BattleGameOverView::OnEnterContext(const ViewArgs& args) {
    ViewContext::OnEnterContext(args);
    BattleGameModule* game = BattleGameModule::Current();
    if (!game) return logError("[BattleGameOverView] there is no match");
    const GC_PVP_GAME_OVER* result = game->OverData();
    game->StopAllAudio();
    Popup::PopByName(BattleGameView::LeaveDialog);
    playEffect(result && result->rank == 1 ? "music/battle/effect_chicken_show.wav" : "music_cn/effect_lose.wav");

    const auto sheet = DungeonLook::openSheet(*Root());
    const auto panel = sheet->addChild(Node::create(), Vec2{0, -30});
    const bool isAlone = !result || result->players.size() < 2;
    const float height = PanelHeight - (isAlone ? MatchResult::RowSpacing : 0);
    panel->addChild(NineSlice::create("#game_panel.png", {MatchResult::PanelWidth, height}));
    if (result) {
        addResult(*sheet, *panel, *result, height / 2);
    } else {
        panel->addChild(label("BattleNoResult", Style::Heading), Vec2{});
    }
    DungeonLook::popIn(*panel);

    MatchResult::addWayBack(*sheet, -height / 2 - 85, [game] { game->SendLeaveRoom(); });
}
