#include "app/layer/LoadingLayer.h"

#include "engine/Actions.h"
#include "engine/Director.h"
#include "engine/Sprite.h"
#include "varogame/ButtonFactory.h"

LoadingLayer::LoadingLayer() : LoadingLayer(Director::size()) {}

LoadingLayer::LoadingLayer(Size size) {
    setSize(size);
    addChild(ButtonFactory::touchButton(size), size.center());
    addChild(Sprite::create("#pb_reconnect_circle.png"), {.at = size.center(), .scale = 0.8f})
        ->runAction(Actions::forever(Actions::rotateBy(1, 360)));
}
