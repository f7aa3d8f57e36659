#include "game/ui/battle/BattleGameStartView.h"

#include "app/events/BattleEvents.h"
#include "engine/Director.h"
#include "game/battle/BattleGameModule.h"
#include "game/ui/battle/info/BattleGameInfoLayer.h"
#include "game/ui/battle/info/BattleStartGameInfoView.h"
#include "game/ui/battle/info/FittingIcon.h"

using G_GameDefined::BattleState;

namespace {
// From the middle of the screen's lower edge; on a narrow screen between the sticks.
constexpr Vec2 FittingPlace{-50, 70}, NarrowFittingPlace{-58, 205};
constexpr float NarrowFitting = 1200, NarrowFittingScale = 0.72f;
} // namespace

BattleGameStartView::BattleGameStartView()
    : ViewContext("BattleGameStartView", {std::make_shared<BattleStartGameInfoView>()}) {}

void BattleGameStartView::OnEnterContext(const ViewArgs& args) {
    ViewContext::OnEnterContext(args);
    const BattleGameModule* game = BattleGameModule::Current();
    if (!game) return;
    Listen<BattleStateChange>([this, game](const BattleStateChange& event) {
        if (event.state == BattleState::Down) _ShowAll();
        const bool isSolo = game->Type() == G_GameDefined::GameTypes::S_Sports;
        if (event.state == BattleState::Look && isSolo) _fitting->setVisible(false);
    });
    const float width = Director::size().width;
    const bool isNarrow = width < NarrowFitting;
    _fitting = Add(FittingIcon::Create(), {.at = Vec2{width / 2, 0} + (isNarrow ? NarrowFittingPlace : FittingPlace),
                                           .scale = isNarrow ? NarrowFittingScale : 1});
    _info = Add(std::make_shared<BattleGameInfoLayer>());
    _fitting->setVisible(false);
    _info->setVisible(false);
    if (game->HasFlowState(BattleState::Down)) _ShowAll();
}

void BattleGameStartView::_ShowAll() {
    _fitting->setVisible(true);
    _info->setVisible(true);
}
