#include "app/dialog/NoviceSignDialog.h"

#include "app/layer/promotion/SignDayState.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "engine/Actions.h"
#include "engine/Sprite.h"
#include "varogame/LocalText.h"

namespace {
using namespace SignDayState;

constexpr int HeroDay = 7;
constexpr Size HeroTile{221, 373};
constexpr float FirstColumn = -282, NoviceColumn = 166, NoviceRow = 97;

constexpr std::array<Vec2, SignInBoard::DayCount> ItmePos{{{FirstColumn, NoviceRow},
                                                           {FirstColumn + NoviceColumn, NoviceRow},
                                                           {FirstColumn + 2 * NoviceColumn, NoviceRow},
                                                           {FirstColumn, -NoviceRow},
                                                           {FirstColumn + NoviceColumn, -NoviceRow},
                                                           {FirstColumn + 2 * NoviceColumn, -NoviceRow},
                                                           {FirstColumn + 2 * NoviceColumn + 202, 0}}};
} // namespace

NoviceSignDialog::NoviceSignDialog(Data data)
    : SignInBoard(std::move(data), {"#novice_sign_title.png", 810, ItmePos, 40}) {
    showAllDays();
}

void NoviceSignDialog::changeItem(int day) {
    showDay(day);
    if (Node* stamp = _tiles[day - 1]->childByName("received")) {
        stamp->setScale(2.5f);
        stamp->runAction(Actions::scaleTo(0.2f, 1));
    }
}

LocalText NoviceSignDialog::titleOf(int day) const { return {"accumulate", {day}}; }

Size NoviceSignDialog::sizeOf(int day) const { return day == HeroDay ? HeroTile : TileSize; }

void NoviceSignDialog::addReward(Node& tile, int day, const record::BoxItem& item) {
    if (day != HeroDay) return SignInBoard::addReward(tile, day, item);
    const auto hero = tile.addChild(Sprite::create(fmt::format("#role_{}.png", item.id)),
                                    {.at = tile.size().center(), .scale = 0.58f});
    const int state = _items[day - 1].state;
    if (state == Received || state == Missed) hero->setOpacity(128);
}

void NoviceSignDialog::claim() { SendCG_GET_ROOKIE_REWARD(); }
