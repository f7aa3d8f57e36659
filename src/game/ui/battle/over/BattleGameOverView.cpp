#include "game/ui/battle/over/BattleGameOverView.h"

#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "app/utility/Sound.h"
#include "app/utility/TimeTexts.h"
#include "app/utility/UserInfo.h"
#include "engine/Log.h"
#include "engine/NineSlice.h"
#include "engine/Particles.h"
#include "engine/Sprite.h"
#include "game/battle/BattleGameModule.h"
#include "game/ui/Popup.h"
#include "game/ui/game/DungeonLook.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Look.h"

namespace {

constexpr Size ResultPanel{900, 330}; // with two rows
constexpr Size ResultRow{830, 60};
constexpr float ResultRowSpacing = 70;

std::shared_ptr<Node> memberRow(const record::PvpPlayerFinishInfo& player) {
    const auto row = NineSlice::create("#game_well.png", ResultRow);
    const float y = ResultRow.height / 2;
    const Color color = player.userId == UserInfo::getUserId() ? Palette::Gold : Colors::White;
    row->addChild(label(ReadyText(player.nickname), Style::Body.in(color), 230),
                  {.at = Vec2{22, y}, .anchor = Anchor::Left});

    const auto addFigure = [&](float x, std::string_view icon, const std::string& figure) {
        row->addChild(Sprite::create(icon), {.at = Vec2{x, y}, .scale = 0.9f});
        row->addChild(label(ReadyText(figure), Style::Body, 100), {.at = Vec2{x + 26, y}, .anchor = Anchor::Left});
    };
    addFigure(290, "#game_stat_kills.png", std::to_string(player.kills));
    addFigure(410, "#game_stat_damage.png", std::to_string(player.totalDamage));
    addFigure(560, "#game_stat_time.png", minutesAndSeconds(player.time));
    addFigure(700, "#pb_gold.png", fmt::format("+{}", player.gold));
    return row;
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
        panel.addChild(label({"BattleResultOf", {result.rank, result.total}}, Style::Body.in(Palette::Silver)),
                       Vec2{0, top - 135});
    }
    for (float y = top - 195; const auto& player : result.players) {
        panel.addChild(memberRow(player), Vec2{0, y});
        y -= ResultRowSpacing;
        // The result brings the gain and no new total. A repeated result doesn't enter the view again.
        if (player.userId == UserInfo::getUserId()) UserInfo::addUserGold(player.gold);
    }
}

} // namespace

void BattleGameOverView::OnEnterContext(const ViewArgs& args) {
    ViewContext::OnEnterContext(args);
    BattleGameModule* game = BattleGameModule::Current();
    if (!game) return logError("[BattleGameOverView] there is no match");
    const GC_PVP_GAME_OVER* result = game->OverData();
    game->StopAllAudio();
    playEffect(result && result->rank == 1 ? "music/battle/effect_chicken_show.wav" : "music_cn/effect_lose.wav");

    const auto sheet = DungeonLook::openSheet(*Root());
    const auto panel = sheet->addChild(Node::create(), Vec2{0, -30});
    const bool isAlone = !result || result->players.size() < 2;
    const float height = ResultPanel.height - (isAlone ? ResultRowSpacing : 0);
    panel->addChild(NineSlice::create("#game_panel.png", {ResultPanel.width, height}));
    if (result) {
        addResult(*sheet, *panel, *result, height / 2);
    } else {
        panel->addChild(label("BattleNoResult", Style::Heading), Vec2{});
    }
    DungeonLook::popIn(*panel);

    const auto leave = ButtonFactory::createNormalYellowLabelButton(300, "backtown", [game](UIButton& button) {
        button.setEnabled(false);
        game->SendLeaveRoom();
    });
    DungeonLook::popIn(*sheet->addChild(leave, {.at = Vec2{0, -height / 2 - 85}, .name = "backToTown"}), 0.6f);
}
