// The back key, which is Escape on a desktop. Screens answer it when it is let go, all of them, so that one press never
// reaches two.
#pragma once

#include <functional>
#include <type_traits>
#include <utility>

class Node;

// The frontmost handler that answers true, or has no answer, ends it. A node has one key handler: this is it.
void onBackKey(Node& node, std::function<bool()> handler);
template <class Handler>
requires std::is_void_v<std::invoke_result_t<Handler&>>
void onBackKey(Node& node, Handler handler) {
    onBackKey(node, [handler = std::move(handler)]() mutable {
        handler();
        return true;
    });
}
