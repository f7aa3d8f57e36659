// Invites the player to bring friends: its button shares an invitation card into a WeChat chat.
#pragma once

#include "game/ui/dialog/Dialog.h"

class NativeShareDialog : public Dialog {
public:
    static std::shared_ptr<NativeShareDialog> Create();

    NativeShareDialog();

    void AddBg(const LocalText& title, Size size) override;
    void AddText(const LocalText& text) override;

private:
    void AddInviteButton();
    void _OnClickShare();
};
