#include "tests/support/Fighters.h"

#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "app/utility/UserInfo.h"
#include "game/battle/GunManager.h"
#include "game/catalogue/GameDebugData.h"
#include "game/esc/G_LauncherModule.h"
#include "game/esc/components/Battle.h"
#include "game/esc/components/Launchers.h"
#include "game/prefab/body/Bodies.h"
#include "game/prefab/brawler/BrawlerFactory.h"
#include "game/prefab/launcher/BattleGunPrefab.h"
#include "game/utility/SceneRoots.h"

namespace Fighters {
namespace {

constexpr int Hp = 1000;

BrawlerSource sourceOf(int64_t id, Vec2 at) {
    namespace Prop = G_GameDefined::BasePropTypes;
    BrawlerSource source;
    source.userId = id;
    source.x = at.x;
    source.y = at.y;
    source.hp = Hp;
    source.attribute = {{Prop::HP, Hp}, {Prop::AS, AttacksPerSecond * 10000}, {Prop::MS, 250}};
    return source;
}

std::shared_ptr<BrawlerPrefab> place(std::shared_ptr<BrawlerPrefab> brawler) {
    G_Utility::AddPrefabToRoot(brawler);
    return brawler;
}

void addBattleBody(BattleBrawlerPrefab& player, uint32_t side) {
    const auto body = BrawlerBody::Create();
    body->AddBody(side, BodyDefined::GetBattleBodyInfo(side)->brawlerContact, {0, 40, 30, 80});
    body->SetPrefab(&player);
    body->setPosition(player.Point().Get());
    body->Enable();
    G_Utility::AddBodyToRoot(body);
}

} // namespace

std::shared_ptr<BrawlerPrefab> addHero(int64_t userId, Vec2 at, int gunId, int heroId) {
    BrawlerSource source = sourceOf(userId, at);
    source.heroId = heroId;
    source.gunId = gunId;
    return place(userId == UserInfo::getUserId() ? BrawlerFactory::CreateSelf(source)
                                                 : BrawlerFactory::CreateComrades(source));
}

std::shared_ptr<BrawlerPrefab> addMonster(int64_t id, Vec2 at, int modelId) {
    BrawlerSource source = sourceOf(id, at);
    source.modelId = modelId;
    for (const ElementData& data : G_GameDebugData::GetBrawler(modelId)->elementArray) {
        if (const auto* ability = data.As<element::Abilities>())
            source.skills.push_back({SkillIdBase + ability->id, ability->id});
        if (const auto* skill = data.As<element::Skills>())
            source.skills.push_back({SkillIdBase + skill->launcherId, skill->launcherId});
    }
    return place(BrawlerFactory::CreateEnemy(source));
}

void release(BrawlerPrefab& monster, int abilityId, int64_t targetId, int64_t time) {
    monster.ReleaseAbilities(
        {.userId = monster.Data().Id(), .tarUserId = targetId, .time = time, .id = SkillIdBase + abilityId});
}

std::shared_ptr<BattleBrawlerPrefab> addBattlePlayer(int64_t userId, Vec2 at, uint32_t side) {
    const bool isOwn = userId == UserInfo::getUserId();
    const auto player = BattleBrawlerPrefab::Create();
    player->Point().Set(at);
    player->GetComponent<component::Brawler>()->userId = userId;
    player->GetComponent<component::Brawler>()->heroId = 1;
    player->AddComponent<GunManager>();
    player->GetComponent<component::StateSender>()->Push(AllStateIndex::ViewShow);
    player->AddComponent<component::Body>(side);
    player->AddComponent<component::AutoAim>().isAuto = isOwn;
    if (isOwn) {
        player->AddComponent<component::SelfTag>();
        player->AddComponent<component::FollowTarget>();
    }
    G_Utility::AddPrefabToRoot(player);
    addBattleBody(*player, side);
    return player;
}

BattleGunPrefab& arm(BattleBrawlerPrefab& player, const element::Gun& gun) {
    auto& gunsC = *player.GetComponent<GunManager>();
    gunsC.Remove(gunsC.Primary());
    gunsC.Add(gun);
    gun.id == GunManager::Pan ? gunsC.ChangeSecondary() : gunsC.ChangePrimary();
    return *gunsC.GunPrefab();
}

component::Launcher& addLauncher(BaseBrawlerPrefab& brawler, uint32_t side) {
    constexpr int LauncherId = 10001;
    auto& launcherC = brawler.AddComponent<component::Launcher>();
    launcherC.world = &brawler.Point();
    launcherC.brawlerId = brawler.GetComponent<component::Brawler>()->userId;
    launcherC.contactInfo = BodyDefined::GetBodyInfo(side);
    launcherC.data = G_LauncherModule::Get(LauncherId)->data;
    launcherC.offset = {0, 40};
    return launcherC;
}

BattleGunPrefab& arm(BattleBrawlerPrefab& player, int gunId) {
    return arm(player, *G_GameDebugData::BattleGunOf(1, gunId));
}

} // namespace Fighters
