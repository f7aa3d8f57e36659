// One of the lobby's two boxes, which fill with what battles give: the silver one with fragments, the gold one with
// cups. The buttons watch this model, which completes an opening even if its screen has been closed.
//
//     MMainFragmentBox& box = MainViewModule::get().GoldBox();
//     keep(box.now.bind([this] { OnChange(); }));
#pragma once

#include "engine/Signal.h"

struct GC_GET_BOX_INFO_MESSAGE;

class MMainFragmentBox {
public:
    // As the server numbers them.
    enum Types { Fragment = 1, Cups = 2 };
    // A reward that comes after `openings` more openings at the latest; `itemType` 0: none.
    struct Promise {
        int openings = 0;
        int itemType = 0;
        bool operator==(const Promise&) const = default;
    };

    explicit MMainFragmentBox(Types box);

    Types Box() const { return _box; }
    // 1 is the gold box.
    int Type() const { return _box == Cups ? 1 : 2; }

    // Boxes that can be opened now, and the gems that the next one costs: 0 while free openings remain.
    int Times() const { return _capacity > 0 ? _fragments / _capacity : 0; }
    int Price() const { return _openTimes < _freeTimes ? 0 : _cost; }
    // Fragments that a box takes, and those collected for the next one.
    int Capacity() const { return _capacity; }
    int ShowNumber() const { return _capacity > 0 ? _fragments % _capacity : 0; }
    float ShowPercentage() const { return _capacity > 0 ? 100.f * ShowNumber() / _capacity : 0; }
    const Promise& Info() const { return _promise; }
    // How often the server has sent the state of the box.
    int UpdateTimes() const { return _updateTimes; }
    // The latest change of the fragments.
    int Add() const { return _add; }

    // Asks the server to open a box. The reward shows by itself; after a refusal, the player is told and the gems are
    // corrected. False while another opening is under way.
    bool Open();
    // Sets only the fragments, for a caller that knows them from another message.
    void SetFragments(int fragments, int capacity);

    // `now`: the fragments have changed. `update`: the rest. `updateGetInfo`: the promise.
    Signal<> now, update, updateGetInfo;

private:
    struct Fields;

    void _OnInfo(const GC_GET_BOX_INFO_MESSAGE& info);

    Types _box;
    int _fragments = 0;
    int _capacity = 0;
    int _openTimes = 0;
    int _freeTimes = 0;
    int _cost = 0;
    Promise _promise;
    int _updateTimes = 0;
    int _add = 0;
    Connections _replies;
};

// Asks for the state of both boxes, unless an answer is awaited.
void PullBoxInfo();
