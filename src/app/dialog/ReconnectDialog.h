// Marks the running scene while a link is being restored. If that takes a while, a small spinner explains why the other
// players stand still. Neither the marker nor the spinner blocks touches.
#pragma once

class ReconnectDialog {
public:
    // Also closes the busy sign: the reply it waits for will not come.
    static void show();
    static void hide();
    static bool isShown();

    // Only the spinner: the server is late with an answer, but the link may be fine.
    static void showSign();
    static void hideSign();

    // The link is being restored, or the server is late with an answer.
    static bool isWaiting();
};
