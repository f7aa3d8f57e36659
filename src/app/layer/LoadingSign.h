// The busy sign: a spinner that swallows every touch while requests are under way. It counts them, and stays until
// the last one is done or its scene is replaced.
#pragma once

#include <string_view>

class Node;

class LoadingSign {
public:
    static constexpr std::string_view NodeName = "loadingSign";

    // `requesting` shows a panel with a text instead of the spinner; a sign that is already up keeps its look.
    static void show(Node* scene = nullptr, bool requesting = false);
    // These three act on the running scene.
    static void hide();
    static void close();
    static bool isShown();
};

inline void G_ShowLoadSign() { LoadingSign::show(); }
inline void G_HideLoadSign() { LoadingSign::hide(); }
