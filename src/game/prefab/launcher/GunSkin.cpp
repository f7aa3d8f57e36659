#include "game/prefab/launcher/GunSkin.h"

#include "engine/Actions.h"
#include "engine/Log.h"
#include "game/GameConfig.h"

GunSkin::GunSkin(int gunId) : Skeleton(fmt::format("spine/weapon/{}", gunId)) {
    Wear(gunId);
    Restart("await", true);
    setScale(G_GAME_CONFIG::BRAWLER_SCALE);
    setCascadeOpacity(true);
}

void GunSkin::Wear(int skinId) { setSkin(fmt::format("skin_{}", skinId)); }

bool GunSkin::TurnTo(float rad) {
    const float degrees = 360 - toDegrees(rad);
    if (_turned == degrees) return false;
    _turned = degrees;
    SetFlippedY(std::abs(rad) > Pi / 2 && std::abs(rad) < 3 * Pi / 2);
    setRotation(degrees);
    return true;
}

void GunSkin::SetFlippedX(bool flipped) { setSkeletonScaleX(std::copysign(skeletonScale().x, flipped ? -1.f : 1.f)); }

void GunSkin::SetFlippedY(bool flipped) { setSkeletonScaleY(std::copysign(skeletonScale().y, flipped ? -1.f : 1.f)); }

void GunSkin::ShowInjury(int opacity) {
    using namespace Actions;
    runAction(sequence({fadeTo(0.1f, 127), delay(0.8f), fadeTo(0.1f, opacity)}));
}

void GunSkin::Restart(std::string_view animation, bool loop) {
    setToSetupPose();
    play(animation, loop);
}
