#include "varogame/TouchLayer.h"

#include "engine/Director.h"

std::shared_ptr<TouchLayer> TouchLayer::create() { return std::make_shared<TouchLayer>(); }

TouchLayer::TouchLayer() : TouchNode(Director::size()) { setSwallowTouches(true); }
