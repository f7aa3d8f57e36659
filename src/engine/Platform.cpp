#include "engine/Platform.h"

#include <SDL.h>

#include "engine/Log.h"
#include "engine/Modules.h"
#include "engine/Window.h"
#include "engine/text/LineBreaker.h"
#include "engine/text/Utf8.h"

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
    std::u32string letters; // of a pretended keyboard
};

// What the key at this letter's American place types; 0 if there is no window.
SDL_Keycode typedOn(char american) {
    const int place = american - 'A';
    const std::u32string& letters = Modules::lasting<State>().letters;
    if (!letters.empty()) return static_cast<SDL_Keycode>(letters.at(place));
    return SDL_GetKeyFromScancode(static_cast<SDL_Scancode>(SDL_SCANCODE_A + place));
}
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

std::string Platform::letterOn(char american) {
    constexpr SDL_Keycode LatinEnd = 0x250;
    // Keyboards for other scripts show the Latin letters as well, in their American places.
    const bool isLatin = typedOn('A') < LatinEnd;
    const std::string letter = isLatin ? SDL_GetKeyName(typedOn(american)) : "";
    return letter.empty() ? std::string(1, american) : letter;
}

void Platform::showFailure(const std::string& reason) {
    logError("[Platform] the game can't go on: {}", reason);
    const char* driver = SDL_GetHint(SDL_HINT_VIDEODRIVER);
    if (driver && (driver == std::string_view("offscreen") || driver == std::string_view("dummy"))) return;
    // The system's box doesn't break lines.
    constexpr float LongestLine = 90;
    const std::u32string characters = Utf8::decode(reason);
    std::string text = "The game can't go on.\n";
    for (const TextLine& line : breakLines(characters, std::vector(characters.size(), 1.f), LongestLine))
        text += "\n" + Utf8::encode(std::u32string_view(characters).substr(line.begin, line.end - line.begin));
    SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_ERROR, "Corvan", text.c_str(), nullptr);
}

void Platform::pretend(Kind kind) { Modules::lasting<State>().kind = kind; }

void Platform::pretendKeyboard(const std::u32string& letters) { Modules::lasting<State>().letters = letters; }

bool Platform::openUrl(const std::string& url) {
    const bool isWeb = url.starts_with("https://") || url.starts_with("http://");
    if (isWeb && !Window::instance().isOffscreen() && SDL_OpenURL(url.c_str()) == 0) return true;
    logError("[Platform] no browser has opened the page");
    return false;
}
