// A card on which the guide character says one thing, for the key-point guide. It takes no touches itself; with a mask
// only the buttons that were handed in can be touched. It lies over the screen wherever its parent stands.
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
    // Stays bright and usable. A mask whose buttons have all gone holds nobody back.
    void AddButton(Node& node);
    // From the screen's centre; the card keeps inside the screen.
    void SetPos(float x, float y);
    void Destory(float seconds);

protected:
    void onEnter() override { setPosition(parent()->toLocal({})); }

private:
    class Mask;

    std::shared_ptr<Mask> _mask;
    std::shared_ptr<Node> _card;
};
