// A light box with a guide's description, positioned by its center.
#pragma once

#include "engine/Node.h"
#include "varogame/LocalText.h"

class GuideDescBox : public Node {
public:
    static std::shared_ptr<GuideDescBox> create(const LocalText& desc) { return std::make_shared<GuideDescBox>(desc); }

    explicit GuideDescBox(const LocalText& desc);
};
