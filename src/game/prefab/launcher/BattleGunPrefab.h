// A gun of the battle mode. The local player's guns also get a clip, an attack interval and an auto attack from the gun
// manager, and report trigger and reload to the server; other players' guns fire when their brawler's Attack is set.
#pragma once

#include "game/prefab/launcher/BaseLauncherPrefab.h"

namespace component {
struct Clip;
}

class BattleGunPrefab : public BaseLauncherPrefab {
public:
    explicit BattleGunPrefab(const element::Gun& data) : BaseLauncherPrefab(data, "BattleGunPrefab") {}

    // `speed` is the seconds between two shots.
    void AddEveryTime(float speed);
    void AddAutoAttack();
    // The pump motion after a shot.
    void Pressure();
    // A disabled gun isn't in the hand: it is hidden, asleep and ignores states.
    void Disable();
    void Enable();
    // Turns the weapon and the brawler; the launcher keeps its angle.
    void SetRad(float rad) override;

    void RunFadeTo(float duration, int v) override;
    void StopFadeTo() override { StopAllActions(); }
    void RunInjured();
    void OnUpdateState(AllStateIndex state, bool enable) override;

protected:
    void AddElementCompoent(component::Element& elementC) override;
    void _OnAttack() override;
    void _UpdateRad() override;

private:
    void _OnReadyEvent();
    void _OnAutoAttack();
    void _OnShoot();
    void _StopAttack();
    void _SendStopMsg();
    void _SendStartMsg();
    void _Show();
    void _PlayEffect(std::string_view path);
    void SpinUp();
    void TakeAim();
    void Consume(component::Clip& clipC);
    void Reload();
    void FollowView(bool inView);
    bool IsOwn() const;

    double _lastShot = 0; // only for the guns of other players
    bool _stopAttack = true;
    bool _shooting = false;
    bool _enable = true;
};
