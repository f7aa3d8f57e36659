#include "app/scenes/MatchingBanner.h"

#include "app/messages_cn/login/LoginMessages.h"
#include "engine/Actions.h"
#include "engine/Sprite.h"
#include "engine/text/Label.h"

namespace classic {
namespace {
using namespace Actions;

constexpr int Patience = 20; // seconds
constexpr float StartPatience = 10;
constexpr float Entrance = 0.3f;
constexpr int DotCount = 3;
constexpr float DotPause = 0.5f;

// The dots come one after the other and go together.
Action blinking(int dot) {
    return forever(sequence({delay(dot * DotPause), show(), delay((DotCount - dot) * DotPause), hide(), delay(0.2f)}));
}

Action slidingIn(float fade, Vec2 by) { return parallel({fadeIn(fade), ease(Ease::SineOut, moveBy(0.5f, by))}); }
} // namespace

MatchingBanner::MatchingBanner(std::function<void()> onTimeOut) : _onTimeOut(std::move(onTimeOut)) {
    setName("findingGameLayer");
    addHalf(1);
    addHalf(-1);
    addCaption();
    _countDown_label =
        addChild(Label::create({.text = "", .size = 32, .outline = {Colors::Black, 3}}), {.at = Vec2{155, 0}});
    _countDown_label->setSkewX(15);
    _countDown_label->setOpacity(0);
}

void MatchingBanner::onEnter() {
    _countDown_label->runAction(slidingIn(0.4f, {30, -5}));
    _counting = every(1, [this] { count(); });
}

void MatchingBanner::addHalf(float side) {
    const auto half = addChild(Sprite::create("#match_bg.png"), {.anchor = Anchor::Left});
    half->setScaleX(side);
    half->setOpacity(0);
    half->runAction(sequence({delay(Entrance), fadeIn(0.5f)}));
}

void MatchingBanner::addCaption() {
    const auto caption = addChild(Sprite::create("#main_matching.png"), Vec2{200, 0});
    for (int dot = 0; dot < DotCount; ++dot) {
        const auto point = caption->addChild(Sprite::create("#match_point.png"), Vec2{235 + 15.f * dot, 10});
        point->setVisible(false);
        point->runAction(blinking(dot));
    }
    caption->setOpacity(0);
    caption->runAction(sequence({delay(Entrance), slidingIn(0.4f, {-200, 0})}));
}

void MatchingBanner::count() {
    if (++_seconds > Patience) return std::function(_onTimeOut)();
    _countDown_label->setString(std::to_string(_seconds));
}

// If the match doesn't start in time, asks the server for it.
void MatchingBanner::found() {
    stopAction(_counting);
    _counting = every(StartPatience, [] { SendCG_MATCHING_STATE(); });
}

} // namespace classic
