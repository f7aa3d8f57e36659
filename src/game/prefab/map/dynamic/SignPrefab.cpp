#include "game/prefab/map/dynamic/SignPrefab.h"

#include "engine/skeleton/Skeleton.h"
#include "game/GameDefined.h"
#include "game/esc/EntityManager.h"
#include "game/esc/components/Movement.h"
#include "game/utility/SceneRoots.h"

namespace {
namespace TriggerTypes = G_GameDefined::TriggerTypes;

constexpr int TipTrack = 1;
constexpr int SeeThrough = 110; // of 255

// Whether the board hides the player's hero.
bool isBehind(const Rect& board) {
    constexpr Vec2 Chest{0, 40};
    const Entity* hero = EntityManager::GetBrawlerEntity();
    const auto* point = hero ? hero->Get<component::Point>() : nullptr;
    return point && point->Get().y > board.y && board.contains(point->Get() + Chest);
}
} // namespace

std::shared_ptr<SignPrefab> SignPrefab::Create(const MapTrigger& entry, std::string_view path) {
    return std::make_shared<SignPrefab>(entry, path);
}

SignPrefab::SignPrefab(const MapTrigger& entry, std::string_view path)
    : HubTrigger("SignPrefab", entry), _spine(addChild(G_Utility::CreateSpineNoCache(path))) {
    _spine->onComplete([this](const SkeletonEvent& event) { _OnAnimationEnd(event.animation); });
    _spine->play("normal", true);
    if (entry.type == TriggerTypes::Equip) _spine->setScale(0.9f);

    const Rect& rect = entry.rect;
    setPosition({rect.x + rect.width * (entry.type == TriggerTypes::Battlecampsite ? 0.4f : 0.5f), rect.y});
    setZ(G_Utility::GetZorder(rect.y));
    _AddBodies();
    _AddButtons();
    every(0.1f, [this] { _spine->setOpacity(isBehind(Data().rect) ? SeeThrough : 255); });
}

// The first button also covers the board, which is higher than the ground that it marks.
void SignPrefab::_AddButtons() {
    for (const Rect& body : Data().bodys) _AddButton(&body == &Data().bodys.front() ? body.joined(Data().rect) : body);
}

void SignPrefab::LightTips() { _spine->play("dengpai", true, TipTrack); }

void SignPrefab::CloseLight() {
    _spine->clearTrack(TipTrack);
    _spine->setToSetupPose();
}

void SignPrefab::_OnContactBegin() {
    _PostIn();
    _spine->setToSetupPose();
    const bool hasLeadIn = Data().type == TriggerTypes::Skin;
    _spine->play(hasLeadIn ? "selected_1" : "selected", !hasLeadIn);
    _isCollision = true;
}

void SignPrefab::_OnContactSeperate() {
    _isCollision = false;
    _PostOut();
}

void SignPrefab::_OnAnimationEnd(std::string_view animation) {
    if (animation == "selected_1") {
        _spine->play("selected_2", true);
    } else if (!_isCollision && (animation == "selected" || animation == "selected_2")) {
        _spine->setToSetupPose();
        _spine->play("normal", true);
    }
}
