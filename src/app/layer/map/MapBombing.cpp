#include "app/layer/map/MapBombing.h"

#include "app/events/ClassicMapEvents.h"
#include "app/manager/GameManager.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "app/model/player/Player.h"
#include "app/model/player/PlayerMovement.h"
#include "app/ui/FrameRuns.h"
#include "app/utility/Sound.h"
#include "app/utility/UserInfo.h"
#include "engine/Actions.h"
#include "engine/Sprite.h"

namespace classic {
namespace {

using namespace Actions;

constexpr float BombMargin = 50; // to the sides of the area
constexpr Vec2 BombStart{30, 200};
constexpr float BombFallTime = 0.37F;
constexpr float BombBlastScale = 1.8F;
constexpr Vec2 BombBlastFoot{0.5F, 0.21F}; // the middle of the blast's area in its picture
constexpr Vec2 BombBlast{0, 50};           // from where it lands
constexpr float BombEarshot = 800;         // on the screen

} // namespace

void MapBombing::receiveBoomReady(const GC_BOMB_AREA_READY& area) {
    EventManager::dispatchEvent(
        ADD_BOOM_AREA{.centerPos = {area.x, area.y}, .radius = static_cast<float>(area.radius)});
    _map.after(area.countDown, [this, area] { shell(area); });
}

void MapBombing::shell(const GC_BOMB_AREA_READY& area) {
    if (area.bombNumber <= 0) return EventManager::dispatchEvent(REMOVE_BOOM_AREA{});
    const auto edge = [&](float center, float side) {
        return static_cast<int>(std::floor(center + side * (static_cast<float>(area.radius) - BombMargin)));
    };
    GameManager::setBombSeed();
    constexpr int MostBombs = 500;
    const int count = std::min(area.bombNumber, MostBombs);
    const auto left = std::make_shared<int>(count);
    for (int i = 0; i < count; ++i) {
        // Every client must draw these numbers in the same order.
        const int x = GameManager::getBombRandom(edge(area.x, -1), edge(area.x, 1));
        const int y = GameManager::getBombRandom(edge(area.y, -1), edge(area.y, 1));
        const float wait = static_cast<float>(GameManager::getBombRandom(50, 4200)) / 1000;
        const Vec2 target{x, y}, start = target + BombStart;
        const auto bomb = _map.DynamicLayer().addChild(
            Sprite::create("#bomb.png"), {.at = start, .anchor = Anchor::Bottom, .z = GameManager::getZorder(start.y)});
        bomb->setRotation(8);
        bomb->setVisible(false);
        bomb->runAction(sequence({delay(wait), show(), ease(Ease::SineIn, moveTo(BombFallTime, target)),
                                  call([this, left, target, bomb = bomb.get()] {
                                      land(*bomb, target);
                                      if (--*left == 0) EventManager::dispatchEvent(REMOVE_BOOM_AREA{});
                                  })}));
    }
}

void MapBombing::land(Node& bomb, Vec2 target) const {
    bomb.setScale(BombBlastScale);
    bomb.setRotation(0);
    bomb.setAnchor(BombBlastFoot);
    bomb.setPosition(target + BombBlast);
    bomb.runAction(sequence({playRun("bomb_effect", 0.1F), removeSelf()}));

    if (judgeIsBoomSelf(target + BombBlast)) SendCG_BOMB_HIT({.userId = UserInfo::getUserId()});
    const Player* followed = GameManager::getDisplayPlayer();
    if (followed && followed->Movement().CurrPos().distanceTo(target) < BombEarshot / _map.scale()) {
        playEffect(localSound("effect_bombing"));
    }
}

bool MapBombing::judgeIsBoomSelf(Vec2 point) const {
    constexpr Rect Blast{-125, -40, 250, 90};
    const Player* self = GameManager::getControlPlayer();
    return self && self->IsAlive() && Rect{point + Blast.origin(), Blast.size()}.contains(self->Movement().CurrPos());
}

} // namespace classic
