// A short text at the centre of the screen that pops in, stays a while and fades out by itself.
#pragma once

#include <string_view>

class Node;

class Toast {
public:
    static constexpr float LENGTH_SHORT = 1.5f;
    static constexpr float LENGTH_LONG = 5;
    static constexpr std::string_view NodeName = "ToastNode";

    // `text` is a localisation key or a ready text. Without a `scene` it shows on the running one.
    static void show(std::string_view text, float duration = LENGTH_SHORT, Node* scene = nullptr);
};

void G_ToastShow(std::string_view text, float duration = Toast::LENGTH_SHORT, Node* scene = nullptr);
