#include "app/game/prefab/bullet/types/BulletLogic.h"

#include "app/game/Entity.h"
#include "app/manager/GameManager.h"
#include "app/manager/NetworkManager.h"
#include "app/model/player/Player.h"
#include "app/model/player/PlayerAttack.h"
#include "app/model/player/PlayerEffects.h"
#include "app/utility/UserInfo.h"

namespace classic::BulletLogic {

const ActiveComponents::Brawler* BrawlerOf(const Entity& entity) {
    const auto* contact = entity.GetComponent<ActiveComponents::Contact>();
    if (!contact) return nullptr;
    const bool isBrawler =
        contact->category == GameDefined::Categorys::Enemy || contact->category == GameDefined::Categorys::Hero;
    return isBrawler ? entity.GetComponent<ActiveComponents::Brawler>() : nullptr;
}

bool IsSpared(const Player& player, int64_t ownId) {
    if (!player.IsAlive()) return true;
    if (GameManager::IsDungeon()) return (player.UserId() > 0) == (ownId > 0) || player.Effects().IsGod();
    return player.UserId() == ownId || !player.IsDown();
}

bool CanAttack(int64_t brawlerId, int64_t ownId) {
    if (brawlerId == ownId) return false;
    const int64_t me = UserInfo::getUserId();
    if (ownId > 0) return ownId == me || brawlerId == 0;
    return ownId == 0 || brawlerId <= 0 || brawlerId == me;
}

void SendHitArray(const std::vector<std::shared_ptr<Entity>>& hitArray, const Entity& bullet) {
    const auto* shot = bullet.GetComponent<ActiveComponents::Bullet>();
    for (const auto& entity : hitArray) {
        const auto* brawler = BrawlerOf(*entity);
        if (!brawler || !CanAttack(brawler->id, shot->ownId)) continue;
        const Player* player = GameManager::getPlayer(brawler->id);
        if (player && IsSpared(*player, shot->ownId)) continue;
        const bool isSelfHarm = bullet.ExistComponent(ComponentType::SELF_HARM);
        NetworkManager::addHitMessage(brawler->id, isSelfHarm ? brawler->id : shot->ownId, shot->weaponId);
    }
}

void HitBrawler(Entity& bullet) {
    if (bullet.ExistComponent(ComponentType::REBOUND)) {
        return bullet.RemoveCompont<ActiveComponents::Rebound>();
    }
    const auto& hitArray = bullet.GetComponent<ActiveComponents::Bullet>()->hitArray;
    const auto first = hitArray.empty() ? nullptr : hitArray.front().lock();
    const auto* brawler = first ? BrawlerOf(*first) : nullptr;
    if (!brawler) return;
    if (const Player* player = GameManager::getPlayer(brawler->id)) player->Attack().BulletHit(bullet);
}

} // namespace classic::BulletLogic
