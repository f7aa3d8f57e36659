#include "game/prefab/map/dynamic/HubTrigger.h"

#include "app/events/LobbyEvents.h"
#include "app/manager/EventManager.h"
#include "engine/Sprite.h"
#include "game/ControllerMessages.h"
#include "game/GameDefined.h"
#include "game/prefab/body/Bodies.h"
#include "game/utility/SceneRoots.h"
#include "varogame/ButtonFactory.h"
#include "varogame/UILanguageLabel.h"

namespace {

std::shared_ptr<Node> createShopLock() {
    auto tip = Node::create();
    tip->addChild(Sprite::create("#img_main_2_1.png"))->setOpacity(102);
    tip->addChild(Sprite::create("#main_lock.png"), Vec2{46, -30});
    const auto plate = tip->addChild(Sprite::create("#guide_rounded.png"), Vec2{46, -70});
    plate->setColor(Colors::Black);
    plate->setOpacity(128);
    tip->addChild(UILanguageLabel::create({.text = "敬请期待", .size = 16, .color = {117, 200, 224}}), Vec2{46, -70});
    return tip;
}

} // namespace

HubTrigger::HubTrigger(std::string_view key, MapTrigger data) : BasePrefab(key), _data(std::move(data)) {}

void HubTrigger::_AddBodies() {
    for (const Rect& area : _data.bodys) {
        const auto body = TriggerBody::Create(area.size());
        body->SetType(_data.type);
        body->SetPrefab(this);
        body->setPosition(area.center());
        body->RegisterContactCallFunc([this](BodyDefined::CollisionTypes type, Body&, const ContactData&) {
            type == BodyDefined::CollisionTypes::Begin ? _OnContactBegin() : _OnContactSeperate();
        });
        G_Utility::AddBodyToRoot(body);
        _bodys.emplace_back(body);
    }
}

void HubTrigger::_AddButton(const Rect& area) {
    const auto button = ButtonFactory::faceButton(Node::create(area.size()), [this] { _OnTap(); });
    button->setEnableScroll(true); // steering with a thumb here isn't a tap
    TouchHandler handler = *button->touchHandler();
    handler.swallow = false;
    handler.last = true;
    button->setTouchHandler(std::move(handler));
    addChild(button, {.at = area.center() - position(), .name = "sign" + std::to_string(Data().type)});
}

void HubTrigger::_OnTap() { EventManager::dispatchEvent(GoToBuilding{.data = &_data}); }

void HubTrigger::_DestroyBodies() {
    for (const Weak<Body>& body : std::exchange(_bodys, {})) {
        if (body) body->Destroy();
    }
}

Node* HubTrigger::Disable() {
    _DestroyBodies();
    if (_data.type != G_GameDefined::TriggerTypes::Shop) return nullptr;
    const auto tip = createShopLock();
    tip->setPosition(position() + Vec2{-36, -67});
    G_Utility::AddPrefabToRoot(tip, 1000);
    return tip.get();
}

void HubTrigger::_PostIn() const { controller::post(controller::TrggerIn{.type = _data.type}); }

void HubTrigger::_PostOut() const { controller::post(controller::TrggerOut{.type = _data.type}); }
