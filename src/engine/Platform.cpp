#include "engine/Platform.h"

#include <SDL.h>

#include "engine/Log.h"
#include "engine/Modules.h"
#include "engine/Window.h"

namespace {
struct State {
#if defined(__ANDROID__)
    Platform::Kind kind = Platform::Kind::Android;
#elif defined(__IPHONEOS__)
    Platform::Kind kind = Platform::Kind::Ios;
#elif defined(__MACOSX__)
    Platform::Kind kind = Platform::Kind::Mac;
#elif defined(_WIN32)
    Platform::Kind kind = Platform::Kind::Windows;
#else
    Platform::Kind kind = Platform::Kind::Linux;
#endif
};
} // namespace

Platform::Kind Platform::kind() { return Modules::lasting<State>().kind; }

std::string_view Platform::name() {
    constexpr std::string_view Names[] = {"android", "ios", "mac", "windows", "linux"};
    return Names[static_cast<int>(kind())];
}

std::string Platform::language() {
    SDL_Locale* locales = SDL_GetPreferredLocales();
    const std::string language = locales && locales->language ? locales->language : "en";
    SDL_free(locales);
    return language;
}

void Platform::pretend(Kind kind) { Modules::lasting<State>().kind = kind; }

bool Platform::openUrl(const std::string& url) {
    const bool isWeb = url.starts_with("https://") || url.starts_with("http://");
    if (isWeb && !Window::instance().isOffscreen() && SDL_OpenURL(url.c_str()) == 0) return true;
    logError("[Platform] no browser has opened the page");
    return false;
}
