// The frame of every dialog that isn't one of the village's wooden boards: a cream card under a red title bar, for dark
// lettering without a rim.
//
//     const auto card = addChild(DialogFrame::create({712, 502}, "Tips"));
//     DialogFrame::addClose(*card, [this] { removeFromParent(); });
#pragma once

#include "engine/NineSlice.h"
#include "varogame/Look.h"
#include "varogame/UIButton.h"

namespace DialogFrame {
inline constexpr TextStyle Heading{30, Palette::Ink, 0};
inline constexpr TextStyle Body{24, Palette::Ink, 0};
inline constexpr TextStyle Note{20, Palette::Slate, 0};
// Backgrounds on the card, for things that belong together, and for their price.
inline constexpr Color Panel = Color::hex(0xe4f0fa);
inline constexpr Color Foot = Color::hex(0xbcd8ee);

// The area between the title bar and the lower rim, from the card's center.
Rect field(Size card);

// Named "dialogCard"; its origin is its lower left corner.
std::shared_ptr<NineSlice> create(Size size, const LocalText& title = {});
inline constexpr float BarMiddle = 26; // below the card's upper edge
void addTitle(Node& card, const LocalText& title, float fontSize = Heading.size, float barMiddle = BarMiddle);
// At the card's corner, named "close".
std::shared_ptr<UIButton> addClose(Node& card, TapHandler onTap = {});

// --- For white lettering, with the title bar inside the card's edge and the cross at the bar's end. Places count from
// the card's middle.

void addBlueField(Node& card, Size size, float y = 0);
void addBar(Node& card, const LocalText& title, Size size, float y, float outline = 2, float titleDrop = 0);
std::shared_ptr<UIButton> addClose(Node& card, Vec2 place, TapHandler onTap = {});
} // namespace DialogFrame
