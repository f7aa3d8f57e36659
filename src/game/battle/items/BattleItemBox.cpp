#include "game/battle/items/BattleItemBox.h"

#include "app/events/BattleEvents.h"
#include "app/events/LinkEvents.h"
#include "app/manager/EventManager.h"
#include "app/messages_cn/replicateitem/ReplicateitemMessages.h"
#include "engine/Actions.h"
#include "engine/Animation.h"
#include "engine/Sprite.h"
#include "engine/skeleton/Skeleton.h"
#include "game/battle/BattleGameModule.h"
#include "game/esc/components/Movement.h"
#include "game/esc/components/StateSender.h"
#include "game/utility/SceneRoots.h"

BattleBaseBox::BattleBaseBox(std::string_view key, const GroundItem& data, const Shape& shape, const Opening& opening)
    : BattleBaseItem(key, data, shape), _opening(opening) {
    // The request of a player who still stands here may have been lost with the link.
    listen<BattleLinkBack>(this, [this] {
        if (_visitorE) _Begin();
    });
}

void BattleBaseBox::_OnContact(BodyDefined::CollisionTypes type, Body& other) {
    if (type != BodyDefined::CollisionTypes::Begin) {
        _visitorE = nullptr;
        return _Stop();
    }
    if (other.GetCategory() != BodyCategoryTypes::HeroTrigger || !other.Prefab()) return;
    _visitorE = &other.Prefab()->Entity();
    _Begin();
}

void BattleBaseBox::_Begin() {
    _brawlerE = _visitorE;
    EntityManager::GetOrAddComponent<component::Prefab>(Entity());
    _Start();
}

void BattleBaseBox::_Start() {
    constexpr float StandStill = 0.2f;
    _tempTime = StandStill;
    _ready = false;
    SendCG_OPEN_BOX_START({.key = static_cast<int>(ItemKey())});
}

void BattleBaseBox::OnUpdate(float tick, float) {
    if (!_brawlerE) return;
    const auto* states = _brawlerE->Get<component::StateSender>();
    if (!states || states->HasState(AllStateIndex::Dead)) return _Stop();
    // Who is down opens nothing. After the rescue the wait begins anew.
    const bool wasDown = std::exchange(_isDown, states->HasState(AllStateIndex::Dying));
    if (_isDown) {
        if (!wasDown) EventManager::dispatchEvent(BattleOpenBox{.state = 0});
        return;
    }
    if (wasDown || states->HasState(AllStateIndex::Move)) return _Start();
    _tempTime -= tick;
    if (_tempTime > 0) return;
    if (_ready) return _OpenFinish();
    _tempTime = Data().time;
    _ready = true;
    EventManager::dispatchEvent(BattleOpenBox{.state = 1, .max = Data().time});
}

void BattleBaseBox::_OpenFinish() {
    SendCG_OPEN_BOX({.key = static_cast<int>(ItemKey())});
    _Stop();
    if (BattleGameModule* game = BattleGameModule::Current()) game->PlayAudio("music/battle/effect_box_opened.wav");
}

void BattleBaseBox::_Stop() {
    if (!std::exchange(_brawlerE, nullptr)) return;
    _tempTime = 0;
    _ready = false;
    RemoveComponent<component::Prefab>();
    EventManager::dispatchEvent(BattleOpenBox{.state = 0});
}

void BattleBaseBox::Destroy() {
    using namespace Actions;
    _RemoveBody();
    _FadeParts(0);
    const Animation frames = Animation::numbered(_opening.frames, 1, 5, 0.04f);
    const auto effect = addChild(Sprite::create(), {.scale = _opening.scale, .z = 1});
    effect->runAction(Actions::animate(frames));
    runAction(sequence({delay(frames.duration()), removeSelf()}));
}

void BattleBaseBox::_OnExit() {
    _Stop();
    BattleBaseItem::_OnExit();
}

BattleItemBox::BattleItemBox(const GroundItem& data)
    : BattleBaseBox("BattleItemBox", data, {.body{90, 70}, .bodyOffset{0, -20}, .icon{0, 6}, .shadowScale = 1.5f},
                    {.frames = "item_4002_%d.png", .scale = 1.5f}) {
    _PopIn([this] { _AddBody(); });
}

void BattleItemBox::_Show() {
    BattleBaseItem::_Show();
    _AddShadow();
    _AddIcon();
    _AddLight();
}

BattleAirBoxPrefab::BattleAirBoxPrefab(const GroundItem& data)
    : BattleBaseBox("BattleAirBoxPrefab", data, {.body{110, 70}, .bodyOffset{0, -10}, .icon{0, 30}, .shadowScale = 2},
                    {.frames = "item_4003_%d.png", .scale = 2}) {
    constexpr float LandingTime = 2.8f;
    _DrawAlways(true);
    const auto landing = addChild(G_Utility::CreateSpine("spine/map/item_4004"), Vec2{17, -37});
    landing->play("show", false);
    after(LandingTime, [this, landing = Weak<Skeleton>(landing)] {
        if (landing) landing->removeFromParent();
        _isPlayShow = true;
        _DrawAlways(false);
        _AddBody();
        if (IsShow()) _Show();
    });
}

void BattleAirBoxPrefab::_Show() {
    BattleBaseItem::_Show();
    if (!_isPlayShow) return;
    _AddShadow();
    _AddIcon();
}
