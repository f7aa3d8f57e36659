#include "app/utility/BusyHold.h"

#include "app/layer/LoadingSign.h"
#include "engine/Director.h"
#include "engine/Scene.h"

void BusyHold::take() {
    Node* scene = Director::runningScene();
    if (_scene == scene) return;
    _scene = scene;
    LoadingSign::show();
}

void BusyHold::release() {
    if (_scene && _scene == Director::runningScene()) LoadingSign::hide();
    _scene.reset();
}
