// What the players of a match of the first generation say, and what its computer players answer.
#include "app/messages_cn/chat/ChatMessages.h"
#include "app/messages_cn/prepare/PrepareMessages.h"
#include "engine/Clock.h"
#include "engine/text/Utf8.h"
#include "server/classic/ClassicRoom.h"

namespace server {
namespace {

enum RemarkType { TypedLine, Phrase, Dance };

constexpr int ToTeam = 2;
constexpr size_t LongestRemark = 50;
constexpr int PhraseCount = 6;
constexpr float AnswerRate = 0.7f;

const std::vector<std::string> TypedAnswers{"Hi!",         "Good luck!",    "Ha, we'll see.",       "Come and get me.",
                                            "Don't hide!", "I won't lose.", "Who has a spare vest?"};

} // namespace

void ClassicRoom::chat(Seat& seat, const CG_CHAT_MESSAGE& request) {
    if (request.msgType == TypedLine) {
        if (holdsBlockedWord(request.content)) return seat.player->send(GC_SCEREE_ERROR{"BlockedWord"});
        if (request.content.empty() || Utf8::length(request.content) > LongestRemark) return;
    }
    const Remark remark{request.channel, request.msgType, request.content};
    say(*seat.self, remark);
    if (!_answer && _battle.chance().happens(AnswerRate)) thinkOfAnswer(*seat.self, remark);
}

void ClassicRoom::say(const Contender& who, const Remark& remark) {
    const GC_CHAT_MESSAGE message{who.id(), remark.type, remark.text};
    for (const Seat& other : _seats) {
        const bool hears = remark.channel != ToTeam || (isPlaying(other) && other.self->team == who.team);
        if (other.isThere && hears) other.player->send(message);
    }
}

// The nearest computer player who has heard the remark answers it.
void ClassicRoom::thinkOfAnswer(const Contender& speaker, Remark remark) {
    const Contender* nearest = nullptr;
    for (const Contender& who : _battle.contenders()) {
        const bool hears = remark.channel != ToTeam || who.team == speaker.team;
        if (&who == &speaker || !who.who.isRival || who.who.isMonster || !who.isAlive() || !hears) continue;
        if (!nearest || who.at().distanceTo(speaker.at()) < nearest->at().distanceTo(speaker.at())) nearest = &who;
    }
    if (!nearest) return;
    Chance& chance = _battle.chance();
    if (remark.type == TypedLine) remark.text = chance.pick(TypedAnswers);
    if (remark.type == Phrase) remark.text = std::to_string(chance.between(1, PhraseCount));
    _answer = {nearest->id(), Clock::now() + chance.real(1, 3), std::move(remark)};
}

void ClassicRoom::answer() {
    if (!_answer || Clock::now() < _answer->at) return;
    const Contender* who = _battle.contender(_answer->userId);
    if (who && who->isAlive()) say(*who, _answer->remark);
    _answer.reset();
}

} // namespace server
