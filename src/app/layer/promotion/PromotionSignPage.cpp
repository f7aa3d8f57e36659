#include "app/layer/promotion/PromotionSignPage.h"

#include "app/events/LinkEvents.h"
#include "app/layer/promotion/PromotionDataManager.h"
#include "app/layer/promotion/SignDayState.h"

namespace {
constexpr int Forced = 1; // the answer is for the page, and not for the dialog that greets the player

PromotionButton buttonOfDay(int state) {
    using namespace PromotionFaces;
    if (state == SignDayState::NotDue) return {Plain, "Get", {}};
    if (state == SignDayState::Received) return {Plain, "Received", {}};
    if (state == SignDayState::Missed) return {Plain, "unclaimed", {}};
    return {Bright, "Get", {}};
}

void askNovice() { SendCG_ASK_ROOKIE_EVENT({Forced}); }
void askWeekly() { SendCG_ASK_PERDAY_EVENT({Forced}); }
} // namespace

PromotionSignPage::PromotionSignPage(Size size, const Event& event)
    : PromotionPage(size, event.heading), _event(event) {
    pushEventListener<GC_ROOKIE_STATE>(this, &PromotionSignPage::receiveRookieState);
    pushEventListener<ASK_ANEW>(event.ask);
    showWaiting();
    event.ask();
}

// The days of a second list take the places of the first, so that nothing moves.
void PromotionSignPage::showDays(int force, const std::vector<record::EventReward>& rewards) {
    if (force != Forced) return;
    if (hasRow(static_cast<int>(rewards.size()) + 1)) clearRows();
    showNote(rewards.empty() ? "NoEvents" : "");
    for (size_t i = 0; i < rewards.size(); ++i) showDay(static_cast<int>(i) + 1, rewards[i]);
    const auto due = std::ranges::find(rewards, SignDayState::Claimable, &record::EventReward::state);
    const int day = due == rewards.end() ? 0 : static_cast<int>(due - rewards.begin()) + 1;
    if (std::exchange(_due, day) != day) revealRow(day);
}

void PromotionSignPage::receiveRookieState(const GC_ROOKIE_STATE& message) {
    if (message.promotionType == _event.type && hasRow(message.day)) showDay(message.day, message.reward);
}

void PromotionSignPage::showDay(int day, const record::EventReward& reward) {
    PromotionRow row{.title = _event.titleOf(day), .button = buttonOfDay(reward.state)};
    for (const record::BoxItem& item : reward.items) row.rewards.push_back({item.id, item.count});
    if (reward.state == SignDayState::Claimable)
        row.button.onTap = [day, claim = _event.claim](UIButton& button) { claim(day, button); };
    setRow(day, row);
}

const PromotionSignPage::Event PromotionNoviceSignLayer::Novice{
    .type = 1,
    .heading = {"#ui_promotion_7day_title.png", "novice_sign_name", "novice_sign_info"},
    .ask = askNovice,
    .titleOf = [](int day) { return LocalText("num_day", {day}); },
    .claim = [](int day, UIButton& button) { PromotionDataManager::claim(CG_GET_ONE_ROOKIE_REWARD{day}, &button); }};

PromotionNoviceSignLayer::PromotionNoviceSignLayer(Size size) : PromotionSignPage(size, Novice) {
    pushEventListener<GC_ROOKIE_EVENT>([this](const GC_ROOKIE_EVENT& reply) { showDays(reply.force, reply.rewards); });
    pushEventListener<GC_NO_ROOKIE_EVENT>([this] { showDays(Forced, {}); });
}

const PromotionSignPage::Event PromotionSignLayer::Weekly{
    .type = 4,
    .heading = {"#ui_promotion_week_title.png", "sign_name", "sign_info"},
    .ask = askWeekly,
    .titleOf = [](int day) { return LocalText(fmt::format("week_day_{}", day)); },
    .claim = [](int day, UIButton& button) { PromotionDataManager::claim(CG_GET_PERDAY_REWARD{day}, &button); }};

PromotionSignLayer::PromotionSignLayer(Size size) : PromotionSignPage(size, Weekly) {
    pushEventListener<GC_PERDAY_EVENT>([this](const GC_PERDAY_EVENT& reply) { showDays(reply.force, reply.rewards); });
    pushEventListener<GC_NO_PERDAY_EVENT>([this] { showDays(Forced, {}); });
}
