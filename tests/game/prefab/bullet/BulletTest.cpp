#include "tests/game/prefab/bullet/BulletTest.h"

#include "game/esc/system/ChaserSystem.h"
#include "game/esc/system/ContactSystem.h"
#include "game/esc/system/LauncherSystem.h"
#include "game/esc/system/MoveSystem.h"
#include "game/esc/system/PrefabSystem.h"
#include "game/esc/system/TimerSystems.h"
#include "game/prefab/body/Bodies.h"
#include "game/prefab/bullet/model/BulletModel.h"
#include "game/utility/SceneRoots.h"

namespace {

class Recorder : public BaseSystem {
public:
    explicit Recorder(std::vector<int64_t>& hits) : BaseSystem("Recorder"), _hits(hits) {}

    void OnUpdate(float, float) override {
        for (auto& contactC : EntityManager::GetComponentArray<component::BulletContact>()) {
            for (const ContactRecord& record : contactC.array) {
                _hits.push_back(record.brawler ? record.brawler->id : 0);
                record.bullet->Explode(false, record.contactData);
                if (!record.brawler || !contactC.Entity()->Get<component::Through>()) record.model->Destroy();
            }
            EntityManager::RemoveComponent<component::BulletContact>(*contactC.Entity());
        }
    }

private:
    std::vector<int64_t>& _hits;
};

} // namespace

BulletTest::BulletTest() : gun(EntityManager::Make<component::Launcher>()) {
    systems.Add<ContactSystem>();
    systems.Add<ChaserSystem>();
    systems.Add<MoveSystem>(20);
    systems.Add<PrefabSystem>();
    systems.Add<LauncherSystem>();
    systems.Add<DurationDestorySystem>();
    systems.Add<DelaySystem>();
    systems.Add<Recorder>(hits);
    game->flyBullet = [this](int id) { return pool.GetFlyBullet(id); };
    game->exposionBullet = [this](int id) { return pool.GetExposionBullet(id); };
    gun->brawlerId = OwnUserId;
    gun->contactInfo = BodyDefined::GetBodyInfo(BodyCategoryTypes::Hero);
    frames();
}

void BulletTest::load(BulletData data) { gun->data = std::make_shared<BulletData>(std::move(data)); }

ComponentData BulletTest::life(int updates) {
    return {.type = G_COMPONENT_TYPES::DURATION_DESTORY, .duration = updates};
}

ComponentData BulletTest::delay(float seconds) { return {.type = G_COMPONENT_TYPES::DELAY, .delay = seconds}; }

void BulletTest::launch(const std::shared_ptr<BaseBulletPrefab>& bullet, float rad) {
    bullet->SetLauncher(*gun);
    bullet->SetStart(Muzzle.x, Muzzle.y, rad);
    G_Utility::AddPrefabToRoot(bullet);
}

std::shared_ptr<BrawlerBody> BulletTest::target(int64_t id, Vec2 at, uint32_t side) {
    const auto prefab = spawn(at);
    prefab->AddComponent<component::Brawler>().userId = id;
    const auto body = BrawlerBody::Create();
    body->AddBody(side, BodyDefined::GetBodyInfo(side)->brawlerContact, {0, 0, 40, 40});
    body->SetPrefab(prefab.get());
    body->setPosition(at);
    G_Utility::AddBodyToRoot(body);
    return body;
}

std::vector<BaseBulletPrefab*> BulletTest::bullets() const {
    std::vector<BaseBulletPrefab*> found;
    for (Node* node : nodes()) {
        if (auto* bullet = dynamic_cast<BaseBulletPrefab*>(node)) found.push_back(bullet);
    }
    return found;
}
