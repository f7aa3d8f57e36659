// The small pieces that several battle screens are made of.
#pragma once

#include "varogame/UIBMLabel.h"
#include "varogame/UIButton.h"

class Sprite;

namespace BattleWidgets {

// In the battle's bitmap font; the text is looked up.
std::shared_ptr<UIBMLabel> words(const LocalText& text, float size = 26, Color color = Colors::White);
// A round see-through button with an icon.
std::shared_ptr<UIButton> slotButton(std::string_view icon, TapHandler onTap);
// The same with a caption below the icon.
std::shared_ptr<UIButton> slotButton(std::string_view icon, const LocalText& caption, float captionScale,
                                     TapHandler onTap);
// Two mirrored halves that fade out to both sides; what is announced stands between them.
struct Banner {
    std::shared_ptr<Node> root;
    std::shared_ptr<Sprite> left;
    std::shared_ptr<Sprite> right;
};
Banner banner();

} // namespace BattleWidgets

// The delay of the battle link, as every heartbeat measures it: green, orange or red. It ends at its place.
class BattleDelayLabel : public UIBMLabel {
public:
    BattleDelayLabel();

private:
    void _Show(int milliseconds);
};

// Says that the battle link is being mended, for as long as it is.
class BattleLinkNotice : public Node {
public:
    BattleLinkNotice();
};
