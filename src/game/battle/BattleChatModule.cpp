#include "game/battle/BattleChatModule.h"

#include <charconv>

#include "app/events/GameEvents.h"
#include "app/i18n/i18n.h"
#include "app/layer/Toast.h"
#include "app/manager/EventManager.h"
#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "app/messages_cn/prepare/PrepareMessages.h"
#include "app/utility/UserInfo.h"
#include "engine/Log.h"
#include "game/battle/BattleBrawlerManager.h"
#include "game/battle/BattleGameModule.h"
#include "game/battle/BattleStates.h"
#include "game/battle/BattleTeamModule.h"
#include "game/prefab/brawler/BattleBrawlerPrefab.h"

using namespace BattleChatDefined;

namespace {

namespace ChatChannel {
constexpr int Everyone = 1, Teammates = 2;
}
namespace ChatType {
constexpr int Phrase = 1, Emote = 2;
}
constexpr float ChatInterval = 2; // seconds
constexpr int ChatListLimit = 5;

// Comes from another player's client: anything but a whole number from 1 to `last` gives 0.
int chatNumber(const std::string& content, int last) {
    int number = 0;
    const char* end = content.data() + content.size();
    const auto [stop, error] = std::from_chars(content.data(), end, number);
    return error == std::errc() && stop == end && number >= 1 && number <= last ? number : 0;
}

} // namespace

BattleChatModule::BattleChatModule() {
    _teamChatArray.eventEnabled();
    _teamFollowArray.eventEnabled();
}

void BattleChatModule::OnEnter(BattleGameModule& game) {
    using EventManager::addEventListener;
    _game = &game;
    _events += addEventListener<GC_CHAT_MESSAGE>(this, &BattleChatModule::_OnReceiveChat);
    _events += addEventListener<GC_AUTO_FOLLOW_JUMP>(this, &BattleChatModule::_OnReceiveFollow);
    _events += addEventListener<GameBrawlerExit>([this](const GameBrawlerExit& event) { _OnPlayerExit(event.userId); });
    _CheckJump();
}

void BattleChatModule::OnUpdate(float dt) { _intervalCD = _intervalCD > 0 ? _intervalCD - dt : 0; }

bool BattleChatModule::SendQuickMsg(int number) { return _Send(ChatChannel::Teammates, ChatType::Phrase, number); }
bool BattleChatModule::SendEmojiMsg(int number) { return _Send(ChatChannel::Everyone, ChatType::Emote, number); }

bool BattleChatModule::_Send(int channel, int type, int number) {
    if (_intervalCD > 0) {
        Toast::show("发言间隔为2秒，请稍后重试");
        return false;
    }
    SendCG_CHAT_MESSAGE({.channel = channel, .msgType = type, .content = std::to_string(number)});
    _intervalCD = ChatInterval;
    return true;
}

void BattleChatModule::_OnReceiveChat(const GC_CHAT_MESSAGE& message) {
    if (message.msgType == ChatType::Phrase) {
        const int number = chatNumber(message.content, static_cast<int>(QuickArray.size()));
        if (number == 0) return logInfo("[BattleChatModule] no such phrase");
        _teamChatArray.push({message.senderId, number});
        if (_teamChatArray.length() > ChatListLimit) _teamChatArray.clear();
    } else if (message.msgType == ChatType::Emote) {
        const int number = chatNumber(message.content, EmojiCount);
        const BattleBrawlerPrefab* sender = _game->Brawlers().Get(message.senderId);
        auto* emojiC = sender ? sender->GetComponent<BattleEmoji>() : nullptr;
        if (number > 0 && emojiC) emojiC->SetEmoji(number);
    }
}

void BattleChatModule::_OnReceiveFollow(const GC_AUTO_FOLLOW_JUMP& message) {
    const auto* player = message.ErrMsg.empty() ? _game->Brawlers().GetData(message.FollowId) : nullptr;
    if (!player) return;
    const char* key = message.FollowJump == FollowStates::Follow ? "rejointeam" : "outeam";
    if (_teamFollowArray.length() > ChatListLimit) _teamFollowArray.clear();
    _teamFollowArray.push({message.FollowJump, i18n::text(key, {player->nickname}), message.FollowId});
    _CheckJump(&message);
}

void BattleChatModule::_OnPlayerExit(int64_t userId) {
    if (!_game->Team().IsLeader(userId)) return;
    _teamFollowArray.push({.state = FollowStates::NoLeader});
    _isCanJump = true;
}

void BattleChatModule::_CheckJump(const GC_AUTO_FOLLOW_JUMP* answer) {
    if (_game->Type() == G_GameDefined::GameTypes::S_Sports || _game->Team().IsLeader()) {
        _isCanJump = true;
    } else if (answer && answer->FollowId == UserInfo::getUserId()) {
        _isCanJump = answer->FollowJump != FollowStates::Follow;
    }
}
