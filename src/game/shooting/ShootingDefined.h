// What all of the shooting range shares: the measures of its field, its kinds of items, shops and tickets.
#pragma once

#include <memory>

#include "game/ui/shop/ShopDefined.h"

class Node;
class ShootingShopItemVM;
class UIButton;
struct LocalText;

namespace ShootingDefined {

// Everything on the field moves by one such step a frame, however long the frame was.
inline constexpr float Tick = 0.016f;
// Of the field, in points.
inline constexpr float Width = 910;
inline constexpr float Height = 693;

enum class LevelState { None = 1, Target, Beat };

namespace ShopTypes {
inline constexpr int Integral = 1;
inline constexpr int Silver = 2;
inline constexpr int Gold = 3;
} // namespace ShopTypes

// As in `itemType`, `costType` and `rewardItemType`.
namespace ItemTypes = ShopDefined::ItemTypes;

// The picture of a kind of ticket; "" for any other kind.
const char* TicketPicture(int type);
// How many the player has; 0 of any other kind.
int TicketCount(int type);
// The ticket and how many of them, centred on its position.
std::shared_ptr<Node> CreatePrice(const ShootingShopItemVM& vm, float iconScale, float numberScale);
// "50 points"; meant for a kind that has a picture.
LocalText TicketText(int type, int count);
// Toasts which ticket is short.
void ShowNotEnoughTips(int type);

const char* ShopTitle(int shopType);

// Fills the screen behind the play field.
std::shared_ptr<Node> CreateBackdrop();
// Where the range's pages stand: a node in the middle of the screen, laid out about its origin for a screen of 1334 by
// 750 points, and smaller on a narrower one.
std::shared_ptr<Node> CreateStage();

// The dark ground of the tries and lives that are left.
std::shared_ptr<Node> createCountBar();

struct ShopRoot {
    std::shared_ptr<Node> node; // in its place under the purse; its origin is the frame's centre
    std::shared_ptr<UIButton> closeButton;
};
// The frame of a ticket shop and of the rules.
ShopRoot CreateShopRoot(const LocalText& title);

// The picture for a shop's cell, placed by its centre; null for a kind without one.
std::shared_ptr<Node> CreateShopItem(const ShootingShopItemVM& vm);
bool IsOwn(const ShootingShopItemVM& vm);

} // namespace ShootingDefined
