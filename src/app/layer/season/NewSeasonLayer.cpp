#include "app/layer/season/NewSeasonLayer.h"

#include "app/utility/GameMarks.h"
#include "engine/Clock.h"
#include "engine/Director.h"
#include "engine/Sprite.h"
#include "game/ui/Popup.h"
#include "varogame/BackKey.h"
#include "varogame/ButtonFactory.h"

NewSeasonLayer::NewSeasonLayer() {
    const Size screen = Director::size();
    addChild(ButtonFactory::touchFullScreenButton());
    const auto picture = addChild(Sprite::create("bg_newSeason.png"), Director::center());
    picture->setScale(std::max(1.f, screen.width / picture->width()));
    const auto go = [this] { removeFromParent(); };
    addChild(ButtonFactory::pictureButton("#pb_btn_go_main.png", go), {.at = Vec2{screen.width / 2, 64}, .name = "go"});
    onBackKey(*this, go);
    GameInfo::setNewSeason(Clock::nowSeconds());
}

void NewSeasonLayer::popup() { Popup::Add(shared_from_this()); }
