#include "game/ui/battle/map/BattleMiniMap.h"

#include "app/events/BattleEvents.h"
#include "app/manager/EventManager.h"
#include "app/messages_cn/replicateitem/ReplicateitemMessages.h"
#include "engine/Actions.h"
#include "engine/Sprite.h"
#include "engine/ui/ClipRect.h"
#include "game/GameConfig.h"
#include "game/battle/BattleGameModule.h"
#include "game/battle/BattleSingleM.h"
#include "game/battle/items/BattleItemModule.h"
#include "game/esc/EntityManager.h"
#include "game/esc/components/Battle.h"
#include "game/esc/components/Brawler.h"
#include "game/esc/components/Movement.h"
#include "game/esc/components/StateSender.h"
#include "game/prefab/map/battle/AirPrefab.h"
#include "game/prefab/map/battle/GasPicture.h"
#include "game/ui/battle/map/MiniMapMarks.h"
#include "varogame/UIBMLabel.h"

namespace {

constexpr MiniMapSignal SafeSignal{4, 2, 1, 58, 1, 0.2f, 0.15f, 0.9f, Colors::White};
constexpr MiniMapSignal AirBoxSignal{1, 0, 3, 58, 3, 0.5f, 0.2f, 1.2f, Colors::White};
constexpr MiniMapSignal UnderFireSignal{2, 1, 1, 80, 1, 0.2f, 0.15f, 0.9f, {255, 0, 0}};

constexpr Color LetterColor{255, 203, 75};
constexpr float SecondsOfBombing = 5;

// The places with the best loot, as offsets from the middle; their ids count from 1.
constexpr struct {
    std::string_view letter;
    Vec2 offset;
} ResourcefulPoints[] = {{"A", {-28, 62}}, {"B", {-75, 5}},  {"C", {-74, -70}}, {"D", {7, -63}}, {"E", {-29, 0}},
                         {"F", {23, 0}},   {"G", {72, -27}}, {"H", {69, 32}},   {"I", {32, 72}}};

bool hasState(const Entity& entity, AllStateIndex state) {
    const auto* stateC = entity.Get<component::StateSender>();
    return stateC && stateC->HasState(state);
}

} // namespace

std::shared_ptr<BattleMiniMap> BattleMiniMap::Create() { return std::make_shared<BattleMiniMap>(); }

BattleMiniMap::BattleMiniMap() : _ratio(Size / G_GAME_CONFIG::MAP_SIZE().width) {
    setSize({Size, Size});
    addChild(Sprite::create("#mini_map.png"), size().center());
    _root = addChild(ClipRect::create(size()));
    const auto addHidden = [](Node& parent, auto node) {
        node->setVisible(false);
        return parent.addChild(std::move(node));
    };
    _signals = _root->addChild(Node::create());
    _other = {"#ui_map_parter_sign.png", addHidden(*_root, Sprite::create())};
    _self = {"#ui_map_my_sign.png", addHidden(*_root, Sprite::create())};
    _gas = addHidden(*_root, std::make_shared<GasPicture>(1.5f));
    _safe = _root->addChild(Node::create(size()));
    _safeCircle = addHidden(*_safe, Sprite::create("#mini_safe_2.png"));
    _bombArea = addBombDisc(*_root);

    _Listen();
    const auto& game = *BattleGameModule::Current();
    if (const GC_START_BATTLE* route = game.Single().AirplaneData()) _AddAirplane(*route);
    _AddResourcefulAreas(game.Items().HeighAreaArray());
}

void BattleMiniMap::_Listen() {
    scheduleUpdate([this](float) {
        _UpdateBrawlers();
        _UpdateGas();
    });
    // A player who comes back into the airplane may get its route late, and more than once.
    listen<GC_START_BATTLE>(this, &BattleMiniMap::_AddAirplane);
    listen<GC_START_AIRBOX>(this, [this](const GC_START_AIRBOX& drop) { addAirdropFlight(*_root, drop, _ratio); });
    listen<GC_BOMB_AREA_READY>(this, &BattleMiniMap::_OnBombArea);
    listen<BattleGasUpdate>(this, &BattleMiniMap::_OnGasUpdate);
    listen<BattleAddAirBox>(this, [this](const BattleAddAirBox& event) {
        _AddAirBox(event.key, {event.x, event.y});
        addMiniMapSignal(*_signals, AirBoxSignal, Vec2{event.x, event.y} * _ratio, 3);
    });
    listen<BattleSynAddAirBox>(this, [this](const BattleSynAddAirBox& event) {
        _AddAirBox(event.key, {event.x, event.y});
    });
    listen<BattleRemoveAirBox>(this, [this](const BattleRemoveAirBox& event) {
        if (const auto box = _boxes.extract(event.key)) box.mapped()->removeFromParent();
    });
    listen<BattleMiniResourcefulArea>(
        this, [this](const BattleMiniResourcefulArea& event) { _AddResourcefulAreas(event.highArray); });
}

// The living come before the dead, so that a sign passes from a fallen player to the next one who is watched.
void BattleMiniMap::_UpdateBrawlers() {
    _self.shown = _other.shown = nullptr;
    for (const auto& tagC : EntityManager::GetComponentArray<component::MiniTag>()) {
        Entity& entity = *tagC.Entity();
        const bool isOther = entity.Get<component::PartnerTag>() || entity.Get<component::EnemyTag>();
        if (!isOther && !entity.Get<component::SelfTag>()) continue;
        Sign& sign = isOther ? _other : _self;
        if (!sign.shown || !hasState(entity, AllStateIndex::Dead)) sign.shown = &entity;
    }
    _UpdateSign(_self);
    _UpdateSign(_other);
}

// The cross of a fallen player stays when the figure has gone.
void BattleMiniMap::_UpdateSign(Sign& sign) {
    if (!sign.shown) return sign.sprite->setVisible(sign.isDead);
    const Entity& entity = *sign.shown;
    sign.isDead = hasState(entity, AllStateIndex::Dead);
    sign.sprite->setVisible(true);
    sign.sprite->setPicture(sign.isDead ? "#ui_map_dead_sign.png" : sign.picture);
    sign.sprite->setPosition(entity.Get<component::Point>()->Get() * _ratio);
    const auto* moveC = entity.Get<component::Move>();
    sign.sprite->setRotation(sign.isDead || !moveC ? 0 : -toDegrees(moveC->rad));
    if (!sign.isDead && entity.Get<component::PartnerTag>()) _WarnOfFire(sign);
}

// Repeats the warning for as long as the partner is hurt.
void BattleMiniMap::_WarnOfFire(Sign& sign) {
    const bool isDying = hasState(*sign.shown, AllStateIndex::Dying);
    if (sign.isWarned || (!isDying && !hasState(*sign.shown, AllStateIndex::Injured))) return;
    sign.isWarned = true;
    after(isDying ? 1 : 0.2f, [&sign] { sign.isWarned = false; });
    addMiniMapSignal(*_signals, UnderFireSignal, sign.sprite->position(), 3);
}

void BattleMiniMap::_UpdateGas() {
    if (!_gasC) return;
    _gas->SetRadius(_gasC->radius * _ratio);
    _gas->setPosition(_gasPointC->Get() * _ratio);
    if (!_gasC->IsEnable()) _gasC = nullptr;
}

void BattleMiniMap::_OnGasUpdate(const BattleGasUpdate& event) {
    _gasC = event.gasC;
    _gasPointC = event.pointC;
    _gas->setVisible(true);
    if (_gasC->toPoint) _UpdateSafeArea(*_gasC->toPoint * _ratio, _gasC->toRadius, !event.isSyn);
}

void BattleMiniMap::_UpdateSafeArea(Vec2 center, float radius, bool isNews) {
    constexpr float NoSafeArea = 1;
    if (radius == NoSafeArea) {
        _safeCircle->setVisible(false);
        if (_noSafeArea) _noSafeArea->removeFromParent();
        _noSafeArea = addNoSafeZone(*_safe, center);
        return;
    }
    _safeCircle->setVisible(true);
    _safeCircle->setPosition(center);
    _safeCircle->setScale(radius * _ratio / MiniSafeCircleRadius);
    if (isNews) announceSafeZone(*_safe, center, radius * _ratio);
}

void BattleMiniMap::_OnBombArea(const GC_BOMB_AREA_READY& message) {
    const Vec2 center = Vec2{message.x, message.y} * _ratio;
    const float radius = message.radius * _ratio;
    placeBombDisc(*_bombArea, center, radius);
    _bombArea->stopAllActions();
    _bombArea->runAction(Actions::sequence({Actions::delay(message.countDown + SecondsOfBombing), Actions::hide()}));
    addMiniMapSignal(*_signals, SafeSignal, center, radius);
}

void BattleMiniMap::_AddAirplane(const GC_START_BATTLE& data) {
    const Vec2 start{data.curPointX, data.curPointY};
    const Vec2 route = Vec2{data.targetPointX, data.targetPointY} - start;
    if (route.length() <= AirPrefab::MinRoute || std::exchange(_hasAirplane, true)) return;
    const auto plane = _root->addChild(Sprite::create("#mini_fj.png"), start * _ratio);
    plane->setRotation(90 - toDegrees(route.angle()));
    const float time = route.length() / std::max<float>(1, data.planeSpeed);
    plane->runAction(Actions::sequence({Actions::moveTo(time, (start + route) * _ratio), Actions::removeSelf()}));
}

void BattleMiniMap::_AddAirBox(int key, Vec2 point) {
    if (const auto former = _boxes.extract(key)) former.mapped()->removeFromParent();
    _boxes[key] = _root->addChild(Sprite::create("#mini_box_tip_4004.png"), point * _ratio);
}

// The areas never change.
void BattleMiniMap::_AddResourcefulAreas(const std::vector<int>& areas) {
    if (!_letters.empty()) return;
    for (const int id : areas) {
        if (id < 1 || id > std::ssize(ResourcefulPoints)) continue;
        const auto& [letter, offset] = ResourcefulPoints[id - 1];
        const auto label = UIBMLabel::Create({.text = letter, .color = LetterColor, .anchor = Anchor::BottomLeft});
        _letters.push_back(addChild(label, {.at = size().center() + offset, .scale = 0.55f}));
    }
}
