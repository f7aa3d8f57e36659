#include "engine/SoundDecoder.h"

#include <SDL_mixer.h>

#include "engine/Files.h"
#include "engine/Scheduler.h"

SoundDecoder::SoundDecoder(Receiver receiver)
    : _receiver(std::move(receiver)), _self(this, [](SoundDecoder*) {}), _thread([this] { run(); }) {}

SoundDecoder::~SoundDecoder() {
    {
        const std::lock_guard lock(_mutex);
        _stopping = true;
    }
    _wake.notify_one();
    _thread.join();
}

void SoundDecoder::decode(std::string file) {
    const std::lock_guard lock(_mutex);
    _queued.push_back(std::move(file));
    _wake.notify_one();
}

void SoundDecoder::run() {
    std::unique_lock lock(_mutex);
    while (true) {
        _wake.wait(lock, [this] { return _stopping || !_queued.empty(); });
        // SDL keeps its last error for each thread, and frees that by itself only for threads of its own.
        if (_stopping) return SDL_TLSCleanup();
        std::string file = std::move(_queued.front());
        _queued.pop_front();

        lock.unlock();
        const auto path = Files::find(file);
        Mix_Chunk* chunk = path ? Mix_LoadWAV(path->c_str()) : nullptr;
        lock.lock();

        _decoded.emplace_back(std::move(file), chunk ? Sound(chunk, Mix_FreeChunk) : nullptr);
        Scheduler::post([weak = std::weak_ptr(_self)] {
            if (const auto self = weak.lock()) self->handOver();
        });
    }
}

void SoundDecoder::handOver() {
    std::unique_lock lock(_mutex);
    const auto [file, sound] = std::move(_decoded.front());
    _decoded.pop_front();
    lock.unlock();
    _receiver(file, sound);
}
