// The stack of pages over the main view, and what these and other screens tell the hub below them.
#pragma once

#include <memory>
#include <string>

#include "engine/Signal.h"

class Node;
class StackView;

namespace G_ViewManager {

// The node that holds the pages and dialogs; without one, the running scene does.
void SetMainView(Node& view);
// The pages below the new one are hidden until it goes.
void Push(std::shared_ptr<StackView> view);
// Removes the page on top; without one it does nothing.
void Pop();
// Puts a dialog over the pages. It goes by itself, at the latest with the main view.
void Add(std::shared_ptr<Node> dialog, int z = 0);
// The page on top, or else what holds the pages. A dialog that is added to it goes with it.
Node& ViewHead();
// The class of the page on top, "" without one.
std::string ViewName();
// Removes every page. The main view calls it as it is left.
void OnExit();

// While it is off, the hub's stick and keys don't move the player.
void EnableController(bool enabled);
// Off for as long as the connection is held, whatever others do; a node `keep`s it.
Connection HoldController();
bool IsControllerEnabled();

} // namespace G_ViewManager
