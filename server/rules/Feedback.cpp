// The players' questions to the staff. Every question gets one answer at once; there is no staff here to read more.
#include "engine/Clock.h"
#include "engine/Find.h"
#include "engine/text/Utf8.h"
#include "server/rules/World.h"

namespace server {
namespace {

constexpr size_t LongestTheme = 20, LongestContent = 200;
constexpr size_t MostQuestions = 50;
constexpr int AnswerWaits = 0, AnswerRead = 1;

record::StoredQuestion* questionOf(Account& account, int64_t id) {
    return findIn(account.questions, id, &record::StoredQuestion::id);
}

void say(record::StoredQuestion& question, const std::string& name, const std::string& content) {
    question.messages.push_back({.id = static_cast<int>(question.messages.size()) + 1,
                                 .userName = name,
                                 .theme = question.theme,
                                 .content = content,
                                 .feedbackType = question.feedbackType,
                                 .readed = AnswerRead,
                                 .createTime = Clock::nowMs()});
}

// An unknown question is answered with the list of all.
void listFeedback(Player& player, const CG_FEEDBACK_LIST& request) {
    if (record::StoredQuestion* question = questionOf(player.account, request.feedBackId)) {
        question->readed = AnswerRead;
        return player.send(GC_FEEDBACK_LIST{question->id, question->messages});
    }
    GC_FEEDBACK_LIST reply;
    for (const record::StoredQuestion& question : player.account.questions) {
        record::FeedBack row = question.messages.front();
        row.id = question.id;
        row.readed = question.readed;
        reply.feedBackList.push_back(std::move(row));
    }
    std::ranges::reverse(reply.feedBackList);
    player.send(reply);
}

std::string refusalOfFeedback(Account& account, const CG_CREATE_FEEDBACK& request) {
    const bool isNew = request.feedBackId == 0;
    if (!isNew && !questionOf(account, request.feedBackId)) return "InvalidRequest";
    if (isNew && request.theme.empty()) return "TitleCannotBeNull";
    if (request.content.empty()) return "ContentNoEmpty";
    if (Utf8::length(request.theme) > LongestTheme || Utf8::length(request.content) > LongestContent)
        return "TextTooLong";
    if (isNew && account.questions.size() >= MostQuestions) return "TooManyQuestions";
    return holdsBlockedWord(request.theme) || holdsBlockedWord(request.content) ? "BlockedWord" : "";
}

void createFeedback(Player& player, const CG_CREATE_FEEDBACK& request) {
    Account& account = player.account;
    const std::string refusal = refusalOfFeedback(account, request);
    if (!refusal.empty()) return player.send(GC_CREATE_FEEDBACK{0, refusal});
    if (request.feedBackId == 0) {
        const int id = static_cast<int>(account.questions.size()) + 1;
        account.questions.push_back({.id = id, .theme = request.theme, .feedbackType = request.feedBackType});
    }
    record::StoredQuestion& question =
        request.feedBackId ? *questionOf(account, request.feedBackId) : account.questions.back();
    say(question, account.info.nickName, request.content);
    player.send(GC_CREATE_FEEDBACK{1});
    if (request.feedBackId) return;
    say(question, "Support", "Thank you for writing! Your message is kept on this computer.");
    question.readed = AnswerWaits;
    player.send(GC_NEW_FEEDBACK{question.id});
}

} // namespace

void answerFeedback(World& world) {
    world.on<CG_FEEDBACK_LIST>(listFeedback);
    world.on<CG_CREATE_FEEDBACK>(createFeedback);
}

} // namespace server
