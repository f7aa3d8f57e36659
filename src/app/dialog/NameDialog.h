// Changes the player's name for gold, or names a new account and then asks for its sex.
//     DialogManager::openDialog<NameDialog>({.type = NameDialogType::changeName});
#pragma once

#include <optional>

#include "app/dialog/BaseDialog.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "app/utility/BusyHold.h"

class InputPanel;
class UILanguageLabel;

enum class NameDialogType { changeName, registration };

class NameDialog : public BaseDialog {
public:
    struct Data {
        NameDialogType type = NameDialogType::changeName;
        std::vector<std::string> nameList; // suggestions for a new account
    };

    explicit NameDialog(Data data);

    // Adds a field for the code of the friend who invited the new player.
    void addInvitationInput();
    // Takes this dialog's place until a sex has been chosen.
    void ShowGenderDialog();
    void sureCallback() override;

protected:
    void onEnterTransitionFinish() override;

private:
    void addPrice();
    void addRandomButton();
    void changeName(const std::string& name);
    void registerAs(const std::string& name, const std::string& inviteCode);
    void _SendRegister(int gender);
    void showError(const std::string& errMsg);

    NameDialogType _type;
    std::vector<std::string> _nameList;
    size_t _nextName = 1;
    std::optional<CG_REGISTER> _registration; // set at the first try
    BusyHold _busy;
    std::shared_ptr<InputPanel> _nameBox;
    std::shared_ptr<InputPanel> _invitationBox;
    std::shared_ptr<UILanguageLabel> _error;
};
