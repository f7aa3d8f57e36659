#include "game/prefab/map/trigger/BaseTrigger.h"

#include "game/ControllerMessages.h"
#include "game/prefab/body/Bodies.h"
#include "game/utility/SceneRoots.h"

BaseTrigger::BaseTrigger(const Entry& entry)
    : BasePrefab("BaseTrigger"), _body(TriggerBody::Create(entry.rect.size())) {
    _body->SetPrefab(this);
    _body->RegisterContactCallFunc([name = entry.name](BodyDefined::CollisionTypes type, Body&, const ContactData&) {
        if (type == BodyDefined::CollisionTypes::Begin) {
            controller::post(controller::TrggerIn{.name = name});
        } else {
            controller::post(controller::TrggerOut{.name = name});
        }
    });
}

void BaseTrigger::AddTo(Node& parent) {
    parent.addChild(shared_from_this());
    G_Utility::AddBodyToRoot(_body);
}

void BaseTrigger::_OnExit() { _body->Destroy(); }
