#include "app/layer/luckdraw/components/LuckDrawBoard.h"

#include "app/events/ShopEvents.h"
#include "app/layer/luckdraw/data/LuckDrawDataManager.h"
#include "app/manager/EventManager.h"
#include "app/utility/Sound.h"
#include "engine/Actions.h"
#include "engine/Log.h"
#include "engine/Sprite.h"

namespace {
constexpr float SlotRadius = 137;
constexpr float SlotStep = 360.f / LuckDrawBoard::Slots;
constexpr float DiscSide = 400;
constexpr float WaitingTurn = 1440, WaitingTime = 2;
constexpr int WaitingTurns = 5;
constexpr float LandingTurn = 1080, LandingTime = 5;
constexpr float ShortestTick = 0.07f;

// Clockwise from the top, from -144 to 180 degrees.
float slotAngle(int slot) {
    const float angle = static_cast<float>(slot - 1) * SlotStep;
    return angle > 180 ? angle - 360 : angle;
}
} // namespace

LuckDrawBoard::LuckDrawBoard() {
    _disc = addChild(Node::create());
    _disc->addChild(Sprite::create("#luck_draw_board.png"), -1)->setSize({DiscSide, DiscSide});
    for (int slot = 1; slot <= Slots; ++slot) {
        const float angle = slotAngle(slot);
        _items[slot - 1] =
            _disc->addChild(std::make_shared<LuckDrawItem>(),
                            Vec2{std::sin(toRadians(angle)) * SlotRadius, std::cos(toRadians(angle)) * SlotRadius});
        _items[slot - 1]->setRotation(angle);
    }
    listen<LUCK_REFRESH>(this, &LuckDrawBoard::reloadBoard);
    listen<LUCK_DRAW_MULTI_ITEM>(this, &LuckDrawBoard::receiveMultiBoardItem);
    scheduleUpdate([this](float dt) {
        _sinceTick += dt;
        tick();
    });
}

void LuckDrawBoard::reloadBoard() {
    _slots.clear();
    int slot = 0;
    for (const LuckDrawEntry& entry : LuckDrawDataManager::getInstance().getBoardData()) {
        if (slot == Slots) break;
        _items[slot]->reloadData(entry);
        _slots[entry.id] = ++slot;
    }
}

void LuckDrawBoard::receiveMultiBoardItem(const LUCK_DRAW_MULTI_ITEM& event) {
    if (event.index >= 1 && event.index <= Slots) _items[event.index - 1]->reloadData(*event.itemData);
}

void LuckDrawBoard::receiveRotate() {
    LuckDrawDataManager::getInstance().isDrawing = true;
    _disc->stopAllActions();
    _disc->runAction(Actions::repeat(Actions::rotateBy(WaitingTime, WaitingTurn), WaitingTurns));
}

void LuckDrawBoard::receiveLuckDrawAction(int endId) {
    const auto slot = _slots.find(endId);
    if (slot == _slots.end()) logInfo("[LuckDrawBoard] no slot shows the prize {}", endId);
    // If no slot has the prize, the disc stops between two slots, so that it shows no wrong prize.
    const float angle = slot == _slots.end() ? SlotStep / 2 : slotAngle(slot->second);
    _disc->stopAllActions();
    const float start = std::fmod(std::fmod(_disc->rotation(), 360.f) + 360, 360.f);
    _disc->setRotation(start);
    _lastPeg = static_cast<int>(start / SlotStep);
    _disc->runAction(Actions::ease(Ease::ExponentialOut, Actions::rotateBy(LandingTime, LandingTurn - angle - start)));
}

void LuckDrawBoard::stopRoatate() { _disc->stopAllActions(); }

void LuckDrawBoard::celebrate(int endId) {
    const auto slot = _slots.find(endId);
    if (slot == _slots.end()) return;
    for (const auto& item : _items) item->setZ(0);
    LuckDrawItem& won = *_items[slot->second - 1];
    won.setZ(1);
    won.flash();
    won.multiData();
}

// The pointer rattles over the pegs between the places.
void LuckDrawBoard::tick() {
    const int peg = static_cast<int>(std::floor(_disc->rotation() / SlotStep + 0.5f));
    if (std::exchange(_lastPeg, peg) == peg || _sinceTick < ShortestTick) return;
    _sinceTick = 0;
    playEffect("music/luck/tick.wav");
}
