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
    void setTextString(std::string_view text);

    void AddBg(std::string_view title, Size size) override;
    void AddText(std::string_view text) override;
    void AddAgreeButton(std::string_view name = {}, Callback callFunc = {}) override;

private:
    void _OnClickSpace() override {}
};
