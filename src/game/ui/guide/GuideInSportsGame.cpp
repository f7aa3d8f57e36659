#include "game/ui/guide/GuideInSportsGame.h"

#include "app/scenes/MainScene.h"
#include "engine/Director.h"
#include "game/guide/GameGuideNPC.h"
#include "game/ui/Popup.h"
#include "game/ui/main/ViewManager.h"
#include "varogame/Globe.h"

namespace {
constexpr int HintTime = 8;
constexpr int OverPage = 2;
constexpr Vec2 FromTopLeft{105, -250};     // under the player's card
constexpr Vec2 FromBottomRight{-105, 500}; // over the button that starts a match
} // namespace

std::shared_ptr<GuideInSportsGame> GuideInSportsGame::Create() { return std::make_shared<GuideInSportsGame>(); }

GuideInSportsGame::GuideInSportsGame() : BaseGuideLayer(GuideViewModule::createLayer(GuideLayerVM::Types::GoToSports)) {
    hideTouchMask();
    hideBlackMask();
    setSwallowTouches(false);
    const Size screen = Director::size();
    if (Globe::get<classic::MainScene>()) {
        const auto speaker = AddNPCLabel("GuideToPlay");
        speaker->Left();
        speaker->setPosition(screen.at(Vec2{0.5f, -0.5f}) + FromBottomRight);
    } else {
        AddNPCLabel("GuideToBattle")->setPosition(screen.at(Vec2{-0.5f, 0.5f}) + FromTopLeft);
    }
    every(1, [this] { _CountReading(); });
}

void GuideInSportsGame::addToScene() {
    setPosition(Director::center());
    G_ViewManager::ViewHead().addChild(shared_from_this(), OverPage);
}

// A player who enters the lobby may see dialogs first.
void GuideInSportsGame::_CountReading() {
    if (Popup::IsAnyShown() || !parent()->isVisible()) return;
    if (++_secondsRead == HintTime) finish(true);
}
