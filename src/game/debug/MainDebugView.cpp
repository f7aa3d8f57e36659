#include "game/debug/MainDebugView.h"

#include "app/i18n/i18n.h"
#include "app/layer/LoadingSign.h"
#include "app/layer/Toast.h"
#include "app/messages_cn/MessageJson.h"
#include "app/messages_cn/barrage/BarrageMessages.h"
#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "app/messages_cn/hero/HeroMessages.h"
#include "app/messages_cn/newSign/NewSignMessages.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "app/messages_cn/prepareinfo/PrepareinfoMessages.h"
#include "app/messages_cn/rotaryTable/RotaryTableMessages.h"
#include "app/messages_cn/title/TitleMessages.h"
#include "app/messages_cn/turnTable/TurnTableMessages.h"
#include "app/messages_cn/userPackage/UserPackageMessages.h"
#include "app/messages_cn/weapon/WeaponMessages.h"
#include "app/scenes/KestDebugCode.h"
#include "app/utility/Muting.h"
#include "app/utility/UserInfo.h"
#include "engine/Director.h"
#include "engine/Files.h"
#include "engine/Log.h"
#include "game/debug/GameDebugView.h"
#include "game/debug/KestDebug.h"
#include "game/debug/LobbyOperations.h"
#include "game/dungeon/GameModule.h"
#include "game/esc/system/GameSystem.h"
#include "game/ui/BattleCampsite/data/BattleCaDataManager.h"
#include "game/ui/Popup.h"
#include "game/ui/main/ComeInGameDialog.h"
#include "game/ui/main/InvitationDialog.h"
#include "game/utility/Requests.h"
#include "varogame/ButtonFactory.h"

namespace {
constexpr int HalfOpaque = 100;
constexpr int PairBattle = G_GameDefined::GameTypes::M_Sports;
constexpr Size TeamButton{214, 76};
} // namespace

MainDebugView::MainDebugView() : DebugPanel("MainDebugView") {
    _Offer(*this, lobbyOperations());
    for (const KestDebugCode::Entry& entry : KestDebugCode::entries())
        _Offer(entry.name, [&entry] { KestDebugCode::open(entry); });
}

void MainDebugView::OnEnterContext(const ViewArgs& args) {
    DebugPanel::OnEnterContext(args);
    _SwitchSystems(true);
    _luck = {};
    _array.clear();
    _teammate.clear();
    _inviteList.clear();
    GameInfo::mute();

    SendCG_MATCHING_STATE();
    SendCG_TEAM_STATE();
    G_Utility::EnterLobby();
    _ListenToTeam();
    _ListenToAnswers();
    SendCG_GET_USER_TITLES();
    SendCG_MAIL_LIST();
    SendCG_GET_NEWROTARYTABLE_INFO();
    Root()->after(0, &GameDebugView::ReturnFromTrial);
}

void MainDebugView::OnExitContext() {
    _arrivals.disconnect();
    DebugPanel::OnExitContext();
    _SwitchSystems(false);
}

// The scene that comes next may have put its own game object into the slot.
void MainDebugView::_SwitchSystems(bool isOn) {
    GameModule* game = GameModule::Current();
    if (isOn) {
        _game = game;
        if (game) game->System().Start();
    } else if (game && game == std::exchange(_game, nullptr)) {
        game->System().Destroy();
    }
}

void MainDebugView::_AddMenu() {
    static constexpr Button Buttons[] = {
        {"吃鸡营地", "OpenCamp"},
        {"拉取福利列表", "AskSignIns"},
        {"领取/翻倍", "SignIn"},
        {"挑战结算", "ShowSettlement"},
        {"点击分享", "_OnClickTestFmod"},
        {"弹幕", "SendComment"},
        {"吃鸡结算", "_OnClickBattleGameOver"},
        {"背包列表", "_OnClickPackageList"},
        {"装备页面", "_OnClickEquip"},
        {"测试界面", "ShowEntries"},
        {"Launchers", "ShowLaunchers"},
    };
    _AddButtons(Buttons)->setOpacity(HalfOpaque);
}

template <class Message>
void MainDebugView::_Tell(std::string_view line) {
    Listen<Message>([line](const Message& message) {
        if (!line.empty()) logInfo("{}", line);
        logInfo("{}", MessageJson::toJson(message).dump());
    });
}

template <class Message>
void MainDebugView::_Dump(std::string_view name) {
    Listen<Message>([name](const Message& message) {
        Files::createFolder("debug");
        KestDebug::WriteTabelToFile(MessageJson::toJson(message), name);
    });
}

void MainDebugView::_ListenToTeam() {
    Listen<GC_PLAYER_LEAVE_SCENE>(this, &MainDebugView::_OnReceiveLeaveScene);
    Listen<GC_ACCEPT_FRIEND_INFO>(this, &MainDebugView::_OnReceiveInTeam);
    Listen<GC_LEAVE_TEAM_STATE>(this, &MainDebugView::_OnReceiveLeaveTeam);
    Listen<GC_RECEIVE_INVITE_FRIEND_MATCH>(
        [](const auto& invitation) { Popup::Enqueue(InvitationDialog::Create(invitation)); });
    Listen<GC_CHANGE_MATCH_MODLE>(this, &MainDebugView::_OnReceiveChangeGameType);
    Listen<GC_MATCH_READY_STATE>([this](const GC_MATCH_READY_STATE& message) { _OnReceiveReady(message); });
    Listen<GC_SWITCH_TO_BATTLE_GROUND>([this] { Print("收到开始游戏"); });
}

void MainDebugView::_ListenToAnswers() {
    _Dump<GC_MAIL_LIST>("debug/Mail");
    Listen<GC_MAIL_LIST>([this](const GC_MAIL_LIST& message) { _mailList = message.mailList; });
    _Dump<GC_GET_REWARD>("debug/Reward");
    Listen<GC_SET_USER_HERO>([](const GC_SET_USER_HERO& reply) {
        if (!reply.errMsg.empty()) return Toast::show("切换角色失败");
        Toast::show(ReadyText(i18n::text("已切换角色") + i18n::getRoleInfo(reply.heroId).name));
    });
    _Tell<GC_WATCH_ADV_UNLOCK_WEAPON>("收到 看广告解锁枪");
    _Tell<GC_UNLOCK_USER_WEAPON>("收到 解锁枪械");
    _Tell<GC_SET_USER_WEAPON>("收到 切换枪械");
    _Tell<GC_USER_WEAPON_UP_LV>("收到 枪械升级");
    _Dump<GC_USER_WEAPON_UP_LV>("debug/GunLvUp_1024");
    _Tell<GC_TURNING_TABLE>("收到 转盘结果");
    _Tell<GC_RESET_TURN_TABLE_CD>("收到 重置转盘时间");
    _Tell<GC_TABLE_REWARD_BY_ADV>("收到 三倍奖励");
    _Tell<GC_GET_NEW_TITLE>("payasd收到 获取新角色称号");
    _Tell<GC_GET_USER_TITLES>("角色已拥有称号");
    _Tell<GC_GET_ROTARYTABLE_INFO>("[MainDebugView] 收到吃鸡转盘数据");
    _Tell<GC_ROTARYING_TABLE>("");
    _Tell<GC_RESET_ROTARY_TABLE_CD>("[MainDebugView] [收到消息]增加次数");
    _Tell<GC_WEAR_NEW_EQUIPMENTS>("");
    _Tell<GC_GET_NEWDAYSIGN_INFO>("[MainDebugView] 获取每日签到信息");
    _Tell<GC_NEWDAYSIGN_INFO>("[MainDebugView] 签到");
    _Tell<GC_GET_USER_PACKAGE>("[收到消息]背包列表");
    Listen<GC_REQUEST_LOGIN>(&LoadingSign::hide);
    Listen<GC_GET_NEWROTARYTABLE_INFO>([this] { _luck.ReadRewards(); });
    Listen<GC_NEWROTARYING_TABLE>([this](const GC_NEWROTARYING_TABLE& reply) {
        if (const auto result = _luck.Count(reply)) Print(*result);
    });
}

// --- The team.

int MainDebugView::_IndexOfTeammate(int64_t userId) const {
    const auto found = std::ranges::find(_teammate, userId, &record::PartnerInfo::userId);
    return found == _teammate.end() ? 0 : static_cast<int>(found - _teammate.begin()) + 1;
}

void MainDebugView::_OnReceiveInTeam(const GC_ACCEPT_FRIEND_INFO& message) {
    const auto& partners = message.partnerInfos;
    for (const record::PartnerInfo& partner : partners) {
        if (_IndexOfTeammate(partner.userId) == 0) _teammate.push_back(partner);
    }
    const auto leader = std::ranges::find(partners, message.leaderId, &record::PartnerInfo::userId);
    if (partners.size() == 1) {
        Print("没有队伍");
    } else if (leader != partners.end()) {
        const bool isOwn = message.leaderId == UserInfo::getUserId();
        Print(fmt::format("已加入队伍, 队长是'{}': {}", isOwn ? "自己" : "队友", leader->nickname));
    }
    if (_teammate.size() < 2 || _startButton) return;
    _startButton =
        Add(ButtonFactory::createNormalYellowLabelButton(TeamButton, "双人开始", [this] { _OnClickGameStart(); }),
            {.at = Vec2{Director::center().x, 120}});
}

void MainDebugView::_OnReceiveLeaveTeam(const GC_LEAVE_TEAM_STATE& message) {
    Toast::show(message.userId == UserInfo::getUserId() ? "您已离开队伍" : "队友已离开队伍");
    _teammate.clear();
}

void MainDebugView::_OnClickGameStart() {
    Print("邀请进入游戏");
    SendCG_CHANGE_MATCH_MODLE({.matchMode = PairBattle, .raidsId = 0});
}

void MainDebugView::_OnReceiveReady(const GC_MATCH_READY_STATE& message) const {
    if (message.userId == UserInfo::getUserId()) return;
    if (message.state == 0) return Toast::show("队友尚未准备");
    logInfo("队友同意 matchMode: {}, raidsId: {}", PairBattle, 0);
    SendCG_MATCH_MAKING({.matchMode = PairBattle, .aiMode = 0, .matchPartner = 1, .raidsId = 0});
}

void MainDebugView::_OnReceiveChangeGameType(const GC_CHANGE_MATCH_MODLE& message) {
    logInfo("队友改变游戏模式 _OnReceiveChangeGameType");
    const int index = _IndexOfTeammate(message.userId);
    if (index == 0 || message.userId == UserInfo::getUserId()) return;
    Popup::Enqueue(ComeInGameDialog::Create(
        {.mode = message.matchMode, .name = _teammate[index - 1].nickname, .sex = 1, .raidsId = message.raidsId}));
}

// --- Invitations.

void MainDebugView::OfferInvitations() {
    _arrivals = EventManager::addEventListener<GC_ADD_PLAYER_SCENE>(this, &MainDebugView::_OnReceiveAddToScene);
    G_Utility::EnterLobby();
}

void MainDebugView::_OnReceiveAddToScene(const GC_ADD_PLAYER_SCENE& message) {
    for (const record::PlayerSceneInfo& player : message.players) _array[player.userId] = player;
    _UpdateInviteList();
}

void MainDebugView::_OnReceiveLeaveScene(const GC_PLAYER_LEAVE_SCENE& message) {
    _array.erase(message.userId);
    _UpdateInviteList();
    if (_startButton) _startButton->removeFromParent();
}

void MainDebugView::_UpdateInviteList() {
    for (const auto& button : std::exchange(_inviteList, {})) {
        if (button) button->removeFromParent();
    }
    int counter = 0;
    for (const auto& [userId, player] : _array) {
        ++counter;
        if (userId == UserInfo::getUserId()) continue;
        const auto invite = [userId = userId] { SendCG_INVITE_PLAYER_MATCH({.userId = userId, .gameType = 1}); };
        const ReadyText text(i18n::text("邀请: ") + player.nickname);
        _inviteList.push_back(Add(ButtonFactory::createNormalYellowLabelButton(TeamButton, text, invite),
                                  {.at = Vec2{Director::size().width - 120, 80 + 90 * static_cast<float>(counter)}}));
    }
}
