#include "game/ui/guide/GuideInSportsGame.h"

#include "engine/Director.h"
#include "game/guide/GameGuideNPC.h"

namespace {
constexpr float HintTime = 8;
constexpr Vec2 FromTopLeft{105, -250}; // under the player's card
} // namespace

std::shared_ptr<GuideInSportsGame> GuideInSportsGame::Create() { return std::make_shared<GuideInSportsGame>(); }

GuideInSportsGame::GuideInSportsGame() : BaseGuideLayer(GuideViewModule::createLayer(GuideLayerVM::Types::GoToSports)) {
    hideTouchMask();
    hideBlackMask();
    setSwallowTouches(false);
    AddNPCLabel("GuideToBattle")->setPosition(Director::size().at(Vec2{-0.5f, 0.5f}) + FromTopLeft);
    after(HintTime, [this] { finish(true); });
}
