// The base of the application object. It owns what concerns the application as a whole: going to the background and
// coming back, Android's back key, and leaving.
#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>

#include "engine/Signal.h"

class Scene;

// The installed application's version: numbers joined by dots.
const std::string& appVersion();
void setAppVersion(std::string version);

class AppBase {
public:
    // Makes `app` the current application object, in place of the former one and its listeners, and runs it.
    static void launch(std::unique_ptr<AppBase> app);
    // Null before the first launch.
    static AppBase* current();

    AppBase();
    virtual ~AppBase() = default;

    virtual void run() = 0;
    // Ends the main loop.
    void exit();

    template <class View, class... Arguments>
    static std::shared_ptr<View> createView(Arguments&&... arguments) {
        return std::make_shared<View>(std::forward<Arguments>(arguments)...);
    }

protected:
    static void enterScene(std::shared_ptr<Scene> scene);

    // Called after the audio has been paused or resumed.
    virtual void onEnterBackground() {}
    virtual void onEnterForeground() {}
    // The back key was pressed once; a second press leaves.
    virtual void onFirstBackKey() {}
    virtual void onExit() {}

private:
    void _OnBackKey();

    Connections _listeners;
    std::optional<double> _lastBackKey;
};
