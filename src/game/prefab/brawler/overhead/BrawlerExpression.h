// The emotes that a battle player sends: an animation over the head, with a sound for those nearby.
#pragma once

#include "game/esc/BaseElement.h"

class BrawlerExpression : public BaseElement {
public:
    BrawlerExpression() : BaseElement("BrawlerExpression") {}

private:
    void AddElementCompoent(component::Element& elementC) override;
    // Replaces an emote that is still playing. An unknown id shows nothing.
    void _OnPlay(int emojiId);

    std::shared_ptr<Node> _holder;
};
