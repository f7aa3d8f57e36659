#include "game/esc/system/BaseBulletContactSystem.h"

#include "game/GameObject.h"
#include "game/esc/BaseElement.h"
#include "game/prefab/body/Body.h"
#include "game/prefab/bullet/BaseBulletPrefab.h"

namespace {

const component::SwallowBullet* SwallowerOf(const Body* wall) {
    if (!wall || wall->PrefabName() != BodyDefined::PrefabType::Shield || !wall->IsEnable()) return nullptr;
    return wall->Prefab() ? wall->Prefab()->GetComponent<component::SwallowBullet>() : nullptr;
}

} // namespace

void BaseBulletContactSystem::OnUpdate(float, float) {
    for (auto& contactC : EntityManager::GetComponentArray<component::BulletContact>()) {
        const std::vector<ContactRecord> records = std::move(contactC.array);
        EntityManager::RemoveComponent<component::BulletContact>(*contactC.Entity());
        for (const ContactRecord& record : records) Contact(record);
    }
}

void BaseBulletContactSystem::Contact(const ContactRecord& record) {
    BaseBulletPrefab* bullet = record.bullet.get();
    if (!bullet) return Print("Contact() (bullet == nil)");
    RunCallback(bullet->LauncherC()->contactCallFunc, record);

    if (HitWall(record, *bullet)) return;
    const GameObject* game = GameObject::Current();
    if (record.brawler && game && game->HasBrawler(record.brawler->id)) OnBrawler(record, *bullet);
}

bool BaseBulletContactSystem::HitWall(const ContactRecord& record, BaseBulletPrefab& bullet) {
    if (record.bodyCategory != BodyCategoryTypes::Wall && record.bodyCategory != BodyCategoryTypes::HeroWall)
        return false;
    // A yoyo turns back at a wall.
    const auto* revertC = bullet.GetComponent<component::RevertLine>();
    if (record.bodyCategory == BodyCategoryTypes::Wall && revertC && revertC->revertCallFunc) return false;
    if (const auto* swallowC = SwallowerOf(record.body.get())) bullet.SetExplodeData({.id = swallowC->explode});
    Impact(record, bullet, true);
    return true;
}

bool BaseBulletContactSystem::InBulletGroup(BaseBulletPrefab& bullet, int64_t brawlerId) {
    std::vector<VolleyGroup>& volleys = bullet.LauncherC()->group;
    if (volleys.empty()) return false;
    const auto volley = std::ranges::find(volleys, bullet.Group(), &VolleyGroup::id);
    if (volley == volleys.end() || std::ranges::count(volley->hitArray, brawlerId) > 0) return true;
    volley->hitArray.push_back(brawlerId);
    return false;
}

void BaseBulletContactSystem::Impact(const ContactRecord& record, BaseBulletPrefab& bullet, bool end) {
    bullet.Explode(false, record.contactData);
    if (end && record.model) record.model->Destroy();
}
