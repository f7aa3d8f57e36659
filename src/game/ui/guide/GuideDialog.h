// A card on which the guide character says one thing, for the key-point guide. It takes no touches itself; with a mask,
// only the buttons given to `AddButton` can be touched. It covers the screen wherever its parent stands.
#pragma once

#include <vector>

#include "engine/Node.h"
#include "varogame/LocalText.h"

class GuideDialog : public Node {
public:
    // The text may hold markup (RichLabel.h).
    static std::shared_ptr<GuideDialog> Create(const LocalText& text);

    explicit GuideDialog(const LocalText& text);

    void AddMask();
    // `node` stays bright and usable. When all such nodes are gone, the mask blocks nothing.
    void AddButton(Node& node);
    // Relative to the screen's center; the card stays within the screen.
    void SetPos(float x, float y);
    void Destory(float seconds);

protected:
    void onEnter() override { setPosition(parent()->toLocal({})); }

private:
    class Mask;

    std::shared_ptr<Mask> _mask;
    std::shared_ptr<Node> _card;
};
