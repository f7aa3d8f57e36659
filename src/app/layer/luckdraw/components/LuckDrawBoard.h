// The turning disc with its ten places. It spins while a draw waits for the server, and then slows down so that the
// prize comes to rest at the top. It shows whatever prizes the wheels' data has on the board.
#pragma once

#include <array>
#include <map>

#include "app/layer/luckdraw/components/LuckDrawItem.h"

struct LUCK_DRAW_MULTI_ITEM;

class LuckDrawBoard : public Node {
public:
    static constexpr int Slots = 10;

    LuckDrawBoard();

    // For at most ten seconds.
    void receiveRotate();
    // The prize is at the top after five seconds.
    void receiveLuckDrawAction(int endId);
    // Where it stands.
    void stopRoatate();
    // Shows which prize it is.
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
