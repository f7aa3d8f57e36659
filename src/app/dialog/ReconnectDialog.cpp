#include "app/dialog/ReconnectDialog.h"

#include "app/layer/LoadingSign.h"
#include "app/layer/SceneOrder.h"
#include "engine/Actions.h"
#include "engine/Director.h"
#include "engine/Scene.h"
#include "engine/Sprite.h"

namespace {
constexpr std::string_view MarkerName = "ReconnectNode";
constexpr std::string_view SignName = "ReconnectSign";
constexpr float SignAfter = 2;
constexpr float SignFromTop = 34;

std::shared_ptr<Node> createSign() {
    auto sign = Sprite::create("#pb_reconnect_circle.png");
    sign->setScale(0.4F);
    sign->runAction(Actions::forever(Actions::rotateBy(1, 360)));
    return sign;
}
} // namespace

void ReconnectDialog::show() {
    Scene* scene = Director::runningScene();
    if (!scene || isShown()) return;
    LoadingSign::close();
    scene->addChild(Node::create(), {.z = SceneOrder::Notice, .name = MarkerName})->after(SignAfter, showSign);
}

void ReconnectDialog::hide() {
    if (Scene* scene = Director::runningScene()) scene->removeChildByName(MarkerName);
    hideSign();
}

bool ReconnectDialog::isShown() {
    const Scene* scene = Director::runningScene();
    return scene && scene->childByName(MarkerName);
}

void ReconnectDialog::showSign() {
    Scene* scene = Director::runningScene();
    if (!scene || scene->childByName(SignName)) return;
    const Vec2 place{Director::center().x, Director::size().height - SignFromTop};
    scene->addChild(createSign(), {.at = place, .z = SceneOrder::Notice, .name = SignName});
}

void ReconnectDialog::hideSign() {
    if (Scene* scene = Director::runningScene()) scene->removeChildByName(SignName);
}

bool ReconnectDialog::isWaiting() {
    const Scene* scene = Director::runningScene();
    return scene && (scene->childByName(MarkerName) || scene->childByName(SignName));
}
