// Keys for the touch controls on a desktop, and the caps that show them. On a phone all of this does nothing.
#pragma once

#include <functional>
#include <initializer_list>

#include "engine/Node.h"

namespace DesktopKeys {

// A control has its keys only while a tap would reach it, so that they rest under a dialog.
bool AreHeardBy(const Node& control);

// `handler` hears the first of the keys go down, and then that key go up, whatever has become of the control.
void Bind(Node& control, std::initializer_list<Key> keys, std::function<void(bool pressed)> handler);

void AddCap(Node& control, Key key, Vec2 at);
// Both, for a control that only wants to know that its key was pressed.
void AddShortcut(Node& control, Key key, Vec2 cap, std::function<void()> onPress);
void AddLeftButtonCap(Node& control, Vec2 at);

} // namespace DesktopKeys
