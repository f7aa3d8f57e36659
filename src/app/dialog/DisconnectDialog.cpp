#include "app/dialog/DisconnectDialog.h"

#include "app/events/LinkEvents.h"
#include "app/events/LobbyEvents.h"
#include "app/manager/GameManager.h"
#include "app/manager/NetworkManager.h"
#include "app/scenes/LoginScene.h"
#include "varogame/LocalText.h"

namespace {
struct Texts {
    LocalText title;
    LocalText content;
};

Texts textsOf(DisconnectType type) {
    switch (type) {
        case DisconnectType::gameover:
            return {"GameOver", "GameOverAndRestart"};
        case DisconnectType::reLoginFailed:
            return {"LoginFailed", "ConnectionFailedAndCheck"};
        case DisconnectType::reLogin:
            return {"ConnectionFailed", "UnableToLoginTips"};
        case DisconnectType::repeatLogin:
            return {"LoginFailed", "LoginInAnotherDevice"};
        default:
            return {"ConnectionFailed", "UnableToAccessNetwork"};
    }
}
} // namespace

DisconnectDialog::DisconnectDialog(Data data)
    : BaseDialog({.sureCallback = std::move(data.sureCallback)}), _type(data.type) {
    const Texts texts = textsOf(_type);
    setTitle(texts.title);
    setContent(texts.content);
    setSureBtn();
    // Meanwhile the client tries to reconnect.
    if (_type == DisconnectType::connectTcpTimeout) pushEventListener<GameReConnect>([this] { closeCallback(); });
}

void DisconnectDialog::sureCallback() {
    switch (_type) {
        case DisconnectType::none:
            break;
        case DisconnectType::connectTcpTimeout:
            NetworkManager::reconnectToTcpSchedule();
            break;
        case DisconnectType::connectUdpTimeout:
            NetworkManager::reconnectToUdpSchedule();
            break;
        case DisconnectType::gameover:
            EventManager::dispatchEvent(REPLACE_TO_MAINSCENE{});
            break;
        case DisconnectType::reLoginFailed:
        case DisconnectType::reLogin:
            LoginScene::logInAgain();
            break;
        case DisconnectType::repeatLogin:
            GameManager::logout(0);
            break;
    }
    BaseDialog::sureCallback();
}
