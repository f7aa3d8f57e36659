#include "engine/ui/LatestTap.h"

#include "engine/Clock.h"
#include "engine/Director.h"
#include "engine/ui/Control.h"

namespace {
constexpr float SamePlace = 45; // points; a thumb that taps fast wanders that far
constexpr double DoubleClick = 0.3;
constexpr double TimeToSee = 0.5;

// For example a card that any tap closes: a player may skip it as soon as it appears.
bool fillsScreen(const Node& node) {
    const Size screen = Director::size();
    return node.hit({1, 1}) && node.hit({screen.width - 1, screen.height - 1});
}

int subjectOf(const Node* node) {
    const auto* control = dynamic_cast<const Control*>(node);
    return control ? control->subject() : 0;
}
} // namespace

bool LatestTap::isOnSame(const Input::Release& tap) const {
    return tap.node && _release.node == tap.node.get() && _subject == subjectOf(tap.node.get());
}

// A player who closes one page after the other needn't look at each.
bool LatestTap::leadsOnWith(const Input::Release& tap) const {
    if (!tap.node) return false;
    const std::string& name = tap.node->name();
    return fillsScreen(*tap.node) || ((name == "back" || name == "close") && name == _name);
}

bool LatestTap::isMeant(const Input::Release& tap) {
    const double passed = Clock::now() - _time;
    const bool isSameTouch = _release.number == tap.number; // of which several nodes may hear
    if (isSameTouch || passed >= TimeToSee || _release.location.distanceTo(tap.location) >= SamePlace) return true;
    const bool isSame = isOnSame(tap);
    if (isSame && !_hasAsked) return true;
    if (isSame || leadsOnWith(tap)) return passed >= DoubleClick;
    _time = Clock::now(); // the player keeps tapping, and still hasn't looked
    return false;
}

void LatestTap::note(const Input::Release& tap) {
    const Node* node = tap.node.get();
    _release = tap;
    _name = node ? node->name() : "";
    _subject = subjectOf(node);
    _time = Clock::now();
    _hasAsked = false;
}
