// The stack of pages over a lobby, and what these and other screens tell the hub below them. A page needn't know which
// lobby it is in; if it leaves the screen by itself, it is taken off the stack, and the page below is shown again.
#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "app/utility/ClassName.h"
#include "engine/Signal.h"

class Node;
class StackView;

namespace G_ViewManager {

// Sets the node that holds the pages, and begins with none. Without such a node, the running scene holds them.
void SetMainView(Node& view);
// The pages and dialogs below the new one are hidden until it goes.
void Push(std::shared_ptr<StackView> view);
// The first page of a lobby that consists of pages. The functions below don't remove it.
void PushRoot(std::shared_ptr<StackView> view);
// Removes the page on top; without one it does nothing.
void Pop();
// Puts the page in the place of the one on top, without showing what lies below.
void Replace(std::shared_ptr<StackView> view);
// Removes every page but the root.
void PopToRoot();
// Puts a dialog over the pages. It closes by itself, at the latest with the scene.
void Add(std::shared_ptr<Node> dialog);
// The page on top, or else the node that holds the pages. A dialog that is added to it goes with it.
Node& ViewHead();
// The class of the page on top, "" without one.
std::string ViewName();
// These are null without such a page.
StackView* Top();
StackView* Find(std::string_view className);
template <class Page>
Page* Find() {
    return static_cast<Page*>(Find(className(typeid(Page))));
}
// For StackView alone: the page has left the screen.
void Forget(const StackView& view);

// While it is off, the hub's stick and keys don't move the player.
void EnableController(bool enabled);
// The controls are off for as long as somebody holds such a connection; a node can `keep` it.
Connection HoldController();
bool IsControllerEnabled();

} // namespace G_ViewManager
