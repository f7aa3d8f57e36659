// The login request, private chat, and the server's notices that concern no single screen.
#include <algorithm>

#include "app/events/LinkEvents.h"
#include "app/events/PlayerEvents.h"
#include "app/events/ShopEvents.h"
#include "app/events/SocialEvents.h"
#include "app/layer/LoadingSign.h"
#include "app/layer/Toast.h"
#include "app/layer/chat/ChatDataManage.h"
#include "app/layer/result/main/MainResultManager.h"
#include "app/layer/season/SeasonModule.h"
#include "app/manager/EventManager.h"
#include "app/manager/GameManager.h"
#include "app/manager/NetworkManager.h"
#include "app/manager/data/DataManager.h"
#include "app/messages_cn/chat/ChatMessages.h"
#include "app/messages_cn/items/ItemsMessages.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "app/messages_cn/season/SeasonMessages.h"
#include "app/messages_cn/shop/ShopMessages.h"
#include "app/sdk/DeviceIds.h"
#include "app/utility/GameInfo.h"
#include "app/utility/UserInfo.h"
#include "engine/Clock.h"
#include "engine/Modules.h"
#include "engine/Platform.h"
#include "game/Enums.h"

namespace {

using EventManager::addEventListener;
using EventManager::dispatchEvent;

struct State {
    Connections notices;
    Connections classicNotices;
    std::optional<GC_SYSTEM_ANNOUNCE> systemNotice;
    std::optional<GC_COMPETITION_SEASON_OVER> seasonOverData;
    int lastChatMessageId = 0;
};

State& state() { return Modules::get<State>(); }

void receiveCardLimit(const GC_CARD_LIMIT& cards) {
    UserInfo::setMonthlyCardDays(cards.monthLimitTime);
    UserInfo::setWeekCardDays(cards.weekLimitTime);
}

// A purchase made elsewhere has been credited.
void receivePayment(const GC_GET_REWARD& paid) {
    constexpr int PaymentBox = 2;
    if (paid.success == 0 || paid.boxType != PaymentBox) return;
    int gems = 0;
    for (const record::Reward& reward : paid.rewards) gems += reward.itemType == ItemType::GEM ? reward.count : 0;
    dispatchEvent(BUY_GEMS_SUCESS{gems});
}

void receiveSystemNotice(const GC_SYSTEM_ANNOUNCE& notice) {
    state().systemNotice = notice;
    dispatchEvent(SYSTEM_NOTICE{});
}

void receiveReceiveChat(const GC_RECEIVE_CHAT& receipt) {
    ChatDataManage::addSelfChatData(receipt.messageId, receipt.time);
}

void receiveBlockedText() { Toast::show("您输入的内容含有敏感词汇, 请检查后再重新发送"); }

void receiveAccountBound(const GC_ACCOUNT_BOUND_RESULT& result) {
    LoadingSign::hide();
    if (result.success == 1) {
        UserInfo::setUserBoundState(UserInfo::tempBoundState());
        dispatchEvent(CHANGE_BOUND_STATE{});
        Toast::show("account_binding_success");
    } else if (result.success == 0) {
        Toast::show(LocalText(result.errMsg));
    }
}

void receiveNewFeedback() { UserInfo::setFeedback(1); }

void receiveTutorialNumber() { dispatchEvent(REFRESH_CP_STATE{}); }

void receiveNoReadMail() { UserInfo::setNoReadMail(true, true); }

void recevieMailState(const GC_MAIL_STATE& change) {
    std::vector<record::Mail> mails = UserInfo::getMailList();
    for (record::Mail& mail : mails)
        if (mail.id == change.mailId) mail.readState = change.state;
    UserInfo::setMailList(std::move(mails), true);
    dispatchEvent(CHANGE_MAIL_STATE{.mailId = change.mailId, .state = change.state});
}

void receiveNoMathing() {
    if (GameManager::getGameState() == GAME_STATE_FIGHT) NetworkManager::receiveResultReconnectToUdp(0);
}

} // namespace

void NetworkManager::init() {
    Connections& notices = state().notices;
    notices.clear();
    notices += addEventListener<GC_SYSTEM_ANNOUNCE>(receiveSystemNotice);
    notices += addEventListener<GC_MAINMENU_CHAT_MESSAGE>(ChatDataManage::receiveBatch);
    notices += addEventListener<GC_RECEIVE_CHAT>(receiveReceiveChat);
    notices += addEventListener<GC_SCEREE_ERROR>(receiveBlockedText);
    notices += addEventListener<GC_ACCOUNT_BOUND_RESULT>(receiveAccountBound);
    notices += addEventListener<GC_NO_READ_MAIL>(receiveNoReadMail);
    notices += addEventListener<GC_MAIL_STATE>(recevieMailState);
    notices += addEventListener<GC_CARD_LIMIT>(receiveCardLimit);
    notices += addEventListener<GC_GET_REWARD>(receivePayment);
    notices += addEventListener<GC_LEVEL_UP>(receiveUpgrade);
    notices += addEventListener<GC_SEASON_LEVEL_UP>(rectiveSeasonResult);
    notices += addEventListener<GC_GAME_OVER_GRADE>(receiveRankChange);
    GetSeasonInstance();
}

void NetworkManager::initEvent() {
    Connections& notices = state().classicNotices;
    notices.clear();
    notices += addEventListener<GC_NEW_FEEDBACK>(receiveNewFeedback);
    notices += addEventListener<GC_TUTORIAL_NUM>(receiveTutorialNumber);
    notices += addEventListener<GC_HAS_NO_MATCHING>(receiveNoMathing);
    notices += addEventListener<GC_COMPETITION_SEASON_OVER>(rectiveSeasonOver);
}

const GC_SYSTEM_ANNOUNCE* NetworkManager::getSystemNotice() {
    return state().systemNotice ? &*state().systemNotice : nullptr;
}

const GC_COMPETITION_SEASON_OVER* NetworkManager::getSeasonOverData() {
    return state().seasonOverData ? &*state().seasonOverData : nullptr;
}

void NetworkManager::rectiveSeasonOver(const GC_COMPETITION_SEASON_OVER& message) {
    state().seasonOverData = message;
    UserInfo::setSeasonStart(message.seasonStartTime);
    UserInfo::setSeasonEnd(message.seasonEndTime);
}

// The message also reports experience without a new level.
void NetworkManager::receiveUpgrade(const GC_LEVEL_UP& message) {
    MainResultManager::getInstance().addLevelUp(message.from, message.to);
    UserInfo::setMaxExp(message.maxExp);
    UserInfo::setLevel(message.to);
    UserInfo::setExp(message.curExp);
}

void NetworkManager::rectiveSeasonResult(const GC_SEASON_LEVEL_UP& message) {
    MainResultManager::getInstance().addSeasonLevelUp(message.from, message.to);
    UserInfo::setSeasonExpMax(message.maxExp);
    UserInfo::setSeasonExp(message.curExp);
    UserInfo::setSeasonLevel(message.to);
}

void NetworkManager::receiveRankChange(const GC_GAME_OVER_GRADE& message) {
    MainResultManager::getInstance().addRankData(message);
}

void NetworkManager::sendLogin(int isBound) {
    LoadingSign::show();
    SendCG_REQUEST_LOGIN({.deviceId = GameInfo::getDeviceId(),
                          .boundId = GameInfo::getBoundId(),
                          .accessToken = GameInfo::getWXAccess_token(),
                          .channel = GameInfo::getChannel(),
                          .platform = std::string(Platform::isDesktop() ? "default" : Platform::name()),
                          .isBound = isBound,
                          .city = DataManager::getLocation().value_or("中国"),
                          .umDevToken = GetPushDeviceToken(),
                          .sdklogintype = GameInfo::getSdklogintype(),
                          .sdkToken = GameInfo::getJVAccess_token(),
                          .sdkdata = GameInfo::getPhoneNumber(),
                          .sdkLocalToken = GameInfo::getLocalLoginToken()});
}

void NetworkManager::sendMailList() { EventManager::dispatchEvent(OPEN_MAIL_VIEW{}); }

void NetworkManager::sendSysChatIndex(int64_t chatIndex) { SendCG_SYN_CHAT_INDEX({.chatIndex = chatIndex}); }

void NetworkManager::sendMainMenuChatMessage(const ChatLine& line) {
    // The receipt names the line by this id, so two lines sent in the same second need different ids.
    int& messageId = state().lastChatMessageId;
    messageId = std::max(static_cast<int>(Clock::nowSeconds()), messageId + 1);
    ChatDataManage::cacheSendChatData(messageId, line.userId, line.message);
    // Until the receipt comes, the text stays in the input box, and the player may send it again.
    const CG_MAINMENU_CHAT_MESSAGE message{messageId, line.userId, line.message};
    sendAsyncMessage(fmt::format("line to {}", line.userId), [message] { SendCG_MAINMENU_CHAT_MESSAGE(message); });
}
