#include "app/manager/GameManager.h"
#include "app/manager/match/BulletManager.h"
#include "app/model/bullet/BaseBullet.h"
#include "app/model/player/Player.h"
#include "app/model/player/PlayerAttack.h"
#include "app/model/player/PlayerEffects.h"
#include "app/model/player/PlayerMovement.h"
#include "app/utility/UserInfo.h"

namespace classic {
namespace {

constexpr Vec2 BurstHeight{0, 50};
constexpr Vec2 BlastAim{0, 20};
// This hero sends such bullets back while the buff is active.
constexpr int MirrorHero = 100004;
constexpr int MirrorBuff = 7290;

} // namespace

bool LineBullet::mayHit(const Player& player) const {
    if (!player.IsAlive() || player.UserId() == _noCareUserId) return false;
    if (!GameManager::IsDungeon()) return true;
    const bool isHuman = player.UserId() > 0;
    if (isHuman == (_record.userId > 0) || player.Effects().IsGod()) return false;
    return !isHuman || player.IsSelf();
}

// The shooter's client reports a hit. If the shooter is a computer player, the victim's client does.
bool LineBullet::isReportedHere(const Player& player) const {
    if (_record.userId >= 0) return _record.userId == UserInfo::getUserId();
    return player.IsSelf() || player.UserId() < 0;
}

bool LineBullet::judgeHitPlayer(const Rect& box) {
    const bool isPartnersShot =
        GameManager::IsDungeon() && _record.userId > 0 && _record.userId != UserInfo::getUserId();
    for (const auto& [userId, player] : GameManager::getPlayers()) {
        if (!player || !mayHit(*player) || !player->Attack().getCollisionRect().intersects(box)) continue;
        if (isPartnersShot) return true;
        const Vec2 place = player->Movement().CurrPos();
        if (place.distanceTo(_record.originPos) >= _newRange) continue;
        if (player->RoleId() == MirrorHero && player->Effects().hasBuff(MirrorBuff)) {
            setReverse(userId);
            return false;
        }
        const bool isAirborneBot = _record.userId < 0 && userId < 0 && !player->IsDown();
        if (isReportedHere(*player) && !isAirborneBot) _hitPlayers.insert(userId);
        if (id == Bursting) _currPos = place + BurstHeight * player->scale();
        return true;
    }
    return false;
}

void LineBullet::judgeHitOtherPlayers() {
    if (_record.explosion <= 0) return;
    for (const auto& [userId, player] : GameManager::getPlayers()) {
        if (!player || !player->IsAlive() || !isReportedHere(*player)) continue;
        const Vec2 aim = player->Movement().CurrPos() + BlastAim;
        if (aim.distanceTo(_currPos) < _record.explosion) _hitPlayers.insert(userId);
    }
}

bool MissileBullet::judgeHitPlayer(const Rect& box) {
    if (_isDestroied) return false;
    return std::ranges::any_of(GameManager::getPlayers(), [&](const auto& entry) {
        const auto& [userId, player] = entry;
        return player && player->IsAlive() && userId != _record.userId &&
               player->Attack().getCollisionRect().intersects(box);
    });
}

void ShrapnelBullet::destroy() {
    constexpr int Fragments = 9;
    constexpr float Spread = 40, Range = 180, CentreDistance = 25, StartDistance = 10;
    Node* map = parent();
    const Vec2 centre = _currPos + Vec2::fromAngle(Pi - _record.radian) * CentreDistance;
    LineBullet::destroy();
    setVisible(false);
    if (!map) return;
    for (int i = 0; i < Fragments; ++i) {
        BulletRecord fragment = _record;
        fragment.radian = toRadians(Spread * static_cast<float>(i));
        fragment.originPos = centre + Vec2::fromAngle(fragment.radian) * StartDistance;
        fragment.weaponPos = centre;
        fragment.range = Range;
        const auto bullet = BulletManager::getBullet(fragment);
        if (!bullet->parent()) map->addChild(bullet);
    }
}

} // namespace classic
