// The turning disc with its ten places. It spins while a draw waits for the server, and then slows down so that the
// prize comes to rest at the top. The prizes come from `LuckDrawDataManager`.
#pragma once

#include <array>
#include <map>

#include "app/layer/luckdraw/components/LuckDrawItem.h"

struct LUCK_DRAW_MULTI_ITEM;

class LuckDrawBoard : public Node {
public:
    static constexpr int Slots = 10;

    LuckDrawBoard();

    // Spins for at most ten seconds.
    void receiveRotate();
    // The prize is at the top after five seconds.
    void receiveLuckDrawAction(int endId);
    // Stops the disc where it is.
    void stopRoatate();
    // Highlights the prize.
    void celebrate(int endId);

private:
    void reloadBoard();
    void receiveMultiBoardItem(const LUCK_DRAW_MULTI_ITEM& event);
    void tick();

    std::shared_ptr<Node> _disc;
    std::array<std::shared_ptr<LuckDrawItem>, Slots> _items;
    std::map<int, int> _slots; // by the prize's id
    int _lastPeg = 0;
    float _sinceTick = 0;
};
