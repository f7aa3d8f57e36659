// Tells the player that the gems don't suffice, and offers the way to the recharge view.
#pragma once

#include "game/ui/dialog/Dialog.h"

class BlueDialog : public Dialog {
public:
    static std::shared_ptr<BlueDialog> Create();
    // The rocking badge of a limited-time offer.
    static std::shared_ptr<Node> CreateDaZheIcon();

    BlueDialog();

    void setAgreeCallFunc(Callback callFunc) { _agreeCallFunc = std::move(callFunc); }
    // An empty text changes nothing.
    void setTextString(const LocalText& text);

    void AddBg(const LocalText& title, Size size) override;
    void AddText(const LocalText& text) override;
    void AddAgreeButton(const LocalText& name = {}, Callback callFunc = {}) override;

private:
    void _OnClickSpace() override {}
};
