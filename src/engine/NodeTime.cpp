// A node's actions, timers and frame handler.
#include "engine/Actions.h"
#include "engine/NodeExtras.h"
#include "engine/Stage.h"
#include "engine/Sweep.h"

namespace {
// Frame times are floats: sixty of 1/60 must make a second.
constexpr double Rounding = 1e-5;
unsigned actionsStarted = 0;
} // namespace

void Node::Extras::dropStoppedActions() {
    if (!walkingActions) sweepEnded(actions, [](const RunningAction& action) { return action.run.stopped; });
}

ActionId Node::runAction(const Action& action, int tag) {
    const ActionId id{++actionsStarted};
    extras().actions.push_back(
        std::make_unique<Extras::RunningAction>(Extras::RunningAction{action.instantiate(), {*this}, id, tag}));
    startTicking();
    return id;
}

void Node::stopAction(ActionId id) {
    for (const auto& action : extras().actions) action->run.stopped |= action->id == id;
    _extras->dropStoppedActions();
}

void Node::stopActionByTag(int tag) {
    for (const auto& action : extras().actions) action->run.stopped |= action->tag == tag;
    _extras->dropStoppedActions();
}

void Node::stopAllActions() {
    if (!_extras) return;
    for (const auto& action : _extras->actions) action->run.stopped = true;
    _extras->dropStoppedActions();
}

bool Node::isRunning(ActionId id) const {
    return _extras && std::any_of(_extras->actions.begin(), _extras->actions.end(),
                                  [id](const auto& action) { return action->id == id && !action->run.stopped; });
}

int Node::runningActions() const {
    if (!_extras) return 0;
    return static_cast<int>(std::count_if(_extras->actions.begin(), _extras->actions.end(),
                                          [](const auto& action) { return !action->run.stopped; }));
}

ActionId Node::after(float delay, std::function<void()> callback) {
    return runAction(Actions::sequence({Actions::delay(delay), Actions::call(std::move(callback))}));
}

ActionId Node::every(float interval, std::function<void()> callback) {
    return runAction(
        Actions::forever(Actions::sequence({Actions::delay(interval), Actions::call(std::move(callback))})));
}

void Node::scheduleUpdate(std::function<void(float)> handler) {
    extras().frameHandler = handler ? std::make_shared<std::function<void(float)>>(std::move(handler)) : nullptr;
    startTicking();
}

void Node::setAnimated(bool animated) {
    extras().animated = animated;
    startTicking();
}

bool Node::needsTicks() const {
    return _extras && (!_extras->actions.empty() || _extras->frameHandler || _extras->animated);
}

void Node::startTicking() {
    if (_onStage && needsTicks()) Stage::instance().addTicking(*this);
}

void Node::advanceActions(float dt) {
    _extras->walkingActions = true;
    for (size_t i = 0, count = _extras->actions.size(); i < count && _onStage; ++i) {
        Extras::RunningAction& action = *_extras->actions[i];
        if (action.run.stopped) continue;
        if (!std::exchange(action.begun, true)) action.step->begin(action.run);
        action.time += dt;
        if (action.time + Rounding < action.step->duration()) {
            action.step->seek(action.run, action.time);
        } else {
            action.step->finish(action.run);
            action.run.stopped = true;
        }
    }
    _extras->walkingActions = false;
    _extras->dropStoppedActions();
    if (_onStage && _extras->animated) animate(dt);
}

void Node::callFrameHandler(float dt) {
    if (const auto handler = _extras->frameHandler) (*handler)(dt);
}
