// The back key, which is Escape on a desktop. All screens react to its release, so that one press reaches only one.
#pragma once

#include <functional>
#include <type_traits>
#include <utility>

class Node;

// Sets the node's only key handler. The key goes from the front backwards, until a handler returns true or is void.
void onBackKey(Node& node, std::function<bool()> handler);
template <class Handler>
requires std::is_void_v<std::invoke_result_t<Handler&>>
void onBackKey(Node& node, Handler handler) {
    onBackKey(node, [handler = std::move(handler)]() mutable {
        handler();
        return true;
    });
}
