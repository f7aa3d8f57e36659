#include "game/ui/battle/BattleGameLookView.h"

#include "app/events/BattleEvents.h"
#include "app/i18n/i18n.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "app/ui/Layout.h"
#include "app/utility/UserInfo.h"
#include "engine/Director.h"
#include "engine/NineSlice.h"
#include "game/battle/BattleBrawlerManager.h"
#include "game/battle/BattleGameModule.h"
#include "game/esc/EntityManager.h"
#include "game/esc/components/Brawler.h"
#include "game/esc/components/Movement.h"
#include "game/ui/Popup.h"
#include "game/ui/battle/BattleGameView.h"
#include "game/ui/battle/BattleWidgets.h"
#include "game/ui/fight/DesktopKeys.h"
#include "varogame/BackKey.h"
#include "varogame/Look.h"

namespace {

constexpr float ButtonRow = 110;
constexpr Size NamePanel{296, 47};
constexpr float NamePanelHeight = 215; // above the equipment
constexpr float FateHeight = 300, FateWidth = 700;
constexpr Size FatePanel{40, 82}; // without the text; the panel also lies behind the line below
constexpr float FatePanelHeight = 281;

// Null when the watched player has left.
const component::Brawler* watched() {
    const auto* followC = EntityManager::GetComponent<component::FollowTarget>();
    return followC ? followC->Entity()->Get<component::Brawler>() : nullptr;
}

std::string deathText(const std::optional<BattleBrawlerManager::Death>& death) {
    if (!death) return "";
    if (death->weaponId == BattleBrawlerManager::GasDeath) return i18n::text("LostInGas");
    if (death->weaponId == BattleBrawlerManager::BombDeath) return i18n::text("CaughtInBombing");
    return death->killer.empty() ? i18n::text("BledOut") : i18n::text("DefeatedBy", {death->killer});
}

// Empty until the whole team is out.
std::string placeText(const GC_PVP_GAME_OVER* result) {
    return result && result->overType == 1 ? " " + i18n::text("BattlePlace", {result->rank}) : "";
}

} // namespace

void BattleGameLookView::OnEnterContext(const ViewArgs& args) {
    ViewContext::OnEnterContext(args);
    const BattleGameModule* game = BattleGameModule::Current();
    if (!game) return;
    Popup::PopByName(BattleGameView::LeaveDialog);
    const auto exit = Add(BattleWidgets::slotButton("#battle_look1.png", "quit", 0.63f, &BattleGameLookView::_OnExit),
                          {.at = Vec2{safeMargin().left + 90, ButtonRow}, .name = "stopWatching"});
    DesktopKeys::AddShortcut(*exit, Key::Q, {78, 78}, [] { _OnExit(); });
    if (game->Type() == G_GameDefined::GameTypes::S_Sports) {
        const auto next = [game] { game->Brawlers().LookNext(); };
        const auto button = Add(BattleWidgets::slotButton("#battle_look2.png", "switch", 0.75f, next),
                                {.at = Vec2{Director::size().width - safeMargin().right - 100, ButtonRow},
                                 .scale = 1.2f,
                                 .name = "watchNext"});
        DesktopKeys::AddShortcut(*button, Key::E, {78, 78}, next);
    }
    onBackKey(*Root(), [] { _OnExit(); });
    _AddNamePanel();
    _AddFate();
}

void BattleGameLookView::_AddNamePanel() {
    const auto panel =
        Add(NineSlice::create("#battle_follow2.png", NamePanel), {.at = Vec2{Director::center().x, NamePanelHeight}});
    auto* title = panel->addChild(label("watching", {25}), NamePanel.center() + Vec2{0, 42}).get();
    auto* name = panel->addChild(label({}, {20}, NamePanel.width - 20), NamePanel.center()).get();
    const auto show = [name](const component::Brawler* brawlerC) {
        name->setMyString(brawlerC ? brawlerC->name : std::string());
    };
    show(watched());
    Listen<BattleUpdateFollow>(
        [show](const BattleUpdateFollow& event) { show(event.entity->Get<component::Brawler>()); });
    const auto findWinner = [title] {
        const GC_PVP_GAME_OVER* result = BattleGameModule::Current()->OverData();
        if (result && result->alive == 1) title->setStringByKey("BattleWinner");
    };
    findWinner();
    Listen<GC_PVP_GAME_OVER>(findWinner);
}

// The place comes with the result, right after the death.
void BattleGameLookView::_AddFate() {
    auto* panel = Add(NineSlice::create("#battle_follow2.png", FatePanel),
                      {.at = Vec2{Director::center().x, FatePanelHeight}, .z = -1})
                      .get();
    auto* fate = Add(label({}, Style::Body.in(Palette::Gold), FateWidth),
                     {.at = Vec2{Director::center().x, FateHeight}, .name = "fate"})
                     .get();
    const auto show = [fate, panel] {
        const BattleGameModule& game = *BattleGameModule::Current();
        fate->setMyString(deathText(game.Brawlers().OwnDeath()) + placeText(game.OverData()));
        panel->setSize({fate->width() + FatePanel.width, FatePanel.height});
        panel->setVisible(fate->width() > 0); // a client that comes back doesn't know how the player died
    };
    show();
    Listen<GC_PVP_GAME_OVER>(show);
}

void BattleGameLookView::_OnExit() {
    if (const auto* brawlerC = watched()) {
        SendCG_WATCH_BATTLE_PLAYER({.playerId = UserInfo::getUserId(), .userId = brawlerC->userId, .iswatch = 0});
    }
    BattleGameModule* game = BattleGameModule::Current();
    if (game->OverData()) return game->GoToOverView();
    SendCG_PVP_CHECK_GAME_OVER();
}
