#include "game/prefab/bullet/BaseBulletPrefab.h"

#include "engine/Log.h"
#include "engine/Random.h"
#include "game/esc/G_ComponentFactory.h"
#include "game/esc/G_SlotUtility.h"
#include "game/esc/components/Timers.h"
#include "game/prefab/brawler/growup/BrawlerGrowUp.h"
#include "game/prefab/bullet/ExplodeLauncher.h"
#include "game/prefab/bullet/NextLauncher.h"
#include "game/prefab/bullet/model/BulletModel.h"
#include "game/utility/SceneRoots.h"

namespace {
bool roll(std::optional<int> percent) { return !percent || Random::between(1, 100) <= *percent; }
} // namespace

BaseBulletPrefab::BaseBulletPrefab(std::string_view key, const std::vector<G_ELEMENT_TYPES>& types) : BasePrefab(key) {
    AddComponent<component::Prefab>();
    AddComponent<component::Slot>(this, types);
    AddComponent<component::Point>();
}

void BaseBulletPrefab::SetLauncher(component::Launcher& launcherC) {
    _launcherC = &launcherC;
    auto& bulletC = AddComponent<component::Bullet>();
    bulletC.shootBrawler = launcherC.brawlerId;
    bulletC.launcher = launcherC.launcherId;
    bulletC.launcherC = &launcherC;
    bulletC.contactInfo = launcherC.contactInfo;
    bulletC.powerId = launcherC.powerId;
    bulletC.hitType = launcherC.hitType;
    bulletC.buffType = launcherC.buffType;
    bulletC.visible = launcherC.visible;
    bulletC.rise = launcherC.rise + Vec2{0, launcherC.offset.y};
    bulletC.data = launcherC.data;

    if (launcherC.growExplode) {
        _explode = launcherC.growExplode;
    } else if (launcherC.data->explode) {
        _explode = {launcherC.data, &*launcherC.data->explode};
    }
}

void BaseBulletPrefab::AddComponents() {
    // Only the first component of each type counts, so those of the grow-up abilities are added first.
    if (const auto growUp = _launcherC->growUp.lock()) {
        G_ComponentFactory::AddComponentArrayByData(growUp->BulletGrowUp(), Entity());
    }
    G_ComponentFactory::AddComponentArrayByData(_launcherC->data->componentArray, Entity());
}

void BaseBulletPrefab::AddElements(G_ELEMENT_TYPES modelType) {
    AddElements(modelType, _launcherC->skillBullet ? *_launcherC->skillBullet : _launcherC->data->elementArray);
}

void BaseBulletPrefab::AddElements(G_ELEMENT_TYPES modelType, const ElementArray& elements) {
    auto& slotC = *GetComponent<component::Slot>();
    G_SlotUtility::AddAllElementByData(elements, slotC);
    if (auto* model = G_SlotUtility::GetElement<BulletModel>(slotC, modelType)) {
        _model = std::static_pointer_cast<BulletModel>(model->shared_from_this());
    } else {
        logError("[{}] launcher {} has no bullet model", Key(), _launcherC->launcherId);
    }
}

void BaseBulletPrefab::HoldLifeUntilShown() {
    if (auto* lifeC = GetComponent<component::DurationDestory>()) lifeC->Disable();
}

void BaseBulletPrefab::StartShow() {
    if (auto* delayC = GetComponent<component::Delay>()) {
        delayC->callFunc = [this] { DelayFinish(); };
    } else {
        DelayFinish();
    }
}

void BaseBulletPrefab::DelayFinish() {
    if (_model) _model->PlayShow();
}

void BaseBulletPrefab::SetStart(float x, float y, float rad) {
    if (!_model) return;
    _model->SetPos(x, y);
    _model->SetRad(rad);
    G_SlotUtility::EachStart(*GetComponent<component::Slot>());
}

void BaseBulletPrefab::MoveTo(Vec2 point) {
    PointC().Set(point);
    setPosition(point);
}

void BaseBulletPrefab::PlayShowEndCallBack() {
    if (auto* lifeC = GetComponent<component::DurationDestory>()) {
        lifeC->callFunc = [this] { _OnOut(); };
        lifeC->Enable();
    }
    if (auto* chaserC = GetComponent<component::Chaser>()) AimChaser(*chaserC);
    if (auto* fissionC = GetComponent<component::TimFission>()) fissionC->callFunc = [this](int id) { Fission(id); };
}

void BaseBulletPrefab::AimChaser(component::Chaser& chaserC) {
    const ::Entity* target = EntityManager::GetBrawlerEntity(_launcherC->attackTargetId);
    if (!target) return chaserC.Disable();
    chaserC.targetPointC = target->Get<component::Point>();
    chaserC.callFuncEnd = [this] { _OnOut(); };
}

void BaseBulletPrefab::OnUpdate(float tick, float dt) {
    // Nothing else would ever end a bullet without a model.
    if (!_model || _model->HasEnded()) return Destroy();
    G_SlotUtility::EachUpdate(*GetComponent<component::Slot>(), tick, dt);
}

void BaseBulletPrefab::PlayOut() {
    if (_model) _model->PlayOut();
}

void BaseBulletPrefab::CleanByMap() {
    if (_model) _model->Destroy();
}

void BaseBulletPrefab::_OnOut() {
    PlayOut();
    Explode(true);
}

void BaseBulletPrefab::Explode(bool isOut, const std::optional<ContactData>& contactData) {
    if (!_explode) return;
    if (_explode->id && _explode->out.value_or(isOut) == isOut) _AddExplode(*_explode, contactData);
    if (isOut) _Fission(*_explode);
}

void BaseBulletPrefab::_AddExplode(const ExplodeData& explode, const std::optional<ContactData>&) {
    if (roll(explode.probability)) PlaceExplosion(explode, PointC().Get(), _launcherC->visible);
}

void BaseBulletPrefab::PlaceExplosion(const ExplodeData& explode, Vec2 point, bool visible) {
    G_Utility::AddPrefabToRoot(ExplodeLauncher::Create({.id = _launcherC->launcherId,
                                                        .explode = explode,
                                                        .world = point,
                                                        .shootBrawler = _launcherC->brawlerId,
                                                        .powerId = _launcherC->powerId,
                                                        .contactInfo = GetComponent<component::Bullet>()->contactInfo,
                                                        .visible = visible}));
}

void BaseBulletPrefab::_Fission(const ExplodeData& explode) {
    if (explode.next && roll(explode.nextProbability)) Fission(*explode.next);
}

void BaseBulletPrefab::Fission(int launcherId) {
    const auto& bulletC = *GetComponent<component::Bullet>();
    const auto next = NextLauncher::Create({.launcherId = launcherId,
                                            .shootBrawler = _launcherC->brawlerId,
                                            .powerId = _launcherC->powerId,
                                            .contactInfo = bulletC.contactInfo,
                                            .world = PointC().Get(),
                                            .rise = bulletC.rise});
    if (next) G_Utility::AddPrefabToRoot(next);
}

void BaseBulletPrefab::onEnter() {
    if (_launcherC && _launcherC->IsEnable()) RunCallback(_launcherC->createBulletCallFunc, *this);
}

void BaseBulletPrefab::_OnExit() {
    if (_launcherC && _launcherC->IsEnable()) RunCallback(_launcherC->removeBulletCallFunc, *this);
}
