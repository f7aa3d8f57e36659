#include "app/scenes/LoginScene.h"

#include "app/manager/NetworkManager.h"
#include "game/ui/Popup.h"

std::shared_ptr<LoginScene> LoginScene::create() { return std::make_shared<LoginScene>(); }

LoginScene::LoginScene() {
    setName("LoginScene");
    addChild(Popup::Create(), 10);
}

void LoginScene::update(float) { NetworkManager::updateMessage(); }
