#include "game/prefab/map/battle/GasPrefab.h"

#include "engine/Log.h"
#include "game/esc/components/Battle.h"
#include "game/esc/components/Movement.h"
#include "game/prefab/map/battle/GasPicture.h"

std::shared_ptr<GasPrefab> GasPrefab::Create() { return std::make_shared<GasPrefab>(); }

GasPrefab::GasPrefab() : BasePrefab("GasPrefab") { setVisible(false); }

void GasPrefab::Load(const std::function<void()>& finishCallBack) {
    constexpr float Rim = 12;
    _picture = addChild(std::make_shared<GasPicture>(Rim));
    logInfo("[GasPrefab] 加载完成!");
    finishCallBack();
}

void GasPrefab::Start() {
    if (isVisible()) return;
    setVisible(true);
    AddComponent<component::Prefab>();
    AddComponent<component::GasCircle>().Disable();
    AddComponent<component::Move>().Disable();
    AddComponent<component::MoveToLine>();
    AddComponent<component::Point>();
}

void GasPrefab::OnUpdate(float, float) {
    _picture->SetRadius(GetComponent<component::GasCircle>()->radius);
    setPosition(GetComponent<component::Point>()->Get());
}
