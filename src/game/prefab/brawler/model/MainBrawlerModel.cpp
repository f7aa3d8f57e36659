#include "game/prefab/brawler/model/MainBrawlerModel.h"

#include "game/prefab/brawler/BrawlerPrefab.h"
#include "game/prefab/brawler/model/BrawlerModelA.h"

element::Brawler MainBrawlerModel::RecordOf(int modelId) {
    return {.modelId = modelId, .modelType = ModelType, .bodySize = {50, 75}};
}

MainBrawlerModel::MainBrawlerModel(const element::Brawler& data) : BrawlerBaseModel("MainBrawlerModel", data) {
    _spine->setScale(1);
}

void MainBrawlerModel::OnUpdate(float /*tick*/, float /*dt*/) {
    if (_brawlerData->HasState(AllStateIndex::Dead)) return;
    SetFlippedX(!_brawlerData->IsRight());
    _UpdateState();
    _UpdateMove();
}

void MainBrawlerModel::OnUpdateState(AllStateIndex state, bool enable) {
    if (state == AllStateIndex::Dance && enable) _Play(state, BrawlerModelA::DanceAnimation(_brawlerData->Dance()));
}

void MainBrawlerModel::PlayDeadCallBack() { _Brawler().PlayDeadCallBack(); }

void MainBrawlerModel::_UpdateState() {
    using enum AllStateIndex;
    if (_moveC->speed > 0) {
        if (!_brawlerData->HasState(Move)) _Play(Move, "run");
    } else if (!_brawlerData->HasState(Dance) && !_brawlerData->HasState(Await)) {
        _Play(Await, "await");
    }
}

void MainBrawlerModel::_Play(AllStateIndex state, std::string_view animation) {
    _brawlerData->CleanAllState();
    _brawlerData->SetState(state, true);
    PlayAnimation(animation, true, BodyTrack, true);
}
