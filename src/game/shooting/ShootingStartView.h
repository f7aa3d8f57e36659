// The start button of the range, with the tries that are left and a way to more of them.
#pragma once

#include "engine/Node.h"

class UIButton;

class ShootingStartView : public Node {
public:
    // `onStart` is called while there are tries.
    static std::shared_ptr<ShootingStartView> Create(std::function<void()> onStart) {
        return std::make_shared<ShootingStartView>(std::move(onStart));
    }

    explicit ShootingStartView(std::function<void()> onStart);

private:
    void _AddTries();
    void _OnClickStart();
    void _OnClickBuy();

    std::function<void()> _onStart;
    std::shared_ptr<UIButton> _startButton;
};
