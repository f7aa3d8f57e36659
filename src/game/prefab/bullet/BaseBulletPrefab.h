// One shot: a node on the prefab root with an entity of its own, whose slot holds the model that draws it and owns its
// body. To fire, create one of the subclasses, call SetLauncher, place the bullet and add it to the prefab root.
#pragma once

#include "game/esc/BasePrefab.h"
#include "game/esc/components/Bullets.h"
#include "game/esc/components/Slot.h"

class BulletModel;

class BaseBulletPrefab : public BasePrefab {
public:
    // Copies the shooter and the kind of shot from the launcher, which must have its `data`, and builds the bullet.
    virtual void SetLauncher(component::Launcher& launcherC);
    // `rad` is the direction of the shot.
    virtual void SetStart(float x, float y, float rad);
    virtual void SetStartPoint(float x, float y) { _startPoint = Vec2{x, y}; }
    std::optional<Vec2> StartPoint() const { return _startPoint; }

    // The bullets of a group together hit a brawler once; 0 is no group.
    void SetGroup(int id) { _group = id; }
    int Group() const { return _group; }
    // 0 is no limit.
    void SetRange(float range) { _range = range; }
    float Range() const { return _range; }
    // Null before SetLauncher.
    component::Launcher* LauncherC() const { return _launcherC.get(); }
    // Null before SetLauncher, or if the bullet data names no model.
    BulletModel* Model() const { return _model.get(); }

    void SetExplodeData(const ExplodeData& explode) { _explode = std::make_shared<ExplodeData>(explode); }
    // Places the explosion, and fires the follow-up of a bullet that has run out.
    virtual void Explode(bool isOut = false, const std::optional<ContactData>& contactData = std::nullopt);

    // Both end the model; the bullet is removed in the next update.
    void PlayOut();
    void CleanByMap();

    void OnUpdate(float tick, float dt) override;

    // The model calls these when its show has begun, and when it has ended.
    virtual void PlayShowEndCallBack();
    void OnDestroyCallBack() { Destroy(); }

protected:
    // `types` are the element types that the bullet's slot accepts.
    BaseBulletPrefab(std::string_view key, const std::vector<G_ELEMENT_TYPES>& types);

    // The steps from which subclasses build their SetLauncher. The first two include the shooter's grow-up abilities.
    void AddComponents();
    void AddElements(G_ELEMENT_TYPES modelType);
    void AddElements(G_ELEMENT_TYPES modelType, const ElementArray& elements);
    void HoldLifeUntilShown();
    // Starts the show at once, or after the bullet's delay.
    void StartShow();
    void DelayFinish();

    // Sets both the point and the node.
    void MoveTo(Vec2 point);
    component::Point& PointC() const { return *GetComponent<component::Point>(); }

    // The bullet has used up its range or its time.
    void _OnOut();
    // Called once the explosion's `id` and `out` allow it.
    virtual void _AddExplode(const ExplodeData& explode, const std::optional<ContactData>& contactData);
    void PlaceExplosion(const ExplodeData& explode, Vec2 point, bool visible);

private:
    void onEnter() override;
    void _OnExit() override;

    void AimChaser(component::Chaser& chaserC);
    void _Fission(const ExplodeData& explode);
    // Fires that launcher from where the bullet is.
    void Fission(int launcherId);

    Ref<component::Launcher> _launcherC;
    std::shared_ptr<BulletModel> _model;
    std::shared_ptr<const ExplodeData> _explode; // shared with the launcher
    std::optional<Vec2> _startPoint;
    float _range = 0;
    int _group = 0;
};
