#include "app/layer/LoadingSign.h"

#include "app/layer/SceneOrder.h"
#include "app/ui/FrameRuns.h"
#include "engine/Actions.h"
#include "engine/Director.h"
#include "engine/Modules.h"
#include "engine/NineSlice.h"
#include "engine/Scene.h"
#include "varogame/ButtonFactory.h"

namespace {
struct State {
    int loadingRetainCount = 0;
};

int& retainCount() { return Modules::get<State>().loadingRetainCount; }

void addSpinner(Node& sign) {
    sign.addChild(Sprite::create("#pb_reconnect_circle.png"), {.at = Director::center(), .scale = 0.8f})
        ->runAction(Actions::forever(Actions::rotateBy(1, 360)));
}

void addRequestingPanel(Node& sign) {
    const Vec2 seam = Director::center() + Vec2{50, 0};
    sign.addChild(NineSlice::create("#pb_black_rounded.png", {350, 110}), Director::center());
    sign.addChild(UILanguageLabel::create({.text = "requesting", .size = 30}), {.at = seam, .anchor = Anchor::Right})
        ->shrinkToWidth(210);
    sign.addChild(createRun("progress_point", 0.04f), {.at = seam, .anchor = Anchor::Left});
}
} // namespace

void LoadingSign::show(Node* scene, bool requesting) {
    Node* parent = scene ? scene : Director::runningScene();
    if (!parent) return;
    if (parent->childByName(NodeName)) {
        ++retainCount();
        return;
    }
    auto sign = parent->addChild(Node::create(), {.z = SceneOrder::Notice, .name = NodeName});
    sign->addChild(ButtonFactory::touchFullScreenButton(), Director::center());
    if (requesting) {
        addRequestingPanel(*sign);
    } else {
        addSpinner(*sign);
    }
    retainCount() = 1;
}

void LoadingSign::hide() {
    if (--retainCount() <= 0) close();
}

void LoadingSign::close() {
    retainCount() = 0;
    if (Scene* scene = Director::runningScene()) scene->removeChildByName(NodeName);
}

bool LoadingSign::isShown() {
    const Scene* scene = Director::runningScene();
    return scene && scene->childByName(NodeName);
}
