#include "game/prefab/map/dynamic/RoomDoor.h"

#include "app/events/GameEvents.h"
#include "app/manager/EventManager.h"
#include "app/utility/Sound.h"
#include "engine/Actions.h"
#include "engine/Animation.h"
#include "game/dungeon/GameGuideModule.h"
#include "game/dungeon/GameModule.h"
#include "game/prefab/body/Bodies.h"
#include "game/utility/SceneRoots.h"
#include "varogame/Plate.h"
#include "varogame/UILanguageLabel.h"

namespace {
// Each dungeon's doorways have their own height.
Vec2 titlePlace(int raidsId) {
    if (raidsId <= 6001002) return {87, 137};
    if (raidsId <= 6001004) return {75, 150};
    if (raidsId <= 6001007) return {75, 110};
    if (raidsId <= 60010010) return {75, 130};
    return {};
}
} // namespace

RoomDoor::RoomDoor(MapTrigger entry) : _data(std::move(entry)) {
    setPosition(_data.rect.origin());
    setZ(G_Utility::GetZorder(_data.rect.y - 8));
    _center = addChild(Node::create(), _data.rect.size().center());
    _center->addChild(Sprite::create("#game_portal_door.png"));
    listen<GameOpenDoor>(this, &RoomDoor::_OnOpenDoor);
    if (GameModule* game = GameModule::Current()) game->Guide().PushDoor(this);
}

GameModule* RoomDoor::RunningGame() {
    GameModule* game = GameModule::Current();
    return game && game->IsRuning() ? game : nullptr;
}

void RoomDoor::_OnOpenDoor() {
    GameModule* game = RunningGame();
    if (!game || std::exchange(_open, true)) return;
    game->Guide().OpenDoor();
    AddPortalEffect();
    playEffect("music/door_open.wav");
    for (const Rect& rect : _data.bodys) {
        const auto area = TriggerBody::Create(rect.size());
        area->SetType(_data.type);
        area->setPosition(rect.center());
        area->RegisterContactCallFunc([door = Weak(this)](BodyDefined::CollisionTypes type, Body&, const ContactData&) {
            if (door && type == BodyDefined::CollisionTypes::Begin) door->_OnContact();
        });
        G_Utility::AddBodyToRoot(area);
        _areas.emplace_back(area);
    }
}

void RoomDoor::_OnContact() {
    GameModule* game = RunningGame();
    if (game && !std::exchange(_asked, true)) Ask(*game);
}

void RoomDoor::onRemoved() {
    for (const auto& area : std::exchange(_areas, {})) {
        if (area) area->removeFromParent();
    }
}

std::shared_ptr<Sprite> RoomDoor::AddLoop(std::string_view pattern, int first, int last, float frameTime) {
    const Animation frames = Animation::numbered(pattern, first, last, frameTime);
    const auto sprite = _center->addChild(Sprite::create(frames.frames.front()), {.name = "portal"});
    sprite->runAction(Actions::forever(Actions::animate(frames)));
    return sprite;
}

void RoomDoor::AddTitle(const LocalText& text) {
    const GameModule* game = GameModule::Current();
    const auto title = addChild(Node::create(), titlePlace(game ? game->RaidsId() : 0));
    const auto label = title->addChild(UILanguageLabel::create({.text = text, .size = 20}), 1);
    title->addChild(plate({std::max(106.f, label->width() + 20), 30}, Palette::shade(0.5f)));
}
