// Reloads the local player's gun and shows its clip. Times every reload, even the automatic one of an empty clip.
#pragma once

#include "engine/Node.h"

class JoystickCDTimer;
class UIBMLabel;
namespace component {
struct Clip;
}

class LoadBulletButton : public Node {
public:
    static std::shared_ptr<LoadBulletButton> Create();

    LoadBulletButton();

    // Stays hidden without a clip.
    void SetVisible(bool v);
    void updateNum(int now, int max);

private:
    void _OnClick();
    void _OnLoadBullet();
    void _OnLoadFinish();
    // Null for a gun without a clip.
    void _UpdateClip(const component::Clip* clipC);
    void _ShowNow(int now);
    void _ShowMax(int max);

    bool _canTouch = true;
    int _max = 0;
    std::shared_ptr<JoystickCDTimer> _timer;
    std::shared_ptr<UIBMLabel> _nowLabel;
    std::shared_ptr<UIBMLabel> _maxLabel;
};
