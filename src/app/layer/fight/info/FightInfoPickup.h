// The button that takes a weapon lying nearby.
#pragma once

#include "app/layer/fight/info/FightInfoPart.h"

class Sprite;
class UIButton;
class UILanguageLabel;

namespace classic {

class ItemNode;

class FightInfoPickup : public FightInfoPart {
public:
    FightInfoPickup();

    void enterPhase(Phase phase) override;

private:
    void receiveShowPickupBtn(ItemNode& item);
    void receiveHidePickupBtn();
    void pickupCallback();

    std::shared_ptr<UIButton> _pickup_btn;
    std::shared_ptr<Node> _tip;
    std::shared_ptr<UILanguageLabel> _name;
    std::shared_ptr<Sprite> _icon;
    Weak<ItemNode> _item; // on offer
    bool _areGrenadesListed = false;
    bool _areEmotesShown = false;
};

} // namespace classic
