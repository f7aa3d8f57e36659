#include "engine/Audio.h"

#include <SDL.h>
#include <SDL_mixer.h>

#include <algorithm>
#include <map>
#include <set>

#include "engine/Files.h"
#include "engine/Log.h"
#include "engine/Modules.h"
#include "engine/Scheduler.h"
#include "engine/SoundDecoder.h"

namespace {

using Sound = SoundDecoder::Sound;
using Done = std::function<void(bool)>;

constexpr int SampleRate = 44100;
constexpr int BufferFrames = 1024;
constexpr int ChannelCount = 48;
constexpr size_t HistoryLength = 256;
constexpr int NoChannel = -1;

struct Voice {
    SoundHandle handle;
    std::string file;
    bool loop = false;
    bool secondEngine = false;
    float volume = 1;
    int channel = NoChannel; // none while the file is being decoded, or without a device
    Sound sound;
};

struct Loading {
    std::vector<Done> callbacks;
    bool keep = true; // false if the file was unloaded while it was being decoded
};

struct State {
    ~State() {
        if (!decoder) return;
        decoder.reset();
        Mix_HaltChannel(-1);
        Mix_HaltMusic();
        voices.clear();
        sounds.clear();
        music.reset();
        Mix_CloseAudio();
        Mix_Quit();
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
    }

    bool hasDevice() const { return decoder != nullptr; }

    std::unique_ptr<SoundDecoder> decoder;
    std::map<std::string, Sound> sounds; // null for a file that can't be played
    std::map<std::string, Loading> loading;
    std::vector<Voice> voices; // oldest first
    std::unique_ptr<Mix_Music, decltype(&Mix_FreeMusic)> music{nullptr, Mix_FreeMusic};
    std::string musicFile;
    std::set<std::string> reported;
    std::deque<Audio::Played> history;
    uint64_t lastHandle = 0;
    bool paused = false;
};

// A module reset drops this, and with it the waiting callbacks of `preload`.
struct Run {
    std::shared_ptr<bool> token = std::make_shared<bool>();
};

State& state() { return Modules::lasting<State>(); }

void reportUnplayable(const std::string& file) {
    if (state().reported.insert(file).second) logError("[Audio] {} is missing or broken", file);
}

void remember(Audio::Played played) {
    auto& history = state().history;
    history.push_back(std::move(played));
    if (history.size() > HistoryLength) history.pop_front();
}

void stopVoices(const std::function<bool(const Voice&)>& which) {
    for (const Voice& voice : state().voices) {
        if (voice.channel != NoChannel && which(voice)) Mix_HaltChannel(voice.channel);
    }
    std::erase_if(state().voices, which);
}

void forgetEndedVoices() {
    std::erase_if(state().voices,
                  [](const Voice& voice) { return voice.channel != NoChannel && !Mix_Playing(voice.channel); });
}

// If every channel is taken, the oldest sound that isn't looped is stopped.
int claimChannel() {
    forgetEndedVoices();
    auto& voices = state().voices;
    for (int channel = 0; channel < ChannelCount; ++channel) {
        if (std::none_of(voices.begin(), voices.end(), [&](const Voice& v) { return v.channel == channel; }))
            return channel;
    }
    const auto oldest =
        std::find_if(voices.begin(), voices.end(), [](const Voice& v) { return v.channel != NoChannel && !v.loop; });
    if (oldest == voices.end()) return NoChannel;
    const int channel = oldest->channel;
    Mix_HaltChannel(channel);
    voices.erase(oldest);
    return channel;
}

// During a pause, sounds that aren't looped are dropped, or they would all start at once after it.
void sound(Voice voice, const Sound& decoded) {
    if (!decoded || (state().paused && !voice.loop)) return;
    voice.sound = decoded;
    voice.channel = claimChannel();
    if (voice.channel == NoChannel || Mix_PlayChannel(voice.channel, decoded.get(), voice.loop ? -1 : 0) < 0) return;
    Mix_Volume(voice.channel, static_cast<int>(voice.volume * MIX_MAX_VOLUME));
    if (state().paused) Mix_Pause(voice.channel);
    state().voices.push_back(std::move(voice));
}

void onDecoded(const std::string& file, Sound decoded) {
    if (!decoded) reportUnplayable(file);
    const Loading loading = std::move(state().loading.extract(file).mapped());
    if (loading.keep) state().sounds[file] = decoded;

    const auto waitsForIt = [&](const Voice& voice) { return voice.channel == NoChannel && voice.file == file; };
    std::vector<Voice> waiting;
    std::copy_if(state().voices.begin(), state().voices.end(), std::back_inserter(waiting), waitsForIt);
    std::erase_if(state().voices, waitsForIt);
    for (const Voice& voice : waiting) sound(voice, decoded);

    for (const Done& done : loading.callbacks) done(decoded != nullptr);
}

Loading& load(const std::string& file) {
    const auto [entry, isNew] = state().loading.try_emplace(file);
    if (isNew) state().decoder->decode(file);
    entry->second.keep = true;
    return entry->second;
}

SoundHandle play(std::string_view path, bool loop, bool secondEngine, float volume = 1) {
    const Voice voice{{++state().lastHandle}, Audio::fileOf(path), loop, secondEngine, volume};
    remember({voice.file, loop, voice.handle});
    if (!state().hasDevice()) {
        if (loop) state().voices.push_back(voice);
    } else if (const auto known = state().sounds.find(voice.file); known != state().sounds.end()) {
        sound(voice, known->second);
    } else {
        state().voices.push_back(voice);
        load(voice.file);
    }
    return voice.handle;
}

} // namespace

bool Audio::openDevice() {
    if (state().hasDevice()) return true;
    const bool initialised = SDL_InitSubSystem(SDL_INIT_AUDIO) == 0;
    if (!initialised || Mix_OpenAudio(SampleRate, MIX_DEFAULT_FORMAT, 2, BufferFrames) != 0) {
        logInfo("[Audio] playing without sound: {}", SDL_GetError());
        if (initialised) SDL_QuitSubSystem(SDL_INIT_AUDIO);
        return false;
    }
    Mix_Init(MIX_INIT_OGG);
    Mix_AllocateChannels(ChannelCount);
    state().decoder = std::make_unique<SoundDecoder>(onDecoded);
    return true;
}

std::string Audio::fileOf(std::string_view path) { return std::string(path.substr(0, path.find('.'))) + ".ogg"; }

SoundHandle Audio::playEffect(std::string_view path, bool loop, float volume) {
    return play(path, loop, false, volume);
}

SoundHandle Audio::latestEffect() { return {state().lastHandle}; }

void Audio::stopEffect(SoundHandle handle) {
    stopVoices([&](const Voice& voice) { return voice.handle == handle; });
}

void Audio::stopAllEffects() {
    stopVoices([](const Voice& voice) { return !voice.secondEngine; });
}

bool Audio::isPlaying(SoundHandle handle) {
    forgetEndedVoices();
    return std::any_of(state().voices.begin(), state().voices.end(),
                       [&](const Voice& v) { return v.handle == handle; });
}

void Audio::playMusic(std::string_view path, bool loop) {
    const std::string file = fileOf(path);
    stopMusic();
    state().musicFile = file;
    remember({file, loop});
    if (!state().hasDevice()) return;
    if (const auto found = Files::find(file))
        state().music.reset(Mix_LoadMUS_RW(SDL_RWFromFile(found->c_str(), "rb"), 1));
    if (!state().music || Mix_PlayMusic(state().music.get(), loop ? -1 : 0) != 0) return reportUnplayable(file);
    state().paused ? Mix_PauseMusic() : Mix_ResumeMusic();
}

void Audio::stopMusic() {
    state().music.reset();
    state().musicFile.clear();
}

std::string Audio::currentMusic() { return state().musicFile; }

void Audio::preload(std::string_view path, Done done) {
    const std::string file = fileOf(path);
    const Done guarded = [run = std::weak_ptr(Modules::get<Run>().token), done = std::move(done)](bool loaded) {
        if (done && !run.expired()) done(loaded);
    };
    const auto known = state().sounds.find(file);
    if (state().hasDevice() && known == state().sounds.end()) return load(file).callbacks.push_back(guarded);
    const bool loaded = state().hasDevice() ? known->second != nullptr : Files::exists(file);
    Scheduler::post([guarded, loaded] { guarded(loaded); });
}

void Audio::unload(std::string_view path) {
    const std::string file = fileOf(path);
    state().sounds.erase(file);
    if (const auto entry = state().loading.find(file); entry != state().loading.end()) entry->second.keep = false;
}

void Audio::pauseAll() {
    state().paused = true;
    if (!state().hasDevice()) return;
    Mix_Pause(-1);
    Mix_PauseMusic();
}

void Audio::resumeAll() {
    state().paused = false;
    if (!state().hasDevice()) return;
    Mix_Resume(-1);
    Mix_ResumeMusic();
}

bool Audio::isPaused() { return state().paused; }

void Audio::playOnSecondEngine(std::string_view path, bool loop) { play(path, loop, true); }

void Audio::stopSecondEngine() {
    stopVoices([](const Voice& voice) { return voice.secondEngine; });
}

std::vector<Audio::Played> Audio::history() { return {state().history.begin(), state().history.end()}; }

void Audio::clearHistory() { state().history.clear(); }
