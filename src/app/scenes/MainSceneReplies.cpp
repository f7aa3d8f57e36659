// How the first generation's lobby finds a match, and what it does with the server's other messages.
#include "app/events/InventoryEvents.h"
#include "app/events/LinkEvents.h"
#include "app/events/LobbyEvents.h"
#include "app/events/PlayerEvents.h"
#include "app/events/ShopEvents.h"
#include "app/events/SocialEvents.h"
#include "app/layer/Toast.h"
#include "app/layer/box/OpenBoxDefined.h"
#include "app/layer/box/layer/GetRewardLayer.h"
#include "app/layer/box/layer/OpenBoxLayer.h"
#include "app/layer/friends/data/FriendsDataManager.h"
#include "app/layer/guide/GuideManager.h"
#include "app/layer/mail/MailLayer.h"
#include "app/layer/profile/ProfileLayer.h"
#include "app/layer/shop/ShopDefinition.h"
#include "app/layer/skin/GetRoleLayer.h"
#include "app/layer/skin/SkinDataManager.h"
#include "app/manager/NetworkManager.h"
#include "app/manager/data/DataManager.h"
#include "app/manager/data/DataTables.h"
#include "app/manager/data/LobbyRecords.h"
#include "app/messages_cn/box/BoxMessages.h"
#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "app/messages_cn/friends/FriendsMessages.h"
#include "app/messages_cn/hero/HeroMessages.h"
#include "app/messages_cn/items/ItemsMessages.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "app/messages_cn/prepare/PrepareMessages.h"
#include "app/messages_cn/reconnect/ReconnectMessages.h"
#include "app/messages_cn/shop/ShopMessages.h"
#include "app/scenes/LoadGameScene.h"
#include "app/scenes/MainScene.h"
#include "app/scenes/MatchingBanner.h"
#include "app/sdk/EventDataStatistics.h"
#include "app/sdk/GVoiceManager.h"
#include "app/utility/UserInfo.h"
#include "engine/Director.h"
#include "engine/Log.h"
#include "game/ClientConfig.h"
#include "game/scenes/MatchEntry.h"
#include "game/ui/Popup.h"
#include "game/ui/ViewRoute.h"
#include "game/ui/dialog/RewardDialog.h"
#include "game/ui/main/LobbyReplies.h"
#include "game/ui/main/ViewManager.h"

namespace classic {
namespace {

using EventManager::dispatchEvent;

constexpr int MailZ = 100;
constexpr int BannerZ = 999;
constexpr int NewHeroZ = 10000;
constexpr float BannerFromTop = 122;

// A pair that the server has matched gets a voice room of its own.
void joinTeamVoice(const GC_SWITCH_TO_BATTLE_GROUND& match) {
    constexpr int InvitedRoom = 2, MatchedRoom = 1;
    const bool isPair = match.gameType == GameType::DUO || match.gameType == GameType::DUNGEON_DUO;
    if (!isPair || GVoiceManager::getRoomType() == InvitedRoom) return;
    GVoiceManager::setRoomId(G_ClientConfig::values().Server + match.teamKey, MatchedRoom);
    GVoiceManager::joinRoom(GVoiceManager::getRoomId());
}

void refreshLobby() {
    dispatchEvent(FRIEND_LIST_UPDATE{});
    dispatchEvent(REFRESH_MAIN_BIG_BUTTON{});
    dispatchEvent(REFRESH_MAIN_MEMBERS_INFO{true});
}

// The friends screen itself reports the result of a request.
bool isFriendsScreenOpen() { return ViewRoute::current().IsActive("FriendsLayer"); }

void receiveEquipNewSkin(const GC_WEAR_NEW_EQUIPMENTS& reply) {
    if (reply.equipType == static_cast<int>(SkinDefinition::SkinTypes::Role)) {
        UserInfo::setEquipSkin(reply.newequipment);
        dispatchEvent(UPDATE_SELF_MEMBER_SHOW{.skin = reply.newequipment});
    }
    dispatchEvent(UPDATE_EUIP_SKIN{.skinId = reply.newequipment, .type = reply.equipType});
}

// How a reward is shown: 1 to 3 in one of the boxes, 4 as bare cards, 0 in a dialog, as for a task's box.
using ShopDefinition::SmallBox, ShopDefinition::SuperBox;
constexpr int Cards = 4;

int packingOf(const GC_GET_REWARD& message) {
    if (message.boxId >= SmallBox && message.boxId <= SuperBox) return message.boxId - SmallBox + 1;
    return message.boxId > 0 && message.boxType > 0 ? Cards : message.boxType;
}

// Rewards without a card, such as shards, are shown in a dialog after the cards.
void showCards(GC_GET_REWARD message) {
    const auto rest =
        std::ranges::stable_partition(message.rewards, &OpenBoxDefined::HasCard, &record::Reward::itemType);
    if (!rest.empty()) showRewards(rewardEntries(rest));
    message.rewards.erase(rest.begin(), rest.end());
    if (!message.rewards.empty()) G_ViewManager::Push(GetRewardLayer::Create(message));
}

void receiveGetReward(const GC_GET_REWARD& message) {
    constexpr int ShownByItsScreen = 16;
    const int packing = packingOf(message);
    if (packing <= 0) return LobbyReplies::showReward(message);
    if (!message.msg.empty() || message.boxType == ShownByItsScreen) return;
    if (packing == Cards) return showCards(message);
    if (packing < Cards) OpenBoxLayer::Open(SmallBox + packing - 1, message);
}

void showSkin(const SHOW_SKIN_LAYER& event) {
    SkinDataManager& heroes = SkinDataManager::getInstance();
    // An event may advertise a hero that hasn't come out.
    if (!heroes.getHeroById(event.skinId)) return Toast::show("newHeroworks");
    ViewRoute::current().GoTo("SkinLayer");
    heroes.setSelectItemData(event.skinId);
}

} // namespace

void MainScene::_ListenForMatches() {
    pushEventListener<GC_YOU_ARE_MATCHING>(this, &MainScene::showFindingGame);
    pushEventListener<GC_MATCH_TIME_OUT>(this, &MainScene::findingGameTimeout);
    pushEventListener<GC_MATCH_OVER_TIME>([this](const GC_MATCH_OVER_TIME& refusal) {
        stopFindingGame();
        Toast::show(refusal.errMsg.empty() ? "MatchRefused" : LocalText(refusal.errMsg));
    });
    pushEventListener<GC_HAS_NO_MATCHING>(this, &MainScene::stopFindingGame);
    pushEventListener<GC_CANCEL_MATCH_MAKING>([this](const GC_CANCEL_MATCH_MAKING& reply) {
        if (reply.success == 1) stopFindingGame();
    });
    pushEventListener<GC_BATTLE_KEY>([this](const GC_BATTLE_KEY& key) {
        if (_match_bg) _match_bg->found();
        MatchEntry::ConnectBattleLink(key);
    });
    pushEventListener<BATTLE_CONNECT_SUCCESS>([] { NetworkManager::SendCheckBattleKey(); });
    pushEventListener<BATTLE_CONNECT_FAIL>([] { logError("[MainScene] the battle link could not be opened"); });
    pushEventListener<GC_SWITCH_TO_BATTLE_GROUND>(this, &MainScene::receiveSwitchToBattle);
    pushEventListener<GC_USER_ADDITION>([this] { _isWelcomed = true; });
    pushEventListener<GameReConnect>([this] {
        if (!_isWelcomed) askForLobby();
        // A farewell to the last match may have waited for the link, and has to come first.
        after(0, &LobbyReplies::catchUp);
    });
}

void MainScene::showFindingGame() {
    DataManager::gameModeData().isMatching = true;
    if (!_match_bg) {
        const Vec2 top{Director::center().x, Director::size().height - BannerFromTop};
        _match_bg = addChild(std::make_shared<MatchingBanner>([this] { findingGameTimeout(); }), top, BannerZ);
    }
    refreshLobby();
}

void MainScene::stopFindingGame() {
    if (_match_bg) _match_bg->removeFromParent();
    if (std::exchange(DataManager::gameModeData().isMatching, false)) refreshLobby();
}

void MainScene::findingGameTimeout() {
    Toast::show("SearchingTimeOut");
    stopFindingGame();
}

void MainScene::receiveSwitchToBattle(const GC_SWITCH_TO_BATTLE_GROUND& match) {
    if (_isStartGame) return;
    _isStartGame = true;
    GuideManager::NextStep();
    GameManager::Battle(match);
    // A player without hit points has come to watch.
    if (match.playerInfo.maxHp <= 0) {
        return Director::replaceScene(LoadGameScene::create(LoadGameScene::Target::SpectateScene));
    }
    joinTeamVoice(match);
    EventDataStatistics::event("battleBegin", Json::object({{"gameType", GameManager::getGameMode()}}));
    Director::replaceScene(LoadGameScene::create(LoadGameScene::Target::GameScene));
}

void MainScene::_ListenForReplies() {
    pushEventListener<UPDATE_FRIEND_LAYER_RED>([] { dispatchEvent(SHOW_MAIN_RED{"friends"}); });
    pushEventListener<GC_ADD_FRIEND>([](const GC_ADD_FRIEND& reply) {
        if (!isFriendsScreenOpen()) FriendsDataManager::tellOfRequest(reply);
    });
    pushEventListener<GC_ADD_FRIEND_AGREE>([](const GC_ADD_FRIEND_AGREE& reply) {
        if (!isFriendsScreenOpen()) FriendsDataManager::tellOfFriendship(reply);
    });
    pushEventListener<GC_SHOPPING_ITEMS>(&DataManager::setShopDataTable);
    // The request for the boosts also brings the day's sign-ins.
    pushEventListener<GC_CHANGE_DAY>(&MainScene::askForLobby);
    pushEventListener<GC_WEAR_NEW_EQUIPMENTS>(&receiveEquipNewSkin);
    pushEventListener<GC_GET_REWARD>(&receiveGetReward);
    pushEventListener<SHOW_REWARD>([](const SHOW_REWARD& event) { receiveGetReward(*event.reward); });
    pushEventListener<GC_SET_USER_HERO>([](const GC_SET_USER_HERO& reply) {
        if (!reply.errMsg.empty()) return Toast::show(LocalText(reply.errMsg));
        dispatchEvent(UPDATE_SELF_MEMBER_SHOW{.skin = UserInfo::getEquipSkin()});
        dispatchEvent(UPDATE_PHOTO{});
    });
    pushEventListener<GET_NEW_SKIN>(this, &MainScene::receiveGetNewSkin);
    pushEventListener<SHOW_SKIN_LAYER>(&showSkin);
    pushEventListener<GC_OPEN_BIG_BOX>(&LobbyReplies::showBigBox);
    pushEventListener<GC_MAIL_LIST>(&LobbyReplies::keepMails);
    pushEventListener<ASK_ANEW>([] { SendCG_MAIL_LIST(); });
    pushEventListener<OPEN_MAIL_VIEW>(this, &MainScene::_OpenMail);
}

void MainScene::receiveGetNewSkin(const GET_NEW_SKIN& event) {
    if (event.needAnimation) showGetRoleLayer(event.id, false);
    SkinDataManager::getInstance().setSkinOwn(event.id);
}

void MainScene::showGetRoleLayer(int roleId, bool isWear) {
    addChild(std::make_shared<GetRoleLayer>(roleId, isWear), NewHeroZ);
}

void MainScene::_OpenMail() {
    addChild(MailLayer::Create(), MailZ)->show();
    SendCG_MAIL_LIST();
}

} // namespace classic
