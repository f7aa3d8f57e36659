// The dialog for a gift code. The settings screen gets the answer, and closes the dialog or shows the refusal in it.
#pragma once

#include "engine/ui/EditBox.h"
#include "game/ui/dialog/Dialog.h"

class CDKDialog : public Dialog {
public:
    CDKDialog();

    void ShowError(const LocalText& text);

private:
    void AddField();
    void OnEdit(EditBox::Event event);
    void Claim();

    std::shared_ptr<EditBox> _box;
    std::shared_ptr<UILanguageLabel> _hint;
    std::shared_ptr<UILanguageLabel> _code; // what will be sent
    std::shared_ptr<Node> _errorBar;
    std::shared_ptr<UILanguageLabel> _error;
};
