// The scene of a last-one-standing match. Create it, hand it the server's start message, then replace the running
// scene by it.
#pragma once

#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "game/scenes/MatchScene.h"

class BattleGameModule;

class BattleRoyaleGameScene : public MatchScene {
public:
    static std::shared_ptr<BattleRoyaleGameScene> Create() { return std::make_shared<BattleRoyaleGameScene>(); }

    BattleRoyaleGameScene() : MatchScene("BattleRoyaleGameScene") {}

    void OnReceiveBattle(const GC_SWITCH_TO_BATTLE_GROUND& data);

protected:
    void onEnterTransitionFinish() override;
    void onExit() override { _ReleaseData(); }

private:
    void _OnUpdate(float dt);
    void _OnGameExit();
    void _OnOutLine();
    void _ReleaseData();

    GC_SWITCH_TO_BATTLE_GROUND _battleData;
    std::shared_ptr<BattleGameModule> _game;
    bool _runing = false;
    bool _isUpdating = false;
};
