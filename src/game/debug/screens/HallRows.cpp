// The first generation's lobby, and what may be laid over one.
#include "app/layer/main/MainNewyearEffectLayer.h"
#include "app/layer/main/addition/MainMultiAdditionLayer.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "engine/Director.h"
#include "engine/Scene.h"
#include "game/debug/screens/Rows.h"

namespace DebugScreens {

namespace {
void showBoosts() {
    MultiAdditionData::getInstance().updateAdditionData({.vipExpAddition = 1.2,
                                                         .vipGoldAddition = 1.25,
                                                         .onePointFiveExpCount = 30000,
                                                         .onePointFiveGoldCount = 3,
                                                         .doubleExpCount = 30000,
                                                         .doubleGoldCount = 5,
                                                         .onePointFiveExpTime = Largest,
                                                         .doubleExpTime = Largest});
    Director::runningScene()->addChild(std::make_shared<MainMultiAdditionLayer>())->showExpDetailsLayer();
}

void showFireworks() {
    const Vec2 sky = Director::size().at({0.15f, 0.5f});
    Director::runningScene()->addChild(MainNewyearEffectLayer::create(), sky);
}

constexpr Row HallRows[] = {
    {"boosts", showBoosts},
    {"fireworks", showFireworks},
};
} // namespace

std::span<const Row> hallRows() { return HallRows; }

} // namespace DebugScreens
