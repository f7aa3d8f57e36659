#include "game/prefab/bullet/anim/BulletAnimFactory.h"

#include "app/messages_cn/MatchRecords.h"
#include "engine/Log.h"
#include "game/catalogue/GameDebugData.h"
#include "game/esc/G_LauncherModule.h"
#include "game/prefab/bullet/anim/BulletAnim.h"
#include "game/prefab/bullet/anim/BulletId.h"
#include "game/prefab/bullet/anim/BulletLook.h"

namespace {

void pushSources(const BulletLook* look, int id, ModelResources& lists) {
    if (!look) return;
    auto& list = look->type == BulletLook::Kind::Spine ? lists.spine : lists.plist;
    for (const std::string& name : look->from) {
        if (std::any_of(list.begin(), list.end(), [&](const auto& item) { return item.name == name; })) continue;
        list.push_back({.type = G_GameDefined::ResEntityTypes::Bullet, .name = name, .modelId = id});
    }
}

} // namespace

namespace BulletAnimFactory {

std::shared_ptr<BulletAnim> CreateShow(int id, std::function<void()> callFunc) {
    return BulletAnim::CreateShow(id, std::move(callFunc));
}

std::shared_ptr<BulletAnim> CreateExposion(int id, std::function<void()> callFunc) {
    return BulletAnim::CreateExposion(id, std::move(callFunc));
}

std::shared_ptr<BulletAnim> CreateTail(int id, std::function<void()> callFunc) {
    return BulletAnim::CreateTail(id, std::move(callFunc));
}

std::optional<int> GetLauncherId(int launcherId) {
    const LauncherData* launcher = G_LauncherModule::Get(launcherId);
    if (!launcher) return std::nullopt;
    const auto id = FirstBulletId(launcher->data->elementArray, LockingElements::Counted);
    if (!id) logInfo("[BulletAnimFactory] GetLauncherId({}) fail!", launcherId);
    return id;
}

void PushResByLauncherId(int launcherId, ModelResources& lists) {
    const auto id = GetLauncherId(launcherId);
    if (!id) return;
    pushSources(BulletLook::Exposion(*id), *id, lists);
    pushSources(BulletLook::Show(*id), *id, lists);
}

ModelResources CreateLoadTask(const std::vector<record::PvePlayerCombatInfo>& brawlers) {
    ModelResources lists;
    for (const auto& brawler : brawlers) {
        const int heroId = brawler.playerCombatInfo.heroId;
        if (heroId <= 0) {
            for (const auto& skill : brawler.skills) PushResByLauncherId(skill.skillType, lists);
        } else if (const element::Gun* gun = G_GameDebugData::GetBrawlerLauncherElement(heroId)) {
            PushResByLauncherId(gun->launcherId, lists);
        }
    }
    return lists;
}

} // namespace BulletAnimFactory
