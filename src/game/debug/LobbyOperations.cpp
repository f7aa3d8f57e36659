#include "game/debug/LobbyOperations.h"

#include "Settings.h"
#include "app/manager/GameManager.h"
#include "app/messages_cn/barrage/BarrageMessages.h"
#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "app/messages_cn/newSign/NewSignMessages.h"
#include "app/messages_cn/prepare/PrepareMessages.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "app/messages_cn/rotaryTable/RotaryTableMessages.h"
#include "app/messages_cn/turnTable/TurnTableMessages.h"
#include "app/messages_cn/userPackage/UserPackageMessages.h"
#include "app/messages_cn/userRecharge/UserRechargeMessages.h"
#include "app/messages_cn/weapon/WeaponMessages.h"
#include "app/sdk/UShare.h"
#include "app/utility/UserInfo.h"
#include "engine/Log.h"
#include "engine/Platform.h"
#include "game/Enums.h"
#include "game/GameDefined.h"
#include "game/debug/DebugScreens.h"
#include "game/debug/EntryListView.h"
#include "game/debug/Fixtures.h"
#include "game/debug/TestTableView.h"
#include "game/ui/Popup.h"
#include "game/ui/ViewRoute.h"
#include "game/ui/main/MainOverView.h"
#include "game/ui/main/ProfileView.h"
#include "game/ui/main/ViewManager.h"
#include "game/ui/reward/NewGuns.h"
#include "host/Sharing.h"

namespace {

using Panel = MainDebugView;
using EventManager::dispatchEvent;
namespace GameTypes = G_GameDefined::GameTypes;

constexpr int AdvertGun = 10021, OwnGun = 10024;
constexpr int64_t TestUser = 10001;

void goTo(std::string_view key) { ViewRoute::current().GoTo(key); }

template <int Mode, int RaidsId>
void startAlone(Panel&) {
    logInfo("点击开始游戏 matchMode: {}, raidsId: {}", Mode, RaidsId);
    SendCG_MATCH_MAKING({.matchMode = Mode, .aiMode = 0, .matchPartner = 0, .raidsId = RaidsId});
}

void openCamp(Panel& panel) {
    goTo("BattleCampsiteView");
    panel.Add(TestTableView::Create());
}

void showSettlement(Panel& panel) {
    const auto result = Fixtures::get<GC_PVE_GAME_OVER>("debug/dungeon/PVEGameOver.json");
    if (!result || result->players.empty()) return;
    const record::PvePlayerFinishInfo& own = result->players.front();
    panel
        .Add(MainOverView::Create(
            {.players = {{.equipIds = own.equipIds, .weaponInfos = own.weaponpieceIds, .gold = own.gold}},
             .rank = result->rank,
             .raidsId = result->raidsId}))
        ->PopUp();
    panel.Root()->after(2, [] {
        dispatchEvent(GC_WATCH_ADV_BATTLE_REWARD{.addGold = 200, .curGold = static_cast<int>(UserInfo::getUserGold())});
    });
}

void claimMails(Panel& panel) {
    if (!panel.MailList()) return;
    for (const record::Mail& mail : *panel.MailList()) {
        if (mail.readState != 0) continue;
        panel.Print(fmt::format("领取: {}", mail.id));
        SendCG_RECEIVE_MAIL_ITEM({.mailId = mail.id});
    }
}

// --- Matches that the server knows nothing of.

constexpr std::string_view PairFixture = "debug/battle/double/SwitchToBattleDouble.json";

// The first partner entry is the local player, the second one the leader.
void takePlaces(GC_SWITCH_TO_BATTLE_GROUND& match) {
    const int64_t own = UserInfo::getUserId();
    match.leaderId = own + 1;
    match.playerInfo.userId = own;
    for (size_t i = 0; i < match.partnerInfos.size(); ++i) match.partnerInfos[i].userId = own + static_cast<int64_t>(i);
}

void startSoloOfPair(Panel&) {
    Fixtures::play<GC_SWITCH_TO_BATTLE_GROUND>(PairFixture, [](GC_SWITCH_TO_BATTLE_GROUND& match) {
        match.gameType = GameTypes::S_Sports;
        if (!match.partnerInfos.empty()) match.partnerInfos.pop_back();
        takePlaces(match);
    });
}

void startPair(Panel&) {
    Fixtures::play<GC_SWITCH_TO_BATTLE_GROUND>(PairFixture, [](GC_SWITCH_TO_BATTLE_GROUND& match) {
        match.gameType = GameTypes::M_Sports;
        takePlaces(match);
    });
}

void startFight(Panel&) {
    const auto roles = Fixtures::get<GC_ADD_PVE_ROLE>("debug/game/AddAllRole.json");
    if (!roles || roles->playerInfos.empty()) return;
    record::PlayerCombatInfo info = roles->playerInfos.front().playerCombatInfo;
    info.userId = UserInfo::getUserId();
    info.height = 0;
    dispatchEvent(GC_SWITCH_TO_BATTLE_GROUND{.mapId = 1001,
                                             .roomId = 30003001,
                                             .sceneState = 2,
                                             .gameType = GameTypes::S_Sports,
                                             .battleKey = "nokeyhere",
                                             .playerInfo = info});
}

// --- The gifts for a first purchase.

const std::vector<record::FirstExchangeListInfo> ThreeDays{{1, 0}, {2, 0}, {3, 0}};

void offerFirstPay(Panel&) {
    dispatchEvent(GC_GET_FIRSTEXCHANGE_INFO{.isnewplayer = 1,
                                            .isexchange = 0,
                                            .showtime = "1607168453",
                                            .servertime = "1606996000",
                                            .fristexchangelist = ThreeDays});
}

void payFirstRewards(Panel&) {
    dispatchEvent(GC_RECEIVE_FIRSTEXCHANGE{.getRewards = {{.itemType = ItemType::HERO, .itemId = 3, .count = 1},
                                                          {ItemType::WEAPONS_PIECE, 10017, 100},
                                                          {ItemType::GOLD, 1, 50000},
                                                          {ItemType::EQUIP, 20014003, 1}},
                                           .fristexchangelist = ThreeDays,
                                           .backgems = 20});
}

void share(Panel& panel) {
    const Settings& settings = Settings::current();
    const Host::ShareContent content{.title = "领到史诗英雄就差你一个！快来帮我",
                                     .text = "超好玩的吃鸡游戏！Q萌角色花样枪械随你选！和我一起战斗吧！",
                                     .image = settings.shareIconUrl,
                                     .url = settings.shareLinkUrl};
    const auto shareCallback = [key = panel.Key()](umSharePlatform, Host::ShareStatus status,
                                                   const std::string& error) {
        logInfo("[{}] stCode: {}, errorMsg: {}", key, static_cast<int>(status), error);
    };
    if (Platform::isAndroid()) {
        Host::sharing().openShare({umSharePlatform::WechatSession}, content, {}, shareCallback);
        Host::sharing().directShare(umSharePlatform::WechatSession, content, shareCallback);
    }
    if (Platform::isIos()) Host::sharing().openShare({}, content, {}, shareCallback);
}

constexpr DebugPanel::Operation<Panel> LobbyOperations[] = {
    {"_AddMenu", [](Panel& panel) { panel._AddMenu(); }},
    {"OpenCamp", openCamp},
    {"AskSignIns", [](Panel&) { SendCG_GET_NEWDAYSIGN_INFO(); }},
    {"SignIn", [](Panel&) { SendCG_NEWDAYSIGN_INFO(); }},
    {"ShowSettlement", showSettlement},
    {"_OnClickTestFmod", [](Panel& panel) { panel.Print("_OnClickTestFmod"); }},
    {"SendComment",
     [](Panel&) {
         dispatchEvent(GC_SEND_BARRAGE{.userId = TestUser, .barrageType = "steel_equip", .paraments = "按时吃"});
     }},
    // The result needs a match.
    {"_OnClickBattleGameOver", [](Panel&) { DebugScreens::open("battle_result"); }},
    {"_OnClickPackageList",
     [](Panel& panel) {
         panel.Print("拉取背包列表");
         SendCG_GET_USER_PACKAGE();
     }},

    // --- Teams and matches.
    {"OfferInvitations", [](Panel& panel) { panel.OfferInvitations(); }},
    {"_OnClickGameStart", [](Panel& panel) { panel._OnClickGameStart(); }},
    {"_OnClickLeaveTeam", [](Panel&) { SendCG_LEAVE_TEAM_STATE(); }},
    {"_OnClickGame", startAlone<GameTypes::S_Sports, 0>},
    {"_OnClickStartPVE", startAlone<GameTypes::S_Dungeon, 6001002>},
    {"_OnClickStart", startSoloOfPair},
    {"_OnClickStart2", startPair},
    {"_OnClickStart1", startFight},

    // --- Screens.
    {"ShowEntries", [](Panel&) { G_ViewManager::Push(EntryListView::Create()); }},
    {"ShowLaunchers", [](Panel&) { goTo("GameDebugView"); }},
    {"_OnClickEquip", [](Panel&) { goTo("EquipmentMainView"); }},
    {"_OnClickSkin", [](Panel&) { goTo("SkinLayer"); }},
    {"_OnClickLuck", [](Panel&) { goTo("LuckDrawView"); }},
    {"_OnClickNewGun", [](Panel&) { Popup::Enqueue(NewGuns::Create(OwnGun)); }},
    {"_OnClickReward", [](Panel&) { Popup::Enqueue(ProfileView::Create(UserInfo::getUserId())); }},

    // --- Belongings.
    {"_OnClickUseFlag", [](Panel&) { SendCG_WEAR_NEW_EQUIPMENTS({.newequipment = 4001, .equipType = 15}); }},
    {"_OnClickUseParachute", [](Panel&) { SendCG_WEAR_NEW_EQUIPMENTS({.newequipment = 6005, .equipType = 16}); }},
    {"_OnClickUnlockGun",
     [](Panel&) {
         logInfo("点击解锁枪械: {}", AdvertGun);
         SendCG_WATCH_ADV_UNLOCK_WEAPON({.advId = std::to_string(AdvertGun), .weaponId = AdvertGun});
     }},
    {"_OnClickUserGun",
     [](Panel&) {
         logInfo("点击 切换枪械: {}", OwnGun);
         SendCG_SET_USER_WEAPON({.weaponId = OwnGun});
     }},
    {"_OnClickUpgradeGun",
     [](Panel&) {
         logInfo("点击升级枪械: {}", OwnGun);
         SendCG_USER_WEAPON_UP_LV({.weaponId = OwnGun});
     }},
    {"_OnClickMailReadAll", claimMails},

    // --- The wheels: of the dungeons, of the battles, and the one for gems.
    {"_OnClickStartTurning",
     [](Panel&) {
         logInfo("点击 转盘抽奖");
         SendCG_TURNING_TABLE();
     }},
    {"_OnClickADTimes",
     [](Panel&) {
         logInfo("点击 奖励3倍");
         SendCG_TABLE_REWARD_BY_ADV();
     }},
    {"_OnClickResetTime",
     [](Panel&) {
         logInfo("点击重置 转盘时间");
         SendCG_RESET_TURN_TABLE_CD();
     }},
    {"_OnClickLuckList",
     [](Panel& panel) {
         panel.Print("请求吃鸡转盘列表");
         SendCG_GET_ROTARYTABLE_INFO();
     }},
    {"_OnClickBattleLuck",
     [](Panel& panel) {
         panel.Print("转吃鸡转盘");
         SendCG_ROTARYING_TABLE();
     }},
    {"_OnClickBattlLuckAdd",
     [](Panel& panel) {
         panel.Print("吃鸡转盘增加次数");
         SendCG_RESET_ROTARY_TABLE_CD();
     }},
    {"_OnClickLuckTest", [](Panel& panel) { panel.Luck().Start(); }},
    {"_OnClickPrintAllLuckTest", [](Panel& panel) { panel.Print(panel.Luck().Average()); }},

    // --- Gifts, and the phone's services.
    {"_OnClickFirstPay", offerFirstPay},
    {"_OnClickFirstGetRewards", payFirstRewards},
    {"_OnClickOauthLogin", [](Panel&) { UShare::OAuth(umSharePlatform::WechatSession, &GameManager::oauthLogin); }},
    {"_OnClickShare", share},
};

} // namespace

std::span<const DebugPanel::Operation<Panel>> lobbyOperations() { return LobbyOperations; }
