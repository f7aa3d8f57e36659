#include "game/prefab/brawler/overhead/BrawlerHelpArea.h"

#include "app/utility/UserInfo.h"
#include "game/ClientConfig.h"
#include "game/dungeon/DungeonGame.h"
#include "game/dungeon/GameGuideModule.h"
#include "game/guide/GuideLayerViewData.h"
#include "game/prefab/body/Body.h"
#include "game/prefab/brawler/data/BrawlerData.h"
#include "game/ui/guide/GuideDialog.h"
#include "game/ui/main/MainViewModule.h"

namespace {

BrawlerData* dataOf(const Entity* entity) {
    const auto* brawlerC = entity ? entity->Get<component::Brawler>() : nullptr;
    return brawlerC ? brawlerC->data.get() : nullptr;
}

// Once for each player.
void tipRevivePotion() {
    constexpr std::string_view Flag = "isTipRevivePotion";
    constexpr float TipTime = 5;
    const auto* game = GameObject::Current<DungeonGame>();
    Node* root = game ? game->Guide().Root() : nullptr;
    Json guide = MainViewModule::get().getNewGuide().value_or(Json::object());
    if (!root || guide[Flag].asInt(0) != 1) return;

    const auto card = root->addChild(GuideDialog::Create("RevivePotionTip"));
    card->SetPos(90, 210); // above the two
    card->Destory(TipTime);
    GuideLayerViewData::sendUpdateNewGuide(guide.set(Flag, 0));
}

} // namespace

void BrawlerHelpArea::AddElementCompoent(component::Element& elementC) { elementC.stateUpdate = true; }

void BrawlerHelpArea::OnUpdateState(AllStateIndex state, bool enable) {
    if (state == AllStateIndex::Dying && enable) {
        if (_area) return;
        _AddArea("game");
        EntityManager::AddComponent<component::Dying>(Owner(), hero().Id());
    } else if (state == AllStateIndex::Dying) {
        _Clean();
    } else if (state == AllStateIndex::Dead && enable) {
        ElementC().stateUpdate = false;
        _Clean();
    }
    if (!_area || !_areaBody) return;
    if (state == AllStateIndex::InTreatment) _ShowTreatment(enable, G_ClientConfig::values().TherapyTime);
    if (state == AllStateIndex::FadeIn && enable) _areaBody->Enable();
    if (state == AllStateIndex::FadeOut && enable) {
        _areaBody->Disable(); // a disabled body doesn't notice when the rescuers leave
        _CleanHands();
        hero().CleanState(AllStateIndex::InTreatment);
    }
}

void BrawlerHelpArea::_OnContactArea(BodyDefined::CollisionTypes type, ::Entity& entity) {
    BrawlerData* rescuer = dataOf(&entity);
    if (!rescuer || rescuer->Id() <= 0 || rescuer->Id() == hero().Id()) return;
    int& count = _idMap[rescuer->Id()];
    count = std::max(count, 0) + (type == BodyDefined::CollisionTypes::Begin ? 1 : -1);
    if (hero().Id() != UserInfo::getUserId()) _CheckTreatmentState(rescuer->Id(), *rescuer);
}

void BrawlerHelpArea::_CheckTreatmentState(int64_t id, BrawlerData& brawlerData) {
    const bool showsHand = brawlerData.HasState(AllStateIndex::ShowHand);
    if (_idMap[id] <= 0) {
        if (showsHand) brawlerData.CleanState(AllStateIndex::ShowHand);
        return;
    }
    if (!brawlerData.HasState(AllStateIndex::Dying) && !brawlerData.HasState(AllStateIndex::Dead)) {
        brawlerData.PushTempState(AllStateIndex::ShowHand);
    }
    if (brawlerData.GetMedicine() > 0) tipRevivePotion();
}

void BrawlerHelpArea::_CleanHands() {
    for (const auto& [id, count] : std::exchange(_idMap, {})) {
        BrawlerData* rescuer = dataOf(EntityManager::GetBrawlerEntity(id));
        if (count > 0 && rescuer) rescuer->CleanState(AllStateIndex::ShowHand);
    }
}

void BrawlerHelpArea::_Clean() {
    _RemoveArea();
    _CleanHands();
    EntityManager::RemoveComponent<component::Dying>(Owner());
}

BrawlerData& BrawlerHelpArea::hero() const { return *dataOf(&Owner()); }
