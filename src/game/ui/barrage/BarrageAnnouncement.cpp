#include "game/ui/barrage/BarrageAnnouncement.h"

#include "app/i18n/i18n.h"
#include "app/messages_cn/userRecharge/UserRechargeMessages.h"
#include "engine/Actions.h"
#include "engine/Random.h"
#include "engine/ui/ClipRect.h"
#include "varogame/ButtonFactory.h"
#include "varogame/RichLabel.h"

namespace {
constexpr float RollSpeed = 100;
constexpr float RollMargin = 50;

struct DayReward {
    const char* day;
    const char* reward;
};
constexpr DayReward DayRewards[] = {
    {"number1", "barrage_reward_2"}, {"number2", "barrage_reward_1"}, {"number3", "barrage_reward_1"}};
} // namespace

BarrageAnnouncement::BarrageAnnouncement(Size strip) {
    _strip = addChild(ClipRect::create(strip), {.anchor = Anchor::Center});
    addChild(ButtonFactory::touchButton(strip));
    scheduleUpdate([this](float) { _ShowNext(); });
}

void BarrageAnnouncement::_ShowNext() {
    if (_rolling || _names.empty()) return;
    const std::string name = std::move(_names.back());
    _names.pop_back();
    const auto words = RichLabel::create({.text = _TextFor(name), .fontSize = 25});
    if (_names.empty()) SendCG_FIRSTEXCHANGE_GETNAMELIST();

    const float y = _strip->height() / 2;
    const Vec2 start{_strip->width() + RollMargin, y}, end{-words->width() - RollMargin, y};
    _rolling = _strip->addChild(words, {.at = start, .anchor = Anchor::Left}).get();
    const auto left = Actions::call([this] {
        if (_callback) _callback();
    });
    words->runAction(
        Actions::sequence({Actions::moveTo((start.x - end.x) / RollSpeed, end), left, Actions::removeSelf()}));
}

std::string BarrageAnnouncement::_TextFor(const std::string& name) const {
    const std::string shown = RichLabel::escape(name);
    if (_type == BarrageType::PAYFIRSTONE) return i18n::text("first_payone_Barrage", {shown});
    Random::seedFromClock();
    const DayReward& row = DayRewards[Random::between(0, std::ssize(DayRewards) - 1)];
    return i18n::text("first_paysix_Barrage", {shown, i18n::text(row.day), i18n::text(row.reward)});
}
