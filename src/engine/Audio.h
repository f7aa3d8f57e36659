// Sound effects and music. Whatever extension a path has, the file played is its ".ogg". Without a sound device, or
// with a missing file, everything works and nothing is heard.
#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

// Identifies one playing sound effect. Handles of ended sounds and empty handles are ignored.
struct SoundHandle {
    uint64_t id = 0;

    explicit operator bool() const { return id != 0; }
    bool operator==(const SoundHandle&) const = default;
};

namespace Audio {

// The game is silent until this has succeeded.
bool openDevice();

// "music/a.wav" gives "music/a.ogg".
std::string fileOf(std::string_view path);

// A file that was not loaded ahead is decoded in the background and starts a moment later. `volume` goes from 0 to 1.
SoundHandle playEffect(std::string_view path, bool loop = false, float volume = 1);
// The effect that was started last, even if it has ended.
SoundHandle latestEffect();
void stopEffect(SoundHandle handle);
void stopAllEffects();
// Without a sound device, only a looped effect counts as playing.
bool isPlaying(SoundHandle handle);

// Replaces the current music.
void playMusic(std::string_view path, bool loop = true);
void stopMusic();
// The file, or "" when there is no music.
std::string currentMusic();

// `done` runs in a later frame, unless the game has started over by then.
void preload(std::string_view path, std::function<void(bool loaded)> done = {});
// Sounds that are playing go on.
void unload(std::string_view path);

void pauseAll();
void resumeAll();
bool isPaused();

// The second engine: sounds that only `stopSecondEngine` stops.
void playOnSecondEngine(std::string_view path, bool loop);
void stopSecondEngine();

struct Played {
    std::string file;
    bool loop = false;
    SoundHandle handle; // empty for music
};

// The latest few hundred sounds asked for, oldest first.
std::vector<Played> history();
void clearHistory();

} // namespace Audio
