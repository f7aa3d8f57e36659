// The fragments that competitive matches can still yield, and the time until this pool grows. It shows the data
// manager's record, and increases it when the time has come. A tap explains the pool. Positioned by its center.
#pragma once

#include "engine/Node.h"

class UILanguageLabel;
class UINumbericalLabel;

class FragmentPool : public Node {
public:
    FragmentPool();

    // 1 competitive; 2 challenge, which knows no limit.
    void ShowGameModel(int type);
    // With `ignore` false, it opens only once per start of the game.
    void showFragmentIntro(bool ignore);

protected:
    void onEnter() override;
    void onExit() override;

private:
    void _AddCount();
    void _ShowNumber();
    void _StartCountdown(int64_t seconds);
    void update();

    std::shared_ptr<Node> _numberNode;
    std::shared_ptr<UINumbericalLabel> _number;
    std::shared_ptr<UILanguageLabel> _time;
    std::shared_ptr<UILanguageLabel> _pieceLabel;
    int64_t _poolTime = 0; // the second of the next refill; 0 when none comes
};
