#include "game/prefab/launcher/WitchGun.h"

#include "engine/Actions.h"
#include "engine/Log.h"
#include "game/GameObject.h"
#include "game/prefab/bullet/anim/BulletAnim.h"
#include "game/prefab/launcher/GunSkin.h"
#include "game/utility/SceneRoots.h"

namespace {

constexpr int FanZ = 1000;
constexpr float FanLingers = 0.2f;
// The fan is narrower than the sector by FanInset degrees, and turned clockwise by FanTurn degrees.
constexpr float FanInset = 10;
constexpr float FanTurn = 5;

void FillFan(Node& holder, const element::SectorBullet& sector, float aim, GameObject& game) {
    const float spread = sector.angle - FanInset;
    const float border = sector.number > 1 ? sector.borderAngle : spread / 2;
    const float step = sector.number > 1 ? (spread - 2 * border) / (sector.number - 1) : 0;
    const float first = toDegrees(aim) - spread / 2 + border - FanTurn;
    for (int i = 0; i < sector.number; ++i) {
        const std::shared_ptr<BulletAnim> anim = game.GetFlyBullet(sector.animId);
        if (!anim) return;
        const float degrees = first + i * step;
        holder.addChild(anim, Vec2::fromAngle(toRadians(degrees)) * sector.start);
        anim->setRotation(360 - degrees);
        anim->Play();
    }
}

} // namespace

void WitchGun::_OnAttack() {
    if (HandTarget()) AimAtTarget();
    BaseLauncherPrefab::_OnAttack();
    _AddBulletModels();
}

void WitchGun::_AddBulletModels() {
    const component::Launcher& launcherC = *LauncherComponent();
    const auto* base = FindElement<element::SectorBullet>(launcherC.data->elementArray);
    const auto* sector = launcherC.skillBullet ? FindElement<element::SectorBullet>(*launcherC.skillBullet) : base;
    if (!base || !sector || base->speed <= 0 || sector->speed <= 0) {
        logError("[WitchGun] gun {} fires no growing sector", Id());
        return;
    }
    GameObject* game = GameObject::Current();
    if (!game) return;

    using namespace Actions;
    const auto holder = Node::create();
    holder->setPosition(launcherC.world->Get() + Skin().position());
    G_Utility::AddPrefabToRoot(holder, FanZ);
    const float glide = sector->radius - base->radius;
    holder->runAction(moveBy(std::abs(glide) / base->speed, Vec2::fromAngle(launcherC.rad) * glide));
    holder->runAction(
        sequence({delay(sector->radius * (1 - sector->scale) / sector->speed + FanLingers), removeSelf()}));
    FillFan(*holder, *sector, launcherC.rad, *game);
}
