#include "app/trigger/Rockfall.h"

#include "app/manager/GameManager.h"
#include "engine/Actions.h"
#include "engine/Animation.h"
#include "engine/Director.h"
#include "engine/Sprite.h"

namespace classic {

using namespace Actions;

Rockfall::Rockfall() { addChild(Sprite::create("#rockfall_shadow.png")); }

void Rockfall::playAnimation(std::function<void()> callback) {
    const auto rock =
        addChild(Sprite::create("#rockfall_1.png"), {.at = Vec2{0, Director::size().height}, .anchor = Anchor::Bottom});
    const Animation* frames = GameManager::getAnimationByName("rockfall", 0.0333F);
    rock->runAction(sequence({moveTo(0.3F, {0, 200}), call(std::move(callback)),
                              parallel({frames ? Actions::animate(*frames) : delay(0), moveTo(0.09F, {0, -30})}),
                              call([this] { removeFromParent(); })}));
}

} // namespace classic
