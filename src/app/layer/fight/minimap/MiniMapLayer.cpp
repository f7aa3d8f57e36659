#include "app/layer/fight/minimap/MiniMapLayer.h"

#include "app/events/ClassicMapEvents.h"
#include "app/events/ClassicPlayerEvents.h"
#include "app/layer/fight/minimap/MiniBoomLayer.h"
#include "app/layer/fight/minimap/MiniMapGasLayer.h"
#include "app/layer/map/MapLayer.h"
#include "app/manager/GameManager.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "app/messages_cn/replicateitem/ReplicateitemMessages.h"
#include "app/model/player/Player.h"
#include "app/model/player/PlayerMovement.h"
#include "app/ui/Layout.h"
#include "app/utility/Sound.h"
#include "app/utility/UserInfo.h"
#include "engine/Actions.h"
#include "engine/Director.h"
#include "engine/Find.h"
#include "engine/Shapes.h"
#include "engine/Sprite.h"
#include "engine/ui/ClipRect.h"
#include "game/ui/battle/map/MiniMapMarks.h"

namespace classic {
namespace {

constexpr float MiniMapEdge = 10;
constexpr int MiniMapOpacity = 180;
constexpr int FramesBetweenPlaces = 10;
constexpr float SignalPoint = 3; // the radius of a signal for something without one
constexpr float BountyTime = 3, NoFlashTime = 5;
constexpr Color ChickenColor{255, 230, 33};

enum AlertType { NewZone = 1, Airdrop, Bounty, PartnerAttacked };

const MiniMapSignal* signalOf(int type) {
    // The pause makes up for the time that the rings have taken.
    static const std::map<int, MiniMapSignal> Signals{
        {NewZone, {4, 2, 1, 80, 2, 0.2F, 0.15F, 0.45F, Colors::White}},
        {Airdrop, {1, 0, 3, 58, 4, 0.5F, 0.2F, 0.6F, Colors::White}},
        {Bounty, {1, 0, 3, 58, 2, 0.5F, 0.2F, 0.6F, Colors::Red}},
        {PartnerAttacked, {2, 1, 1, 80, 4, 0.2F, 0.15F, 0.45F, Colors::Red}},
    };
    return findIn(Signals, type);
}

std::string_view signPicture(int64_t userId) {
    return userId == UserInfo::getUserId() ? "#ui_map_my_sign.png" : "#ui_map_parter_sign.png";
}

// An area may begin a little outside the map, and end as far within it.
float movedInside(float center, float extent, float mapExtent) {
    constexpr float Margin = 70;
    return std::max(std::min(center, mapExtent - Margin - extent / 2), extent / 2 - Margin);
}

std::shared_ptr<Node> dashedCircle(float radius) {
    constexpr float DashLength = 1.5F, DashWidth = 4;
    const auto circle = Shapes::create();
    constexpr float MostDashes = 1000;
    const float steps = std::min(radius / DashLength, MostDashes);
    const auto corner = [=](int step) { return Vec2::fromAngle(static_cast<float>(step) * 2 * Pi / steps) * radius; };
    for (int step = 1; step < static_cast<int>(steps); step += 2) {
        circle->addLine(corner(step), corner(step + 1), ChickenColor, DashWidth);
    }
    return circle;
}

} // namespace

MiniMapLayer::MiniMapLayer() {
    const auto picture = Sprite::create(fmt::format("map_d/littleMap_{}.png", GameManager::getMapId()));
    picture->setOpacity(MiniMapOpacity);
    setSize(picture->size());
    setPosition(
        {MiniMapEdge + (isIphoneX() ? iphonexBangHeight : 0), Director::size().height - height() - MiniMapEdge});
    _ratio = height() / GameManager::getMapContentSize().height;

    _map = addChild(ClipRect::create(size()));
    _map->addChild(picture, size().center());
    _map->addChild(std::make_shared<MiniMapGasLayer>(_ratio));
    _map->addChild(std::make_shared<MiniBoomLayer>(_ratio));
    addSigns();
    _planes = _map->addChild(Node::create(size()));
    _signals = addChild(Node::create());
}

MiniMapLayer::~MiniMapLayer() = default;

std::shared_ptr<Sprite> MiniMapLayer::addSign(std::string_view picture) {
    const auto sign = _map->addChild(Sprite::create(picture));
    sign->setVisible(false);
    return sign;
}

void MiniMapLayer::addSigns() {
    if (GameManager::isSingleMode()) {
        const int64_t self = UserInfo::getUserId();
        _signs[self].sprite = addSign(signPicture(self));
        _watched = addSign("#ui_map_parter_sign.png");
        return;
    }
    for (const auto& [userId, info] : GameManager::getPartnersInfo()) {
        _signs[userId].sprite = addSign(signPicture(userId));
    }
}

void MiniMapLayer::onEnterTransitionFinish() {
    BaseLayer::onEnterTransitionFinish();
    listen();
    // A spectator isn't a player of the match.
    if (GameManager::IsSpectateing()) removeSign(UserInfo::getUserId());
}

void MiniMapLayer::listen() {
    pushEventListener<ADD_ALERT_SIGNAL>(this, &MiniMapLayer::receiveAlertSignal);
    pushEventListener<SHOW_PARTER_ATTACKED>(
        [this](const SHOW_PARTER_ATTACKED& attack) { receivePartnerAttacked(attack.userId); });
    pushEventListener<REMOVE_PARTNER_SIGN>([this](const REMOVE_PARTNER_SIGN& gone) { removeSign(gone.userId); });
    pushEventListener<ADD_AIRDROP_PLANE>(
        [this](const ADD_AIRDROP_PLANE& plane) { addAirdropFlight(*_planes, *plane.data, _ratio, true); });
    pushEventListener<ADD_AIRDROP_TIP>(this, &MiniMapLayer::receiveAirdropTip);
    // For a box that was opened, also while the link was down.
    const auto removeAirdrop = [this](int key) {
        if (const auto box = _airdrops.extract(key)) box.mapped()->removeFromParent();
    };
    pushEventListener<REMOVE_AIRDROP_TIP>([=](const REMOVE_AIRDROP_TIP& box) { removeAirdrop(box.key); });
    pushEventListener<GC_REMOVE_ITEM>([=](const GC_REMOVE_ITEM& item) { removeAirdrop(item.key); });
    pushEventListener<GC_REWARD>(this, &MiniMapLayer::receiveReward);
    pushEventListener<ADD_CHICKEN_AREA>(this, &MiniMapLayer::receiveChickenArea);
    pushEventListener<REMOVE_CHICKEN_AREA>([this] {
        if (_chickenArea) std::exchange(_chickenArea, nullptr)->removeFromParent();
    });
}

void MiniMapLayer::update(float /*dt*/) {
    if (GameManager::getFrame() % FramesBetweenPlaces != 0) return;
    updateWatched();
    for (auto& [userId, sign] : _signs) updateSign(GameManager::getPlayer(userId), sign);
}

void MiniMapLayer::place(Sprite& sign, Vec2 point, float radian) const {
    sign.setPosition(point * _ratio);
    sign.setRotation(360 - toDegrees(radian));
    sign.setVisible(true);
}

void MiniMapLayer::updateWatched() {
    if (!GameManager::IsBrawlSolo()) return;
    const Player* player = GameManager::getPlayer(GameManager::getObserveUserId());
    if (player && player->IsAlive()) place(*_watched, player->Movement().CurrPos(), player->Movement().MoveRadian());
}

// A dead player stays marked where he fell; a player who hasn't jumped yet is shown at the plane.
void MiniMapLayer::updateSign(const Player* player, Sign& sign) {
    if (!player) {
        if (sign.isDead) return;
        const MapLayer* map = GameManager::getMapLayer();
        const MapLayer::Plane* plane = map ? map->GetPlane() : nullptr;
        if (plane) place(*sign.sprite, plane->curPos, plane->radius);
    } else if (player->IsAlive()) {
        if (std::exchange(sign.isDead, false)) sign.sprite->setPicture(signPicture(player->UserId()));
        place(*sign.sprite, player->Movement().CurrPos(), player->Movement().MoveRadian());
    } else if (!std::exchange(sign.isDead, true)) {
        sign.sprite->setPicture("#ui_map_dead_sign.png");
        place(*sign.sprite, player->Movement().CurrPos(), 0);
    }
}

void MiniMapLayer::removeSign(int64_t userId) {
    if (const auto sign = _signs.extract(userId)) sign.mapped().sprite->removeFromParent();
}

void MiniMapLayer::receiveAlertSignal(const ADD_ALERT_SIGNAL& alert) {
    if (const MiniMapSignal* signal = signalOf(alert.type)) {
        addMiniMapSignal(*_signals, *signal, alert.position * _ratio, alert.radius);
    }
}

void MiniMapLayer::receivePartnerAttacked(int64_t userId) {
    using namespace Actions;
    const Player* player = GameManager::getPlayer(userId);
    const auto found = _signs.find(userId);
    if (!player || found == _signs.end() || found->second.isFlashing) return;
    found->second.isFlashing = true;
    found->second.sprite->runAction(repeat(sequence({tintTo(0.3F, Colors::Red), tintTo(0.2F, Colors::White)}), 3));
    receiveAlertSignal({player->Movement().CurrPos(), SignalPoint, PartnerAttacked});
    after(NoFlashTime, [this, userId] {
        if (const auto sign = _signs.find(userId); sign != _signs.end()) sign->second.isFlashing = false;
    });
}

void MiniMapLayer::receiveAirdropTip(const ADD_AIRDROP_TIP& box) {
    if (_airdrops.contains(box.key)) return;
    receiveAlertSignal({{box.x, box.y}, SignalPoint, Airdrop});
    _airdrops[box.key] =
        _map->addChild(Sprite::create(fmt::format("#mini_box_tip_{}.png", box.id)), Vec2{box.x, box.y} * _ratio);
}

void MiniMapLayer::receiveReward(const GC_REWARD& bounty) {
    using namespace Actions;
    const Vec2 point{bounty.x, bounty.y};
    const auto mark = addChild(Sprite::create("#ui_revenge.png"), point * _ratio);
    mark->runAction(sequence({delay(BountyTime), removeSelf()}));
    receiveAlertSignal({point, mark->width() / 2, Bounty});
}

void MiniMapLayer::receiveChickenArea(const ADD_CHICKEN_AREA& area) {
    const Size field = GameManager::getMapContentSize();
    const Vec2 center{movedInside(area.x, area.width, field.width), movedInside(area.y, area.height, field.height)};
    if (_chickenArea) _chickenArea->removeFromParent();
    _chickenArea = _map->addChild(dashedCircle(area.width / 2 * _ratio), center * _ratio);
    playEffect(localSound("effect_chicken_show"));
}

} // namespace classic
