// The play field of a duel: it runs the attempts frame by frame, judges the shots, offers a life after a failed
// attempt, and settles the duel. `ShootingView` pushes it on the stack of pages and uses it again for the next duel.
#pragma once

#include "game/ui/main/StackView.h"

class ShootingBrawler;
class ShootingBullet;
class ShootingDebugLayer;
class ShootingGun;
class ShootingLvInfoList;
class ShootingTestModule;
class Sprite;
class UIButton;
class UILanguageLabel;

class ShootingTest : public StackView {
public:
    // The duel's levels must have come.
    static std::shared_ptr<ShootingTest> Create() { return std::make_shared<ShootingTest>(); }

    ShootingTest();

    // Begins with the next duel's levels.
    void ReLoad();

    // Whether a shot fired now would hit.
    bool WouldHit() const;
    bool CanShoot() const;
    // One step of the duel, with the seconds that have really gone by.
    void _NextFrame(float dt);

    // Adds the tuning panel, which can pause the duel, and shows what happens to its shots.
    void AddDebugLayer();
    ShootingTestModule& Module() const { return _module; }
    ShootingBrawler& Brawler() const { return *_brawler; }
    ShootingBullet& Bullet() const { return *_bullet; }
    ShootingGun& Gun() const { return *_gun; }

protected:
    void onExit() override;
    void update(float dt) override;

private:
    void _AddField();
    void _AddCountdown(Node& stage);
    void _AddShootingButton();

    void Start();
    void _ResetField();
    void _PlayStart(std::function<void()> onEnd);
    void _PlayResult(bool won, std::function<void()> onEnd);
    void LevelUp(int level);

    void _UpdateGuideShooting();
    void _UpdateCD();
    void _Jolt();
    void _OnClickShooting();
    bool _FindMiss();

    void _OnPopupBuyTimesDialog();
    void _OfferLife();
    void _OnReceiveBuyLeftTimes(bool bought);
    void _OnReceiveResult();
    void _OnReceiveClose();

    ShootingTestModule& _module;
    std::shared_ptr<Node> _field; // its origin is the field's lower-left corner
    std::shared_ptr<ShootingBrawler> _brawler;
    std::shared_ptr<ShootingBullet> _bullet;
    std::shared_ptr<ShootingGun> _gun;
    std::shared_ptr<ShootingLvInfoList> _list;
    std::shared_ptr<UILanguageLabel> _times;
    std::shared_ptr<UIButton> _shoopingButton;
    std::shared_ptr<Sprite> _startSprite;
    int _cd = 0;
    bool _isPause = true;
    // A shot that waits until it would miss.
    bool _isDelay = false;
    bool _isGuide = false;
    Weak<ShootingDebugLayer> _debug;
};
