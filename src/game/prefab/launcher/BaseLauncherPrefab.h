// What every gun shares: the weapon in the hand, the launcher filled from the launcher data, and the answers to the
// brawler's states. The launcher and its pattern components are on the gun's own entity, where grow-ups change them.
#pragma once

#include <map>

#include "game/esc/BaseElement.h"
#include "game/esc/components/Launchers.h"
#include "game/esc/elements/BrawlerRecords.h"

class BrawlerData;
class GunSkin;

class BaseLauncherPrefab : public BaseElement {
public:
    int Id() const { return _id; }
    // Null until the gun is in a slot.
    component::Launcher* LauncherComponent() const { return _launcherC.get(); }
    GunSkin& Skin() const { return *_skin; }

    void SetFlippedX(bool v);
    void SetFlippedY(bool v);
    void SetOpacity(int v) override;
    void SetScale(float v);
    void RunAction(const Action& act);
    void StopAllActions() override;

    // Attaches `effect` to the weapon. Returns the id for RemoveEffect.
    int AddEffect(std::shared_ptr<Node> effect);
    void RemoveEffect(int id);

    void OnUpdateState(AllStateIndex state, bool enable) override;
    void OnUpdate(float, float) override { _UpdateRad(); }

protected:
    BaseLauncherPrefab(const element::Gun& data, std::string_view name);

    void AddElementCompoent(component::Element& elementC) override;
    virtual void _OnAttack();
    virtual void _UpdateRad() {}

    // Creates the launcher and its pattern components. The caller still has to fill in who fires.
    component::Launcher& AddLauncher(std::string_view muzzleBone);
    bool OwnerHas(AllStateIndex state) const;
    bool IsOwnerDown() const;
    // Shows or hides the weapon and its bullets with the brawler's ViewShow.
    void SetInView(bool inView);
    void SetAwake(bool awake);
    float MoveRad() const;

    // The rest is for dungeon guns, whose brawler has a data record.
    BrawlerData& Brawler() const;
    // The map point that the player aims at by hand.
    std::optional<Vec2> HandTarget() const;
    // Aims at that point, else at the nearest enemy, else in the direction of the walk. Does nothing during a shot.
    void AimAtTarget();
    void Face(float rad);

private:
    void OnStateSet(AllStateIndex state);

    int _id;
    std::shared_ptr<GunSkin> _skin;
    Ref<component::Launcher> _launcherC;
    std::map<int, Weak<Node>> _effectArray;
    int _effectId = 0;
};
