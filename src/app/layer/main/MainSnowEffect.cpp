#include "app/layer/main/MainSnowEffect.h"

#include "engine/Particles.h"

MainSnowEffect::MainSnowEffect(int kind)
    : _flakes(addChild(Particles::create(fmt::format("particle/snow_{}.plist", kind)))) {}

void MainSnowEffect::playAnimate() { _flakes->start(); }
