#include "game/ui/Announcements.h"

#include "app/dialog/MaintainDialog.h"
#include "app/events/InventoryEvents.h"
#include "app/layer/LoadingSign.h"
#include "app/manager/DialogManager.h"
#include "app/manager/EventManager.h"
#include "app/manager/GameManager.h"
#include "app/manager/NetworkManager.h"
#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "app/scenes/LoadGameScene.h"
#include "app/scenes/LoadScene.h"
#include "app/scenes/LoginScene.h"
#include "app/utility/UserInfo.h"
#include "engine/Director.h"
#include "engine/Modules.h"
#include "game/Enums.h"
#include "game/scenes/MatchScene.h"
#include "game/shooting/ShootingTest.h"
#include "game/ui/Popup.h"
#include "game/ui/dialog/Dialog.h"
#include "game/ui/dialog/HeroLvUpDialog.h"
#include "game/ui/dialog/RewardDialog.h"
#include "game/ui/main/ViewManager.h"
#include "game/ui/reward/NewGuns.h"

namespace {

struct Waiting {
    std::vector<std::function<void()>> cards;
};

void showLoginElsewhere() {
    UserInfo::cleanUserToken(); // the session belongs to the other device now: don't take it back
    LoadingSign::close();
    Popup::Insist([] {
        const auto dialog = Dialog::Create("LoginFailed", "LoginInAnotherDevice");
        dialog->AddAgreeButton("ok", [](Dialog&) { GameManager::logout(0); });
        return dialog;
    });
}

void noteServerClosing(const GC_SERVER_CLOSING& notice) {
    LoadingSign::hide();
    if (notice.isClose != 1) return;
    NetworkManager::setServerCloseData({{.content = notice.content, .openTime = notice.openTime}});
    if (!Announcements::isInMatch()) Announcements::showServerClosing();
}

// The login is a part of the first loading scene.
bool isLoading() {
    const Scene* scene = Director::runningScene();
    return dynamic_cast<const LoadScene*>(scene) || dynamic_cast<const LoadGameScene*>(scene);
}

// Each lobby shows invitations itself. It gets one that came while it was loading as soon as it begins.
void keepInvitation(const GC_RECEIVE_INVITE_FRIEND_MATCH& invitation) {
    if (!isLoading() || Director::isReplacingScene()) return;
    Modules::get<Waiting>().cards.push_back([invitation] { EventManager::dispatchEvent(invitation); });
}

void showSalvage(const EQUIPS_SALVAGED& salvage) {
    std::vector<RewardEntry> rewards;
    if (salvage.gold > 0) rewards.push_back({.itemType = ItemType::GOLD, .count = salvage.gold});
    if (salvage.dust > 0) rewards.push_back({.itemType = ItemType::ORE, .count = salvage.dust});
    showRewards(std::move(rewards));
}

} // namespace

bool Announcements::isInMatch() {
    const bool isInDuel = dynamic_cast<ShootingTest*>(G_ViewManager::Top());
    return isInDuel || GameManager::getGameState() != GAME_STATE_MAIN ||
           dynamic_cast<MatchScene*>(Director::runningScene());
}

void Announcements::listen() {
    using EventManager::addEventListener;
    Modules::keep(addEventListener<GC_OTHER_SIDE_LOGIN>(showLoginElsewhere));
    Modules::keep(addEventListener<GC_SERVER_CLOSING>(noteServerClosing));
    Modules::keep(addEventListener<GC_RECEIVE_INVITE_FRIEND_MATCH>(keepInvitation));
    Modules::keep(addEventListener<EQUIPS_SALVAGED>(showSalvage));
    Modules::keep(addEventListener<WEAPON_UPGRADED>([](const WEAPON_UPGRADED& event) {
        showInLobby([hero = *event.weapon] { Popup::Enqueue(HeroLvUpDialog::Create(hero)); });
    }));
    Modules::keep(addEventListener<WEAPON_UNLOCKED>(
        [](const WEAPON_UNLOCKED& event) { showInLobby([id = event.weaponId] { NewGuns::Show(id); }); }));
}

void Announcements::showSessionLost() {
    LoadingSign::close();
    if (DialogManager::toTop(className(typeid(MaintainDialog)))) return; // that dialog restarts the client
    Popup::Insist([] {
        const auto dialog = Dialog::Create("ConnectionFailed", "UnableToLoginTips");
        dialog->AddAgreeButton("确认", [](Dialog&) { LoginScene::logInAgain(); });
        return dialog;
    });
}

void Announcements::showInLobby(std::function<void()> show) {
    // A scene that leaves, or only loads the next one, would take the card with it.
    const bool isLeaving = Director::isReplacingScene() || isLoading();
    if (!isInMatch() && !isLeaving) return show();
    Modules::get<Waiting>().cards.push_back(std::move(show));
}

void Announcements::showWaiting() {
    for (const auto& show : std::exchange(Modules::get<Waiting>().cards, {})) show();
    showServerClosing();
}

void Announcements::showServerClosing() {
    if (const auto& notice = NetworkManager::getServerCloseData())
        DialogManager::openDialog<MaintainDialog>({.content = notice->content, .openTime = notice->openTime});
}
