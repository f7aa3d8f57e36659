#include "game/ui/fight/TriggerButton.h"

#include <algorithm>

#include "app/events/LobbyEvents.h"
#include "app/manager/EventManager.h"
#include "engine/Actions.h"
#include "engine/Animation.h"
#include "engine/Director.h"
#include "engine/Find.h"
#include "engine/Sprite.h"
#include "game/ControllerMessages.h"
#include "game/esc/EntityManager.h"
#include "game/esc/components/Movement.h"
#include "game/guide/GuideLayerViewData.h"
#include "game/prefab/map/info/MapTables.h"
#include "game/ui/Popup.h"
#include "game/ui/ViewRoute.h"
#include "game/ui/fight/DesktopKeys.h"
#include "game/ui/main/MainViewModule.h"
#include "game/utility/Requests.h"
#include "game/utility/SceneRoots.h"
#include "varogame/ButtonFactory.h"

namespace {
namespace TriggerTypes = G_GameDefined::TriggerTypes;
using Step = GuideLayerViewData::ViewStepID;

constexpr Size FaceSize{140, 146};
constexpr float BelowArea = 65;

struct Building {
    int type;
    std::string_view view;
    const char* refer; // for the statistics
    bool hasRedTip = true;
    // The guide steps that end when the player arrives, and when the player enters.
    int arrivalStep = 0;
    int enterStep = 0;
};

constexpr Building Buildings[] = {
    {TriggerTypes::Skin, "SkinLayer", "PVE_campsite", true, Step::CampsiteStep1, Step::CampsiteStep2},
    {TriggerTypes::Rank, "RankLayer", "list_click"},
    {TriggerTypes::Equip, "EquipmentMainView", "equip_click", true, Step::EquipmentStep1, Step::EquipmentStep2},
    {TriggerTypes::Battlecampsite, "BattleCampsiteView", "PVP_campsite", false},
};

const Building* findBuilding(int type) {
    for (const Building& building : Buildings) {
        if (building.type == type) return &building;
    }
    return nullptr;
}

bool isGuided() { return GuideLayerViewData::getInstance().isNeedGuide(); }
bool passGuideStep(int step) { return GuideLayerViewData::getInstance().passStep(step); }
} // namespace

std::shared_ptr<TriggerButton> TriggerButton::Create() { return std::make_shared<TriggerButton>(); }

TriggerButton::TriggerButton() {
    using namespace Actions;
    const Vec2 centre{FaceSize.width / 2, FaceSize.height / 2};
    const auto face = Node::create(FaceSize);
    _box = face->addChild(Sprite::create("#main_trigger_box_bg.png"), centre);
    face->addChild(Sprite::create("#main_trigger_bg.png"), centre);
    face->addChild(Sprite::create("#main_trigger_door_1.png"), centre)
        ->runAction(forever(
            sequence({Actions::animate(Animation::numbered("main_trigger_door_%d.png", 1, 2, 0.2f)), delay(0.2f)})));

    const auto button = addChild(ButtonFactory::faceButton(face, [this] { _OnClick(); }), {.name = "trigger"});
    button->setVisible(false);
    DesktopKeys::AddShortcut(*button, Key::E, centre + Vec2{46, -46}, [this] { _OnClick(); });
    _button = button;
    scheduleUpdate([this](float) { followMap(); });

    keep(controller::receive<controller::OnClick>([this](const controller::OnClick& message) {
        if (building() == message.type) _OnClick();
    }));
    listen<GoToBuilding>(this, [this](const GoToBuilding& event) {
        if (event.data) _OnGoToBuilding(*event.data);
    });
}

Vec2 TriggerButton::placeAt(int type) {
    const MapTrigger* building = findIn(MapTables::map_main().triggerAnimLayer, type, &MapTrigger::type);
    if (!building) return Director::center();
    const Rect& area = building->bodys.front();
    const Vec2 spot{area.center().x, area.y - BelowArea};
    return (spot - G_Utility::FollowCameraRect().origin()) * G_GAME_CONFIG::SCALE;
}

void TriggerButton::InType(int type) {
    _types.push_back(type);
    checkArrival(type);
    // The portals handle their areas themselves.
    if (type == TriggerTypes::Sports || type == TriggerTypes::Dungeon) return;

    const Building* building = findBuilding(type);
    if (building && passGuideStep(building->arrivalStep)) EventManager::dispatchEvent(CREADE_GUIDE_LAYER{});
    _button->setVisible(true);
    followMap();
    if (!isGuided()) pulse();
}

void TriggerButton::OutType(int type) {
    if (const auto entry = std::find(_types.begin(), _types.end(), type); entry != _types.end()) _types.erase(entry);
    if (building() != 0) return;
    _box->stopAllActions();
    _button->setVisible(false);
}

void TriggerButton::_OnGoToBuilding(const MapTrigger& building) {
    if (std::count(_types.begin(), _types.end(), building.type) > 0) {
        return controller::post(controller::OnClick{building.type});
    }
    Entity* entity = EntityManager::GetBrawlerEntity();
    if (!entity) return;
    auto& pathC = EntityManager::GetOrAddComponent<component::AutoPath>(*entity);
    pathC.targetType = building.type;
    // At the edge, one step too far would leave the area again.
    pathC.target = building.bodys.front().center();
    pathC.Enable();
}

void TriggerButton::_OnClick() {
    const Building* building = _enable ? findBuilding(this->building()) : nullptr;
    if (!building) return;
    passGuideStep(building->enterStep);
    if (building->hasRedTip) MainViewModule::get().CloseRedTips(building->type);
    ViewRoute::current().GoTo(building->view);
    G_Utility::SendStatisticsEvent("entrance_click", Json::object({{"refer", building->refer}}));
}

// The building that the brawler has reached last; 0 if it is at none. A portal within its area doesn't count.
int TriggerButton::building() const {
    const auto latest = std::find_if(_types.rbegin(), _types.rend(), &findBuilding);
    return latest == _types.rend() ? 0 : *latest;
}

void TriggerButton::checkArrival(int type) {
    const Entity* entity = EntityManager::GetBrawlerEntity();
    auto* pathC = entity ? entity->GetEnabled<component::AutoPath>() : nullptr;
    if (!pathC || pathC->targetType != type) return;
    pathC->Disable();
    if (!isGuided() && Popup::Count() == 0) _OnClick();
}

void TriggerButton::followMap() {
    if (const int type = building()) _button->setPosition(placeAt(type));
}

void TriggerButton::pulse() {
    using namespace Actions;
    _box->stopAllActions();
    _box->setScale(1);
    _box->setOpacity(255);
    _box->runAction(forever(sequence({delay(0.2f), fadeOut(0.5f), delay(0.1f), fadeIn(0)})));
    _box->runAction(forever(sequence({scaleTo(0.7f, 2.3f), scaleTo(0, 1), delay(0.1f)})));
}
