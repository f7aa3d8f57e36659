#include "app/trigger/Rockfall.h"

#include "app/ui/FrameRuns.h"
#include "engine/Actions.h"
#include "engine/Director.h"

namespace classic {

using namespace Actions;

Rockfall::Rockfall() { addChild(Sprite::create("#rockfall_shadow.png")); }

void Rockfall::playAnimation(std::function<void()> callback) {
    const auto rock =
        addChild(Sprite::create("#rockfall_1.png"), {.at = Vec2{0, Director::size().height}, .anchor = Anchor::Bottom});
    rock->runAction(sequence({moveTo(0.3F, {0, 200}), call(std::move(callback)),
                              parallel({playRun("rockfall", 0.0333F), moveTo(0.09F, {0, -30})}),
                              call([this] { removeFromParent(); })}));
}

} // namespace classic
