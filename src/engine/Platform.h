// Which kind of device the game runs on.
#pragma once

#include <string>
#include <string_view>

namespace Platform {
enum class Kind { Android, Ios, Mac, Windows, Linux };

Kind kind();
// "android", "ios", "mac", "windows" or "linux".
std::string_view name();
inline bool isAndroid() { return kind() == Kind::Android; }
inline bool isIos() { return kind() == Kind::Ios; }
inline bool isDesktop() { return !isAndroid() && !isIos(); }
// The device's language, such as "en" or "zh".
std::string language();

// What the player's keyboard shows on the key with this capital letter on an American one: in France "Z" for 'W'.
std::string letterOn(char american);

// Lets a test simulate another platform, or a keyboard whose keys from A to Z, as on an American one, type these.
void pretend(Kind kind);
void pretendKeyboard(const std::u32string& letters);

// Opens a web address in the system's browser; false for any other kind of address, or if no browser answers.
bool openUrl(const std::string& url);

// Tells the player, in a message box and in the log, why a program can't run. Returns when the box has been closed.
void showFailure(const std::string& reason);
} // namespace Platform
