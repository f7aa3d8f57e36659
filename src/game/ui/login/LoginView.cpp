#include "game/ui/login/LoginView.h"

#include "app/events/LinkEvents.h"
#include "app/layer/LoadingSign.h"
#include "app/manager/GameManager.h"
#include "app/manager/NetworkManager.h"
#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "app/messages_cn/prepare/PrepareMessages.h"
#include "app/scenes/LoginReply.h"
#include "app/utility/UserInfo.h"
#include "game/dungeon/GameModule.h"
#include "game/scenes/MatchEntry.h"
#include "game/ui/GameCountinePopup.h"
#include "game/ui/ViewRoute.h"
#include "game/ui/login/LoginRegisterView.h"

namespace {
void goToMainView() { ViewRoute::current().GoTo("MainView"); }
} // namespace

LoginView::LoginView() : ViewContext("LoginView", {std::make_shared<LoginRegisterView>()}) {}

void LoginView::OnEnterContext(const ViewArgs& args) {
    ViewContext::OnEnterContext(args);
    Listen<GC_REQUEST_LOGIN>(this, &LoginView::_OnReceiveLogin);
    Listen<GC_BATTLE_KEY>(&MatchEntry::ConnectBattleLink);
    Listen<BATTLE_CONNECT_SUCCESS>(&NetworkManager::SendCheckBattleKey);
    Listen<GC_SWITCH_TO_BATTLE_GROUND>(&LoginView::_OnReceiveBattle);
    Listen<GC_GIVEUP_LAST_RAIDS>(&goToMainView);
    GameManager::visitorLogin();
}

void LoginView::_OnReceiveLogin(const GC_REQUEST_LOGIN& reply) {
    LoginReply::storeBasics(reply);
    UserInfo::setRaidsInfo(reply.raidsInfos);
    LoginReply::startFeatures(reply);
    LoginReply::fetchEquipment([this, entry = Weak<Node>(Root()), raidsId = reply.raidsId, levelId = reply.levelId] {
        if (entry) _GetEquipArrayFinish(raidsId, levelId);
    });
}

void LoginView::_GetEquipArrayFinish(int raidsId, int levelId) {
    levelId > 0 ? _PopUpContinue(raidsId, levelId) : goToMainView();
    LoadingSign::close();
}

void LoginView::_PopUpContinue(int raidsId, int level) { Add(GameCountinePopup::Create(raidsId, level)); }

void LoginView::_OnReceiveBattle(const GC_SWITCH_TO_BATTLE_GROUND& match) {
    NetworkManager::setUdpKey(match.battleKey);
    if (GameModule* game = GameModule::Current()) game->Start(match);
    ViewRoute::current().GoTo("GameLoadView", match);
}
