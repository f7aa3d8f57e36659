#include "engine/Director.h"

#include <chrono>
#include <thread>

#include "engine/Clock.h"
#include "engine/Files.h"
#include "engine/Image.h"
#include "engine/MainLoop.h"
#include "engine/Modules.h"
#include "engine/Preload.h"
#include "engine/Renderer.h"
#include "engine/Scene.h"
#include "engine/Scheduler.h"
#include "engine/Stage.h"
#include "engine/Window.h"

namespace {
// Width to height of the narrowest screen that the layouts are made for.
constexpr float NarrowestShape = 4.f / 3;
// Seconds. After a longer stall, such as while the window is dragged, the game skips the rest of the time.
constexpr float LongestFrame = 0.1f;
// Seconds. A lower limit would make people walk unevenly at 40 frames a second.
constexpr float LongestStep = 0.025f;
// In steps. At 20 and 40 frames a second a frame lasts exactly two or one of the longest steps, and without this
// tolerance the number of steps would change from frame to frame.
constexpr float StepTolerance = 0.15f;

struct State {
    Size size{1334, 750};
    struct {
        float left = 0, bottom = 0, right = 0, top = 0;
    } insets;
    std::shared_ptr<Scene> running;
    std::shared_ptr<Scene> next;
    bool ended = false;
    bool inBackground = false;
    std::chrono::steady_clock::time_point turnedAt;
    // The time that `catchUp` has yet to run, in steps and in seconds.
    float owedSteps = 0;
    float owedSeconds = 0;
    Signal<> alike; // connected while somebody needs steps of equal length
    Signal<float> updated;
    Signal<> enteredBackground;
    Signal<> enteredForeground;
};

State& state() { return Modules::lasting<State>(); }

void leaveScene() {
    // The scene remains the running one while its exit handlers run.
    if (state().running) Stage::instance().leave(state().running);
    state().running.reset();
    Stage::instance().freeParked();
}

void switchScene() {
    if (!state().next) return;
    leaveScene();
    state().running = std::move(state().next);
    Stage::instance().enter(*state().running);
}

void drawScene() {
    if (state().running) state().running->visit({});
}
} // namespace

bool Director::open(const Setup& setup) {
    state().size.height = setup.designHeight;
    if (!Window::instance().open(setup.title, setup.pixels, setup.offscreen)) return false;
    fitToWindow();
    return true;
}

void Director::run() {
    state().turnedAt = std::chrono::steady_clock::now();
    while (!hasEnded()) turn();
}

void Director::turn() {
    using namespace std::chrono;
    // A little less than a frame: if the display sets the pace, sleeping must not make the game miss its next refresh.
    const auto shortestFrame = duration_cast<steady_clock::duration>(duration<float>(FrameTime * 0.97f));
    std::this_thread::sleep_until(state().turnedAt + shortestFrame);
    const auto now = steady_clock::now();
    const float dt = duration<float>(now - std::exchange(state().turnedAt, now)).count();
    Window::instance().pollEvents();
    if (state().inBackground) return;
    catchUp(std::min(dt, LongestFrame));
    draw();
}

void Director::end() { state().ended = true; }

bool Director::hasEnded() { return state().ended; }

void Director::close() {
    // Looking up a host's address can't be interrupted, and until it ends no dead window must stay on the screen.
    Window::instance().hide();
    leaveScene();
    state().next.reset();
    Modules::reset();
    Stage::instance().freeParked();
    Modules::resetAll();
    Scheduler::dropPosted();
}

void Director::step(float dt) {
    Clock::advance(dt);
    // A tap between two frames may have requested a new scene; the old one then gets no further frame.
    switchScene();
    Scheduler::update(dt);
    Stage::instance().tick(dt);
    state().updated.emit(dt);
    switchScene();
    Stage::instance().freeParked();
}

void Director::catchUp(float seconds) {
    State& owed = state();
    if (owed.alike.size() > 0) {
        owed.owedSteps = owed.owedSeconds = 0;
        const int steps = std::max(1, static_cast<int>(std::ceil(seconds / LongestStep - StepTolerance)));
        for (int i = 0; i < steps && !hasEnded(); ++i) step(seconds / static_cast<float>(steps));
        return;
    }
    owed.owedSeconds += seconds;
    owed.owedSteps += seconds / FrameTime;
    const int steps = std::max(1, static_cast<int>(std::lround(owed.owedSteps)));
    const float dt = std::min(owed.owedSeconds / static_cast<float>(steps), LongestStep);
    // A fast display runs more steps than are due. Later frames must not run fewer to make up for that.
    owed.owedSteps = std::max(owed.owedSteps - static_cast<float>(steps), -0.5f);
    owed.owedSeconds -= dt * static_cast<float>(steps);
    for (int i = 0; i < steps && !hasEnded(); ++i) step(dt);
}

Connection Director::keepStepsAlike() {
    return state().alike.connect([] {});
}

void Director::draw() {
    Pictures::uploadLoaded();
    Renderer::present(size(), drawScene);
}

Connection Director::afterUpdate(std::function<void(float)> listener) {
    return state().updated.connect(std::move(listener));
}

void Director::replaceScene(std::shared_ptr<Scene> scene) {
    // The caller may belong to a scene that is replaced before it was ever shown.
    if (state().next) Stage::instance().park(std::move(state().next));
    state().next = std::move(scene);
    if (!state().running) switchScene();
}

Scene* Director::runningScene() { return state().running.get(); }

bool Director::isReplacingScene() { return state().next != nullptr; }

Size Director::size() { return state().size; }

Vec2 Director::center() { return size().center(); }

Rect Director::window() { return Window::instance().inPoints(size()); }

Rect Director::reachOut(const Rect& box) {
    constexpr float Slack = 1;
    const Rect whole = window();
    const bool isWide = box.x <= Slack && box.right() >= size().width - Slack;
    const bool isHigh = box.y <= Slack && box.top() >= size().height - Slack;
    const float left = isWide ? std::min(box.x, whole.x) : box.x;
    const float right = isWide ? std::max(box.right(), whole.right()) : box.right();
    const float bottom = isHigh ? std::min(box.y, whole.y) : box.y;
    const float top = isHigh ? std::max(box.top(), whole.top()) : box.top();
    return {left, bottom, right - left, top - bottom};
}

Size Director::pixelSize() { return Window::instance().pixels(); }

Rect Director::safeArea() {
    const auto& [left, bottom, right, top] = state().insets;
    return {left, bottom, size().width - left - right, size().height - bottom - top};
}

void Director::setSafeInsets(float left, float bottom, float right, float top) {
    state().insets = {left, bottom, right, top};
}

void Director::resize(Size pixels) { Window::instance().setPixels(pixels); }

void Director::fitToWindow() {
    const float shape = std::max(pixelSize().width / pixelSize().height, NarrowestShape);
    state().size.width = std::round(state().size.height * shape);
}

Connection Director::onEnterBackground(std::function<void()> listener) {
    return state().enteredBackground.connect(std::move(listener));
}

Connection Director::onEnterForeground(std::function<void()> listener) {
    return state().enteredForeground.connect(std::move(listener));
}

void Director::setInBackground(bool inBackground) {
    if (std::exchange(state().inBackground, inBackground) == inBackground) return;
    if (inBackground) Input::releaseAll();
    (inBackground ? state().enteredBackground : state().enteredForeground).emit();
}

Image Director::screenshot() { return Renderer::read(size(), drawScene); }

bool Director::saveScreen(const std::string& path) { return screenshot().savePng(path); }

void Director::captureScreen(const std::string& fileName, std::function<void(bool, const std::string&)> done) {
    Scheduler::post(
        [path = Files::writableFolder() + fileName, done = std::move(done)] { done(saveScreen(path), path); });
}
