// The login layer's second half: the server's answers, and the way into the lobby or back into a match.
#include "MyApp.h"
#include "Settings.h"
#include "app/belongings/Belongings.h"
#include "app/dialog/ReconnectDialog.h"
#include "app/events/LinkEvents.h"
#include "app/layer/LoadingSign.h"
#include "app/layer/Toast.h"
#include "app/layer/chat/ChatDataManage.h"
#include "app/layer/friends/data/FriendsDataManager.h"
#include "app/manager/NetworkManager.h"
#include "app/manager/data/DataManager.h"
#include "app/manager/data/DataTables.h"
#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "app/messages_cn/friends/FriendsMessages.h"
#include "app/messages_cn/items/ItemsMessages.h"
#include "app/messages_cn/prepare/PrepareMessages.h"
#include "app/messages_cn/rodeo/RodeoMessages.h"
#include "app/messages_cn/userPackage/UserPackageMessages.h"
#include "app/messages_cn/userRecharge/UserRechargeMessages.h"
#include "app/scenes/LoadGameScene.h"
#include "app/scenes/LoginReply.h"
#include "app/scenes/LoginScene.h"
#include "app/scenes/Registration.h"
#include "app/sdk/DeviceIds.h"
#include "app/sdk/LoginWays.h"
#include "app/sdk/SensorsData.h"
#include "app/utility/GameInfo.h"
#include "app/utility/GameMarks.h"
#include "app/utility/UserInfo.h"
#include "engine/Director.h"
#include "engine/Log.h"
#include "engine/Platform.h"
#include "game/GameDefined.h"
#include "game/battle/BattleOpenCheck.h"
#include "game/debug/DebugScreens.h"
#include "game/dungeon/GameGuideModule.h"
#include "game/esc/system/HeartBeatSystem.h"
#include "game/guide/GuideLayerViewData.h"
#include "game/scenes/GameSceneDeprecated.h"
#include "game/scenes/MatchEntry.h"
#include "game/ui/Announcements.h"
#include "game/ui/GameCountinePopup.h"
#include "game/ui/Popup.h"
#include "game/ui/main/MainOverView.h"
#include "game/ui/main/MainViewModule.h"
#include "game/utility/Requests.h"
#include "host/Device.h"

namespace {
constexpr float MatchingStateWait = 2;
constexpr int CompetitiveMode = 1;

// "" unless this is iOS and its keychain answers.
std::string getDeviceIDInKeychain() {
    const std::string id = Platform::isIos() ? Host::device().getDeviceId() : "";
    return id == Host::PermissionDenied ? "" : id;
}
} // namespace

void LoginScene::_ListenToServer() {
    pushEventListener<GC_REQUEST_LOGIN>(this, &LoginScene::receiveLogin);
    pushEventListener<GC_NEED_REGISTER>(this, &LoginScene::receiveNeedRegister);
    pushEventListener<GC_REGISTER_ERR>(this, &LoginScene::_OnReceiveError);
    pushEventListener<GC_REGISTER_SUCCESS>(&Registration::storeId);
    pushEventListener<GC_ACCOUNT_ERR>(this, &LoginScene::receiveAccountError);
    pushEventListener<GC_NEED_BOUND>(this, &LoginScene::receiveNeedBound);
    pushEventListener<GC_SDKLOGIN_FAIL>(this, &LoginScene::receiveSdkLoginFail);
    pushEventListener<GC_SET_USER_DEVICEID>(&LoginScene::_OnReceiveSetUserDeviceId);

    pushEventListener<GC_ACCEPT_FRIEND_INFO>(this, &LoginScene::_OnReceiveInTeam);
    pushEventListener<GC_ADD_PLAYER_SCENE>(this, &LoginScene::_OnReceiveAddToScene);
    pushEventListener<GC_SCENE_MOVE>(&DataManager::moveCachedPlayer);
    pushEventListener<GC_PLAYER_LEAVE_SCENE>(&DataManager::removeCachedPlayer);
    pushEventListener<GC_FRIEND_LIST>(this, &LoginScene::_OnReceiveFriendsListInfo);
    pushEventListener<GC_GET_FIRSTEXCHANGE_INFO>(this, &LoginScene::_OnReceivefirstExchangeInfo);
    pushEventListener<GC_GET_FIRSTBLOOD_INFO>(this, &LoginScene::_OnReceivefirstbloodInfo);

    pushEventListener<GC_BATTLE_KEY>(&MatchEntry::ConnectBattleLink);
    pushEventListener<BATTLE_CONNECT_SUCCESS>(&NetworkManager::SendCheckBattleKey);
    pushEventListener<GC_SWITCH_TO_BATTLE_GROUND>(this, &LoginScene::_OnReceiveBattle);
    pushEventListener<GC_HAS_NO_MATCHING>(this, &LoginScene::_OnReceiveNoBattle);
    pushEventListener<GC_GIVEUP_LAST_RAIDS>(this, &LoginScene::_OnReceiveGiveUp);

    pushEventListener<GameReConnect>(this, &LoginScene::_OnReconnected);
    // `Announcements` shows the dialogs of these two.
    pushEventListener<GC_OTHER_SIDE_LOGIN>(this, &LoginScene::_Halt);
    pushEventListener<GC_SERVER_CLOSING>([this](const GC_SERVER_CLOSING& notice) {
        if (notice.isClose == 1) _Halt();
    });
}

void LoginScene::update(float dt) {
    if (_step != Step::Finished) NetworkManager::updateMessage();
    if (_step == Step::Finished) return;
    _heartSystem->OnUpdate(dt, dt);
    const bool isWaiting = _step != Step::Choosing && _step != Step::Settling;
    if (isWaiting && ReconnectDialog::isShown() && !LoadingSign::isShown()) LoadingSign::show();
    _LimitWait(isWaiting ? dt : 0);
    if (_step == Step::Gathering && _ready.all()) _AskMatchingState();
}

// The heartbeats notice a dead link, but not a server that fails to answer on a working one.
void LoginScene::_LimitWait(float dt) {
    const bool isNewStep = std::exchange(_lastStep, _step) != _step;
    _waited = isNewStep || ReconnectDialog::isShown() ? 0 : _waited + dt;
    if (_waited < LoadGameScene::ReplyTimeout) return;
    logError("[LoginScene] the server has not answered");
    _step = Step::Choosing;
    _BackToButtons();
    Toast::show("ServerNoAnswer");
}

void LoginScene::_BackToButtons() {
    if (_step > Step::Requested) return;
    _step = Step::Choosing;
    _isBindSent = false;
    LoadingSign::close();
    GameInfo::isSendNative(false);
    _ShowButtons();
}

// For a dialog whose button restarts the client: no loading sign may cover it, and no scene change remove it.
void LoginScene::_Halt() {
    _step = Step::Finished;
    LoadingSign::close();
}

// Requests sent on the lost link may never have arrived, nor their answers.
void LoginScene::_OnReconnected() {
    if (_step == Step::Requested) {
        _isBindSent = false;
        LoadingSign::close();
        NetworkManager::sendLogin();
    } else if (_step == Step::Gathering) {
        _SendFollowUps();
    } else if (_step == Step::Routing) {
        SendCG_MATCHING_STATE();
    } else if (_step == Step::GivingUp) {
        SendCG_GIVEUP_LAST_RAIDS({.giveUp = 1});
        // A server that has already settled the run doesn't answer again.
        after(MatchingStateWait, [this] {
            if (_step == Step::GivingUp) _GoToMainScene();
        });
    }
}

void LoginScene::receiveNeedRegister() {
    if (GameInfo::getDeviceId().empty()) return _BackToButtons();
    _HideButtons();
    Registration::sendAutomatic();
}

void LoginScene::_OnReceiveError(const GC_REGISTER_ERR& reply) {
    _BackToButtons();
    Toast::show(LocalText(reply.errMsg));
}

void LoginScene::receiveNeedBound() {
    if (std::exchange(_isBindSent, true)) {
        _BackToButtons();
        return Toast::show(AuthorisationFailed);
    }
    LoadingSign::hide();
    NetworkManager::sendLogin(BindChoice::Bind);
}

void LoginScene::receiveSdkLoginFail(const GC_SDKLOGIN_FAIL& reply) {
    _BackToButtons();
    if (reply.ErrMsg.empty()) return;
    Toast::show(AuthorisationFailed);
    GameInfo::setLocalLoginToken("");
}

void LoginScene::receiveAccountError(const GC_ACCOUNT_ERR& reply) {
    _Halt();
    const auto dialog =
        Dialog::Create("账号封停", {"系统检测到您的账号存在异常行为，已自动封停。\n解封时间为：{1}", {reply.errMsg}});
    dialog->AddAgreeButton("确定", [](Dialog&) { MyApp::start(); });
    Popup::Enqueue(dialog);
}

void LoginScene::receiveLogin(const GC_REQUEST_LOGIN& reply) {
    if (_step > Step::Requested) return;
    if (!LoadingSign::isShown()) LoadingSign::show();
    _step = Step::Gathering;
    _levelId = reply.levelId;
    _raidsId = reply.raidsId;
    _newGuide = reply.newGuide;

    DataManager::SetServerTime(reply.todayLeftTime);
    LoginReply::storeBasics(reply);
    LoginReply::storeDetails(reply);
    SensorsDataAPI_Track("testClick1", Json::object({{"a", "test"}, {"b", 1000}}));
    DataManager::setGameModelType(CompetitiveMode);
    LoginReply::startFeatures(reply);
    GuideLayerViewData::getInstance().InitData();

    _SendFollowUps();
    MainViewModule::get().OnReceiveLogin(reply);
    MainViewModule::get().setNewGuide(GuideLayerViewData::readRecord(reply.newGuide));
    BattleOpenCheck::getInstance().InitData(reply.todayLeftTime);
    CheckIOSDeviceId();
    LoginReply::fetchLocalLoginToken();
    G_Utility::CheckTedayFirstLogin();
}

void LoginScene::_SendFollowUps() {
    _ready = {};
    DataManager::CleanPlayersCacheData();
    SendCG_TEAM_STATE();
    G_Utility::EnterLobby();
    SendCG_GET_RODEO_INFO_MESSAGE();
    NetworkManager::sendSysChatIndex(ChatDataManage::getChatIndex());
    LoginReply::fetchEquipment([layer = Weak<LoginScene>(this)] {
        if (layer) layer->_GetEquipArrayFinish();
    });
    SendCG_GET_USER_PACKAGE();
    SendCG_GET_ROLE_LIST();
    SendCG_FRIEND_LIST();
    SendCG_GET_FIRSTEXCHANGE_INFO({.userId = UserInfo::getUserId()});
    SendCG_GET_FIRSTBLOOD_INFO();
}

void LoginScene::_OnReceiveInTeam(const GC_ACCEPT_FRIEND_INFO& team) {
    DataManager::SetTeamCacheData(team);
    _ready.isTeam = true;
}

void LoginScene::_OnReceiveAddToScene(const GC_ADD_PLAYER_SCENE& players) {
    if (DataManager::SetPlayersCacheData(players)) _ready.isPlayerAdded = true;
}

void LoginScene::_OnReceivefirstExchangeInfo(const GC_GET_FIRSTEXCHANGE_INFO& offer) {
    DataManager::SetFirstPayViewInfo(offer);
    _ready.isFirstPaySix = true;
}

void LoginScene::_OnReceivefirstbloodInfo(const GC_GET_FIRSTBLOOD_INFO& offer) {
    GameInfo::setFirstPayOne(offer.isexchange);
    _ready.isFirstPayOne = true;
}

void LoginScene::_OnReceiveFriendsListInfo(const GC_FRIEND_LIST& reply) {
    FriendsDataManager::getInstance().takeFriends(reply.friendList);
    _ready.isFriendsListInfo = true;
}

void LoginScene::CheckIOSDeviceId() {
    const std::string oldId = GameInfo::storedDeviceId();
    const std::string newId = getDeviceIDInKeychain();
    if (oldId.empty() || newId.empty() || oldId == newId) return;
    SendCG_SET_USER_DEVICEID({.oldDeviceID = oldId, .newDeviceID = newId});
}

void LoginScene::_OnReceiveSetUserDeviceId(const GC_SET_USER_DEVICEID& reply) {
    if (const std::string id = getDeviceIDInKeychain(); reply.errMsg.empty() && !id.empty()) GameInfo::setDeviceId(id);
}

void LoginScene::_AskMatchingState() {
    _step = Step::Routing;
    SendCG_MATCHING_STATE();
    if (NetworkManager::getServerCloseData()) {
        _Halt();
        Announcements::showServerClosing();
    } else if (_levelId <= 0) {
        _CheckGameState();
    } else {
        _OnReceiveNoBattle();
    }
}

void LoginScene::_CheckGameState() {
    after(MatchingStateWait, [this] { _OnReceiveNoBattle(); });
}

void LoginScene::_OnReceiveBattle(const GC_SWITCH_TO_BATTLE_GROUND& match) {
    if (_step != Step::Finished && MatchEntry::Enter(match)) _step = Step::Finished;
}

void LoginScene::_OnReceiveNoBattle() {
    if (_step != Step::Routing) return;
    GuideLayerViewData& guide = GuideLayerViewData::getInstance();
    if (guide.checkNeedGuide(false, _newGuide)) guide.setNeedGuide(true);
    UtilIsReview() ? _GoToMainScene() : _OnNormalNoBattle();
}

void LoginScene::_OnNormalNoBattle() {
    if (_levelId <= 0 || _raidsId == GameGuideModule::GuideIndex) return _GoToMainScene();
    _step = Step::GivingUp;
    _HideButtons();
    SendCG_GIVEUP_LAST_RAIDS({.giveUp = 1});
    LoadingSign::hide();
}

void LoginScene::_OnReceiveGiveUp(const GC_GIVEUP_LAST_RAIDS& reply) {
    if (_step != Step::GivingUp) return;
    _step = Step::Settling;
    LoadingSign::close();
    // The server had settled the run before the link broke, and that answer is lost.
    if (reply.raidsId == 0) return _GoToMainScene();
    const auto settlement = MainOverView::Create(
        {.players = {{.equipIds = reply.pickUpEquips, .weaponInfos = reply.pickUpWeaponInfos, .gold = reply.addGold}},
         .rank = reply.levelId,
         .raidsId = reply.raidsId});
    settlement->AddClose({}, [this](Dialog&) { _GoToMainScene(); });
    Popup::Enqueue(settlement);
    Belongings::askAnew();
}

void LoginScene::_GoToMainScene() {
    if (std::exchange(_step, Step::Finished) == Step::Finished) return;
    const auto lobby = GameSceneDeprecated::Create();
    if (const std::string& screen = Settings::current().screen; !screen.empty())
        lobby->after(0, [screen] { DebugScreens::open(screen); });
    Director::replaceScene(lobby);
}

void LoginScene::NewPlayerMatch() {
    SendCG_MATCH_MAKING({.matchMode = G_GameDefined::GameTypes::S_Sports, .aiMode = 1});
}

void LoginScene::_PopUpContinue(int raidsId, int level) {
    _step = Step::GivingUp;
    addChild(GameCountinePopup::Create(raidsId, level));
    LoadingSign::hide();
}

void LoginScene::receiveItemTable(const GC_ITEM_TABLE& message) { DataManager::setItemTable(message.itemTable); }
void LoginScene::receiveWeaponTable(const GC_WEAPON_TABLE& message) { DataManager::setWeaponTable(message); }
void LoginScene::receiveShopingItems(const GC_SHOPPING_ITEMS& message) { DataManager::setShopDataTable(message); }
void LoginScene::receiveRankRewardData(const GC_RANK_REWARD& message) { DataManager::setRankRewardData(message); }
