// The data manager's lists of what the first generation's scenes load, and its record of what they hold, so that
// leaving the lobby or a classic match frees it.
#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

// A sheet (`plist` and `png`), a plain texture (`png`) or a sound (`filePath`).
struct SceneResource {
    std::string plist;
    std::string png;
    std::string filePath;
};

namespace DataManager {

// The font of every outline label.
constexpr std::string_view _fontName = "res/fonts/FZMingSTJW.TTF";

void initResources();
// "MainScene", "GameScene", "music_en" ...; empty for a name that has no list.
std::vector<SceneResource>& resources(const std::string& listName);

// Records that the lobby ("MainScene") or else the match holds the entry. Only sheets are loaded, in the background,
// and `loadCallback` runs only for them.
void retainResource(const SceneResource& resource, std::string_view sceneName, std::function<void()> loadCallback = {});
void loadResources(const std::string& sceneName, std::function<void(int percentage)> callback);
// Loads the list for the match.
void loadResources(const std::vector<SceneResource>& list, std::function<void(int percentage)> callback);

// The lobby's release also frees every sheet and texture that nothing shows.
void releaseMainSceneResources();
void releaseGameSceneResources();

} // namespace DataManager
