// The panel in which a new player picks a name and a sex. It lies around its origin; its owner places it and passes on
// the server's refusals.
#pragma once

#include "app/messages_cn/login/LoginMessages.h"
#include "app/utility/BusyHold.h"
#include "game/ui/dialog/Dialog.h"

class InputPanel;

class CreateRolePanel : public Dialog {
public:
    explicit CreateRolePanel(const GC_NEED_REGISTER& data);

    // Also hides the loading sign.
    void ShowError(const LocalText& errMsg);

private:
    void _OnClickRandom();
    void _OnClickSex(int index) { _request.sex = index; }
    void _OnClickConfirm();

    std::vector<std::string> _names; // the server's suggestions
    size_t _nameIndex = 0;
    CG_REGISTER _request;
    BusyHold _busy;
    ActionId _patience{};
    std::shared_ptr<InputPanel> _editBox;
    std::shared_ptr<UILanguageLabel> _tips;
};
