#include "game/ui/battle/map/BattleMiniMap.h"

#include "app/events/BattleEvents.h"
#include "app/i18n/i18n.h"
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
#include "varogame/UIBMLabel.h"

// Rings that draw the eye to a point: `cycles` times three.
struct MiniMapSignal {
    float startScale;
    float minStartScale;
    float endScale;
    float ringSize; // at scale 1
    int cycles;
    float ringTime;
    float gap;   // before each ring
    float pause; // after each cycle
    Color color;
};

namespace {

constexpr MiniMapSignal SafeSignal{4, 2, 1, 58, 1, 0.2f, 0.15f, 0.9f, Colors::White};
constexpr MiniMapSignal AirBoxSignal{1, 0, 3, 58, 3, 0.5f, 0.2f, 1.2f, Colors::White};
constexpr MiniMapSignal UnderFireSignal{2, 1, 1, 80, 1, 0.2f, 0.15f, 0.9f, {255, 0, 0}};

constexpr float SafeCircleRadius = 82, WhiteCircleRadius = 40; // of the pictures
constexpr Color LetterColor{255, 203, 75};
constexpr float DashSpace = 14;
// How far beyond the minimap a plane flies before it is removed.
constexpr float PlaneMargin = 20;
constexpr float SecondsOfBombing = 5;

// The places with the best loot, as offsets from the middle; their ids count from 1.
constexpr struct {
    std::string_view letter;
    Vec2 offset;
} ResourcefulPoints[] = {{"A", {-28, 62}}, {"B", {-75, 5}},  {"C", {-74, -70}}, {"D", {7, -63}}, {"E", {-29, 0}},
                         {"F", {23, 0}},   {"G", {72, -27}}, {"H", {69, 32}},   {"I", {32, 72}}};

// Where the way from a point leaves the minimap and its margin.
Vec2 marginPos(Vec2 from, Vec2 direction) {
    const auto wayTo = [](float at, float step) {
        if (step == 0) return INFINITY;
        return ((step > 0 ? BattleMiniMap::Size + PlaneMargin : -PlaneMargin) - at) / step;
    };
    return from + direction * std::max(0.f, std::min(wayTo(from.x, direction.x), wayTo(from.y, direction.y)));
}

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
    _safe = _root->addChild(Node::create());
    _safeCircle = addHidden(*_safe, Sprite::create("#mini_safe_2.png"));
    _bombArea = addHidden(*_root, Sprite::create("#mini_white_circle.png"));
    _bombArea->setColor({255, 0, 0});
    _bombArea->setOpacity(51);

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
    keep(EventManager::addEventListener<GC_START_AIRBOX>(this, &BattleMiniMap::_OnStartAirBox));
    keep(EventManager::addEventListener<GC_BOMB_AREA_READY>(this, &BattleMiniMap::_OnBombArea));
    keep(EventManager::addEventListener<BattleGasUpdate>(this, &BattleMiniMap::_OnGasUpdate));
    keep(EventManager::addEventListener<BattleAddAirBox>([this](const BattleAddAirBox& event) {
        _AddAirBox(event.key, {event.x, event.y});
        _AddYellowSignal(AirBoxSignal, Vec2{event.x, event.y} * _ratio, 3);
    }));
    keep(EventManager::addEventListener<BattleSynAddAirBox>([this](const BattleSynAddAirBox& event) {
        _AddAirBox(event.key, {event.x, event.y});
    }));
    keep(EventManager::addEventListener<BattleRemoveAirBox>([this](const BattleRemoveAirBox& event) {
        if (const auto box = _boxes.extract(event.key)) box.mapped()->removeFromParent();
    }));
    keep(EventManager::addEventListener<BattleMiniResourcefulArea>(
        [this](const BattleMiniResourcefulArea& event) { _AddResourcefulAreas(event.highArray); }));
}

// The living go before the dead, so that a sign passes from a fallen player to the next one who is watched.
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

// Again and again for as long as it lasts.
void BattleMiniMap::_WarnOfFire(Sign& sign) {
    const bool isDying = hasState(*sign.shown, AllStateIndex::Dying);
    if (sign.isWarned || (!isDying && !hasState(*sign.shown, AllStateIndex::Injured))) return;
    sign.isWarned = true;
    after(isDying ? 1 : 0.2f, [&sign] { sign.isWarned = false; });
    _AddYellowSignal(UnderFireSignal, sign.sprite->position(), 3);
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
    using namespace Actions;
    constexpr float NoSafeArea = 1;
    if (radius == NoSafeArea) {
        _safeCircle->setVisible(false);
        if (_noSafeArea) _noSafeArea->removeFromParent();
        _noSafeArea = _safe->addChild(
            UIBMLabel::Create({.text = i18n::text("NoWhereToGo"), .size = 12, .color = {255, 0, 0}}), center);
        return;
    }
    const float scale = radius * _ratio / SafeCircleRadius;
    _safeCircle->setVisible(true);
    _safeCircle->setPosition(center);
    _safeCircle->setScale(scale);
    if (!isNews) return;

    constexpr int Pulses = 6;
    constexpr float PulseTime = 0.8f, PulsePause = 0.1f;
    const auto label = _safe->addChild(UIBMLabel::Create({.text = i18n::text("SafeZone")}), center);
    label->setScale(2 * radius * _ratio / (label->width() + 10));
    label->runAction(sequence({delay(Pulses * (PulseTime + PulsePause)), removeSelf()}));
    const auto pulse = _safe->addChild(Sprite::create("#mini_safe_2.png"), {.at = center, .scale = scale});
    const Action beat = sequence({parallel({scaleTo(PulseTime, 1.3f * scale), fadeOut(PulseTime)}), delay(PulsePause),
                                  scaleTo(0, scale), fadeIn(0)});
    pulse->runAction(sequence({repeat(beat, Pulses), removeSelf()}));
}

void BattleMiniMap::_OnBombArea(const GC_BOMB_AREA_READY& message) {
    const Vec2 center = Vec2{message.x, message.y} * _ratio;
    const float radius = message.radius * _ratio;
    _bombArea->setVisible(true);
    _bombArea->setPosition(center);
    _bombArea->setScale(radius / WhiteCircleRadius);
    _bombArea->stopAllActions();
    _bombArea->runAction(Actions::sequence({Actions::delay(message.countDown + SecondsOfBombing), Actions::hide()}));
    _AddYellowSignal(SafeSignal, center, radius);
}

// The route shows until the box drops, the plane until it has left the map.
void BattleMiniMap::_OnStartAirBox(const GC_START_AIRBOX& message) {
    using namespace Actions;
    const Vec2 start = Vec2{message.beginPointX, message.beginPointY} * _ratio;
    const Vec2 drop = Vec2{message.boxPointX, message.boxPointY} * _ratio;
    const Vec2 heading = (drop - start).normalized();
    const float angle = toDegrees(heading.angle());
    const float speed = std::max<float>(1, message.planeSpeed) * _ratio;
    const auto group = _root->addChild(Node::create());

    const auto route = group->addChild(Node::create());
    for (float back = 0; back + DashSpace <= drop.distanceTo(start); back += DashSpace) {
        route
            ->addChild(Sprite::create("#mini_airdrop_line.png"),
                       {.at = drop - heading * back, .anchor = Anchor::Bottom})
            ->setRotation(270 - angle);
    }
    route->addChild(Sprite::create("#mini_airdrop_sign.png"), drop);
    route->runAction(sequence({delay(drop.distanceTo(start) / speed), removeSelf()}));

    const Vec2 exit = marginPos(drop, heading);
    const auto plane = group->addChild(Sprite::create("#mini_airdrop_plane.png"), start);
    plane->setRotation(90 - angle);
    plane->runAction(moveTo(exit.distanceTo(start) / speed, exit));
    group->runAction(sequence({delay(exit.distanceTo(start) / speed), removeSelf()}));
}

void BattleMiniMap::_AddAirplane(const GC_START_BATTLE& data) {
    const Vec2 start{data.curPointX, data.curPointY};
    const Vec2 route = Vec2{data.targetPointX, data.targetPointY} - start;
    if (route.length() <= AirPrefab::MinRoute) return;
    const auto plane = _root->addChild(Sprite::create("#mini_fj.png"), start * _ratio);
    plane->setRotation(90 - toDegrees(route.angle()));
    const float time = route.length() / std::max<float>(1, data.planeSpeed);
    plane->runAction(Actions::sequence({Actions::moveTo(time, (start + route) * _ratio), Actions::removeSelf()}));
}

void BattleMiniMap::_AddAirBox(int key, Vec2 point) {
    if (const auto former = _boxes.extract(key)) former.mapped()->removeFromParent();
    _boxes[key] = _root->addChild(Sprite::create("#mini_box_tip_4004.png"), point * _ratio);
}

// The server names them once.
void BattleMiniMap::_AddResourcefulAreas(const std::vector<int>& areas) {
    if (!_letters.empty()) return;
    for (const int id : areas) {
        if (id < 1 || id > std::ssize(ResourcefulPoints)) continue;
        const auto& [letter, offset] = ResourcefulPoints[id - 1];
        const auto label = UIBMLabel::Create({.text = letter, .color = LetterColor, .anchor = Anchor::BottomLeft});
        _letters.push_back(addChild(label, {.at = size().center() + offset, .scale = 0.55f}));
    }
}

void BattleMiniMap::_AddYellowSignal(const MiniMapSignal& kind, Vec2 point, float radius) {
    using namespace Actions;
    const float unit = 2 * radius / kind.ringSize;
    const float start = std::max(kind.startScale * unit, kind.minStartScale);
    const auto signal = _signals->addChild(Node::create(), point);
    const Action addRing = callWith([=](Node& node) {
        const auto ring = node.addChild(Sprite::create("#mini_map_tips_02.png"), {.scale = start});
        ring->setColor(kind.color);
        ring->runAction(sequence({scaleTo(kind.ringTime, kind.endScale * unit), fadeOut(0.1f), removeSelf()}));
    });
    const Action cycle = sequence({repeat(sequence({delay(kind.gap), addRing}), 3), delay(kind.pause)});
    signal->runAction(sequence({repeat(cycle, kind.cycles), removeSelf()}));
}
