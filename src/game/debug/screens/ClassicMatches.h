// Matches of the first generation without a server, for the rows that show something in one.
#pragma once

#include <functional>

#include "app/messages_cn/MatchRecords.h"
#include "engine/Geometry.h"

namespace DebugScreens {

constexpr int ClassicMap = 1001;
constexpr int ClassicSolo = 3, ClassicPair = 4, ClassicSoloSiege = 5, ClassicPairSiege = 6;
constexpr int InWaitingArea = 1, OnField = 2;
constexpr int64_t ClassicMate = 777'001, ClassicFoe = -1001;

record::PlayerCombatInfo classicFigure(int64_t userId, std::string name, Vec2 at);

// The mate and the foe stand beside the player. `show` runs when all of them are there.
void openClassicMatch(int gameType, int sceneState, std::function<void()> show);

// A scene of the match that shows something once it has begun.
template <class MatchScene>
class ShownMatch : public MatchScene {
public:
    explicit ShownMatch(std::function<void()> show) : _show(std::move(show)) {}

protected:
    void onEnterTransitionFinish() override {
        MatchScene::onEnterTransitionFinish();
        this->after(0.1F, _show);
    }

private:
    std::function<void()> _show;
};

} // namespace DebugScreens
