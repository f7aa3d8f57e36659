// The rules of the lucky wheel, as a text that scrolls. Only the close button closes it.
#pragma once

#include "game/ui/dialog/Dialog.h"

class HelpDialog : public Dialog {
public:
    // Whether the text is shown as it stands or read as the kit's markup.
    enum class Body { Plain, Markup };

    static std::shared_ptr<HelpDialog> Create(Body body = Body::Plain);

    explicit HelpDialog(Body body);

private:
    void _OnClickSpace() override {}
};
