// The back key, which is Escape on a desktop. Screens answer it when it is let go, all of them, so that one press never
// reaches two.
#pragma once

#include <functional>

class Node;

// The frontmost handler that answers true ends it. A node has one key handler: this is it.
void onBackKey(Node& node, std::function<bool()> handler);
