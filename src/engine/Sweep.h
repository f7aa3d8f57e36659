// Dropping ended listeners, timers and actions from their list. For the engine's own sources.
#pragma once

#include <vector>

// `list` holds owning pointers. Freeing an ended entry may free objects that use the list, so the entry is freed only
// when the list is whole again.
template <class Pointer, class Test>
void sweepEnded(std::vector<Pointer>& list, Test hasEnded) {
    std::vector<Pointer> ended;
    for (Pointer& entry : list) {
        if (hasEnded(*entry)) ended.push_back(std::move(entry));
    }
    if (!ended.empty()) std::erase(list, nullptr);
}
