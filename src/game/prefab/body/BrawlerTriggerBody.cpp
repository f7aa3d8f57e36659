#include "game/prefab/body/BrawlerTriggerBody.h"

#include "engine/Log.h"
#include "game/esc/elements/BrawlerRecords.h"
#include "game/prefab/body/Body.h"
#include "game/utility/SceneRoots.h"

namespace {
constexpr Size BoxSize{50, 30};
}

int64_t BrawlerTriggerBody::Id() const { return Data<element::TriggerBody>().id; }

void BrawlerTriggerBody::AddElementCompoent(component::Element&) {
    _pointC = Owner().Get<component::Point>();
    const auto body = BaseDynamicBody::Create();
    body->AddRectBody(BodyCategoryTypes::HeroTrigger, BodyCollisionTypes::HeroTrigger, BoxSize);
    body->SetPositionOffset({0, BoxSize.height / 2});
    body->SetPrefab(Owner().Prefab());
    body->setPosition(_pointC->Get());
    G_Utility::AddBodyToRoot(body);
    _body = body;
}

void BrawlerTriggerBody::OnUpdate(float, float) {
    if (_body) _body->setPosition(_pointC->Get());
}

void BrawlerTriggerBody::_OnExit() {
    logInfo("BrawlerTriggerBody:_OnExit()");
    if (_body) _body->Destroy();
}
