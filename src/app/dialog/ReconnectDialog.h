// Marks the running scene while a link is being restored. The marker draws nothing and takes no touch.
#pragma once

class ReconnectDialog {
public:
    // A new marker closes the busy sign, whose reply will not come.
    static void show();
    static void hide();
    static bool isShown();
};
