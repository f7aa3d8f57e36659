// The wait for a revive that has been asked for. A refusal, or no answer, leads back to the offer.
#pragma once

#include "game/ui/ViewContext.h"
#include "game/ui/game/DungeonViewArgs.h"

class GameGoldReviveView : public ViewContext {
public:
    static constexpr float AnswerPatience = 6;

    GameGoldReviveView() : ViewContext("GameGoldReviveView") {}

    // `args` holds the ReviveOffer to go back to.
    void OnEnterContext(const ViewArgs& args) override;

private:
    void _BackToOffer();

    ReviveOffer _offer;
};

// Closes a revive view and gives the controls back, if the local player's hero lives again.
void closeOnRevive(std::string_view key);
