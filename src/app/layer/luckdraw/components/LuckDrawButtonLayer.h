// The dungeon wheel's two buttons. The upper one draws, or says why no draw can be made; the lower one ends the
// cooldown or exchanges the prizes.
#pragma once

#include "varogame/UIButton.h"

class BitmapLabel;

class LuckDrawButtonLayer : public Node {
public:
    LuckDrawButtonLayer();

private:
    std::shared_ptr<UIButton> createButton(Vec2 place, const char* face, const char* text, float size,
                                           TapHandler onTap);
    void updateDrawBtn();
    void markThawAsFree(bool isFree);
    void playEntrance();

    // In the order in which they come up.
    std::shared_ptr<UIButton> _thaw, _freeBatch, _videoBatch, _frozen, _limit, _draw;
    std::shared_ptr<Node> _thawVideo;
    std::shared_ptr<BitmapLabel> _countdown;
};
