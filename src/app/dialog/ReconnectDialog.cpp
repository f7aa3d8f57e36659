#include "app/dialog/ReconnectDialog.h"

#include "app/layer/LoadingSign.h"
#include "app/layer/SceneOrder.h"
#include "engine/Director.h"
#include "engine/Scene.h"

namespace {
constexpr std::string_view MarkerName = "ReconnectNode";
} // namespace

void ReconnectDialog::show() {
    Scene* scene = Director::runningScene();
    if (!scene || isShown()) return;
    LoadingSign::close();
    scene->addChild(Node::create(), {.z = SceneOrder::Notice, .name = MarkerName});
}

void ReconnectDialog::hide() {
    if (Scene* scene = Director::runningScene()) scene->removeChildByName(MarkerName);
}

bool ReconnectDialog::isShown() {
    const Scene* scene = Director::runningScene();
    return scene && scene->childByName(MarkerName);
}
