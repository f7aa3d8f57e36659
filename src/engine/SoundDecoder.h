// Decodes sound files on a thread of its own, for engine/Audio.h. It needs the open sound device.
#pragma once

#include <condition_variable>
#include <deque>
#include <functional>
#include <memory>
#include <mutex>
#include <string>
#include <thread>

struct Mix_Chunk;

class SoundDecoder {
public:
    using Sound = std::shared_ptr<Mix_Chunk>;
    // Runs on the game thread, while the decoder exists. The sound is null when the file is missing or broken.
    using Receiver = std::function<void(const std::string& file, Sound sound)>;

    explicit SoundDecoder(Receiver receiver);
    ~SoundDecoder();

    void decode(std::string file);

private:
    void run();
    void handOver();

    Receiver _receiver;
    std::shared_ptr<SoundDecoder> _self; // owns nothing; posted jobs watch it
    std::mutex _mutex;
    std::condition_variable _wake;
    std::deque<std::string> _queued;
    std::deque<std::pair<std::string, Sound>> _decoded;
    bool _stopping = false;
    std::thread _thread;
};
