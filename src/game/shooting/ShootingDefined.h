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
// How many tickets of this kind the player has; 0 for any other kind.
int TicketCount(int type);
// The ticket and the price, centered on the node's position.
std::shared_ptr<Node> CreatePrice(const ShootingShopItemVM& vm, float iconScale, float numberScale);
// "50 points"; meant for a kind that has a picture.
LocalText TicketText(int type, int count);
// Shows a toast that names the missing ticket.
void ShowNotEnoughTips(int type);

const char* ShopTitle(int shopType);

// Fills the screen behind the play field.
std::shared_ptr<Node> CreateBackdrop();
// The node for the range's pages. It is in the middle of the screen, and its layout is made for a screen of 1334 by 750
// points. On a narrower screen it shrinks.
std::shared_ptr<Node> CreateStage();

// The dark background for the number of tries or lives left.
std::shared_ptr<Node> createCountBar();

struct ShopRoot {
    std::shared_ptr<Node> node; // already placed under the purse; its origin is the frame's center
    std::shared_ptr<UIButton> closeButton;
};
// The frame of a ticket shop and of the rules.
ShopRoot CreateShopRoot(const LocalText& title);

// The picture for a shop's cell, placed by its center; null for a kind without one.
std::shared_ptr<Node> CreateShopItem(const ShootingShopItemVM& vm);
bool IsOwn(const ShootingShopItemVM& vm);

} // namespace ShootingDefined
