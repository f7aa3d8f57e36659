// A help page over the running scene: a title, and a description that scrolls if it is long. Only its cross and the
// back key close it.
//     std::make_shared<HelpLayer>("vip_description", i18n::text("vip_help_tips"))->popup();
#pragma once

#include <string>

#include "varogame/LocalText.h"
#include "varogame/TouchLayer.h"

class HelpLayer : public TouchLayer {
public:
    // The description is shown as it is, and may carry the rich label's markup.
    HelpLayer(const LocalText& title, const std::string& describe);

    void popup();

private:
    void addTitle(const LocalText& title);
};
