// Keys for the touch controls on a desktop, and the caps that show them. In a fight a control that has its key leaves
// the mouse's clicks to the gun (see `FightMouse`). On a phone all of this does nothing.
#pragma once

#include <functional>
#include <initializer_list>

#include "engine/Node.h"
#include "varogame/LocalText.h"

namespace DesktopKeys {

// For a hint that names keys, such as "Press {R} to reload": the letters that the player's keyboard shows on them.
TextOptions Letters();

// Whether the control's keys work: only while a tap would reach the control, so not under a dialog.
bool AreHeardBy(const Node& control);

// `handler` is called when the first of the keys goes down, and when that key goes up, whatever happens to the control.
void Bind(Node& control, std::initializer_list<Key> keys, std::function<void(bool pressed)> handler);

inline constexpr int CapZ = 10; // within its control
void AddCap(Node& control, Key key, Vec2 at);
// For a control that only wants to know that its key was pressed; with a cap, or without.
void AddShortcut(Node& control, Key key, Vec2 cap, std::function<void()> onPress);
void AddShortcut(Node& control, Key key, std::function<void()> onPress);
void AddLeftButtonCap(Node& control, Vec2 at);
// W A S D on a stick's ring; in a fight they come together as on a keyboard while `StepBack` hides the ring.
void AddMoveCaps(Node& stick, Vec2 middle, float reach, bool inFight);

// Marks a control that has no key, but mustn't catch a shot either. Controls with keys are marked already.
void LeaveClicks(Node& control);
bool LeavesClicks(const Node& node);

// Fades this part of a control to `opacity` while the player uses the mouse, so that the fight behind it can be seen;
// the key cap stays. No other action may fade the part.
void StepBack(Node& part, int opacity = 0);
inline constexpr int BehindIcon = 170; // for what must still be read

} // namespace DesktopKeys
