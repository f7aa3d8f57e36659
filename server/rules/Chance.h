// The server's random numbers. They are separate from the client's, which messages from the server reseed.
#pragma once

#include <cstdint>
#include <random>
#include <vector>

namespace server {

class Chance {
public:
    explicit Chance(uint32_t seed) : _generator(seed) {}

    uint32_t next() { return _generator(); }
    // Both bounds are possible.
    int between(int low, int high) { return low + static_cast<int>(next() % (high - low + 1)); }
    float real(float low, float high) { return low + (high - low) * static_cast<float>(next() >> 8) / (1 << 24); }
    bool happens(float rate) { return real(0, 1) < rate; }

    template <class T>
    const T& pick(const std::vector<T>& choices) {
        return choices.at(next() % choices.size());
    }
    template <class T>
    void shuffle(std::vector<T>& list) {
        for (size_t left = list.size(); left > 1; --left) std::swap(list[left - 1], list[next() % left]);
    }

private:
    std::mt19937 _generator;
};

} // namespace server
