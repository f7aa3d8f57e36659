// The small pieces that several battle screens are made of.
#pragma once

#include "varogame/UIBMLabel.h"
#include "varogame/UIButton.h"

class Sprite;

namespace BattleWidgets {

// A label in the battle's bitmap font, with a translated text.
std::shared_ptr<UIBMLabel> words(const LocalText& text, float size = 26, Color color = Colors::White);
// A round see-through button with an icon.
std::shared_ptr<UIButton> slotButton(std::string_view icon, TapHandler onTap);
// The same with a caption below the icon.
std::shared_ptr<UIButton> slotButton(std::string_view icon, const LocalText& caption, float captionScale,
                                     TapHandler onTap);
// The background of an announcement: two mirrored halves that fade out to both sides.
struct Banner {
    std::shared_ptr<Node> root;
    std::shared_ptr<Sprite> left;
    std::shared_ptr<Sprite> right;
};
Banner banner();

} // namespace BattleWidgets

// The battle link's delay, as every heartbeat measures it: green, orange or red. The text ends at the node's position.
class BattleDelayLabel : public UIBMLabel {
public:
    BattleDelayLabel();

private:
    void _Show(int milliseconds);
};

// Tells the player that the battle link is being restored, for as long as that takes.
class BattleLinkNotice : public Node {
public:
    BattleLinkNotice();
};
