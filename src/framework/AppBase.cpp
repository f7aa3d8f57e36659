#include "framework/AppBase.h"

#include "engine/Audio.h"
#include "engine/Clock.h"
#include "engine/Director.h"
#include "engine/Input.h"
#include "engine/Modules.h"
#include "engine/Platform.h"

namespace {
constexpr double SecondPressWithin = 2;

struct State {
    std::unique_ptr<AppBase> app;
    std::string version = "1.0.0";
};

State& state() { return Modules::lasting<State>(); }
} // namespace

const std::string& appVersion() { return state().version; }

void setAppVersion(std::string version) { state().version = std::move(version); }

void AppBase::launch(std::unique_ptr<AppBase> app) {
    state().app = std::move(app);
    state().app->run();
}

AppBase* AppBase::current() { return state().app.get(); }

AppBase::AppBase() {
    _listeners += Director::onEnterBackground([this] {
        Audio::pauseAll();
        onEnterBackground();
    });
    _listeners += Director::onEnterForeground([this] {
        Audio::resumeAll();
        onEnterForeground();
    });
    _listeners += Input::onKey([this](const KeyEvent& event) {
        if (Platform::isAndroid() && event.key == Key::Back && !event.pressed) _OnBackKey();
    });
}

void AppBase::exit() {
    onExit();
    Director::end();
}

void AppBase::enterScene(std::shared_ptr<Scene> scene) { Director::replaceScene(std::move(scene)); }

void AppBase::_OnBackKey() {
    const double now = Clock::now();
    const std::optional<double> last = std::exchange(_lastBackKey, now);
    if (last && now - *last < SecondPressWithin) {
        exit();
    } else {
        onFirstBackKey();
    }
}
