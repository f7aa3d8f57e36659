// Marks the running scene while a link is being restored. When that takes a while, a small turning sign explains why
// people stand still. Neither takes a touch.
#pragma once

class ReconnectDialog {
public:
    // A new marker closes the busy sign, whose reply will not come.
    static void show();
    static void hide();
    static bool isShown();

    // The sign alone, for a server that owes an answer on a link that may be good.
    static void showSign();
    static void hideSign();
};
