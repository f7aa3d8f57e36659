// The scene of a dungeon run. Create it, hand it the server's start message, then replace the running scene by it.
#pragma once

#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "game/scenes/MatchScene.h"

class GameModule;

class TempGameScene : public MatchScene {
public:
    static std::shared_ptr<TempGameScene> Create() { return std::make_shared<TempGameScene>(); }

    TempGameScene() : MatchScene("TempGameScene") {}

    void OnReceiveBattle(const GC_SWITCH_TO_BATTLE_GROUND& data);

protected:
    void onEnterTransitionFinish() override;
    void onExit() override;

private:
    GC_SWITCH_TO_BATTLE_GROUND _gameData;
    std::shared_ptr<GameModule> _game;
};
