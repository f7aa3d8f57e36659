#include "engine/Scene.h"

#include "engine/Director.h"

std::shared_ptr<Scene> Scene::create() { return std::make_shared<Scene>(); }

Scene::Scene() {
    Director::fitToWindow();
    setSize(Director::size());
}
