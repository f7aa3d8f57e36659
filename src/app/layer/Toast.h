// A short text at the center of the screen, or above an open dialog, that pops in, stays a while and fades out by
// itself.
#pragma once

#include <string_view>

#include "varogame/LocalText.h"

class Node;
class Scene;

class Toast {
public:
    static constexpr float LENGTH_SHORT = 1.5f;
    static constexpr float LENGTH_LONG = 5;
    static constexpr std::string_view NodeName = "ToastNode";

    // Without a `scene` it shows on the running one.
    static void show(const LocalText& text, float duration = LENGTH_SHORT, Node* scene = nullptr);
    // For a match whose hero stands in the middle of the screen: toasts show above him.
    static void keepMiddleFree(Scene& match);
};

void G_ToastShow(const LocalText& text, float duration = Toast::LENGTH_SHORT, Node* scene = nullptr);
