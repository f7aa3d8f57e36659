// The upper left corner of the first generation's lobby: the player's head and name, and the progress of the cups on
// the trophy road, which a tap opens. Whenever the road's list arrives, the display moves to the present state, at
// first from that of the login. Positioned by its upper left corner.
#pragma once

#include "engine/Node.h"

class HonorRankMedal;
class NineSlice;
class PhotoHead;
class Sprite;
class UIButton;
class UILanguageLabel;
class UINumbericalLabel;
struct GC_CHANGE_PHOTO;

class MainHeadHonorButton : public Node {
public:
    static std::shared_ptr<MainHeadHonorButton> Create() { return std::make_shared<MainHeadHonorButton>(); }

    MainHeadHonorButton();

    // The trophy road's button, which the guide points at.
    UIButton& HonorButton() const { return *_honor; }

private:
    void _AddHonor();
    void _AddHead();
    void _OnRefresh();
    void _CheckRankUp();
    void _CheckRankDown();
    void _ShowBar(float width);
    void _UpdatePrize();
    void _OnReceiveChangePhoto(const GC_CHANGE_PHOTO& reply);

    int _sectionMin; // lower end of the section that the bar shows
    std::shared_ptr<UIButton> _honor;
    std::shared_ptr<UINumbericalLabel> _cupsLabel;
    std::shared_ptr<NineSlice> _progress;
    std::shared_ptr<Sprite> _prize;
    std::shared_ptr<Sprite> _prizeEffect; // while a reward waits
    std::shared_ptr<HonorRankMedal> _medal;
    std::shared_ptr<PhotoHead> _photo;
    std::shared_ptr<UILanguageLabel> _name;
};
