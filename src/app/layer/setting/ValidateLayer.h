// The first generation's real-name check: asks for name and identity number, and lets the server decide.
#pragma once

#include "app/dialog/BaseDialog.h"
#include "app/ui/GeneralButton.h"
#include "engine/ui/EditBox.h"

struct GC_IDCARD_VALIDATE;

class ValidateLayer : public BaseDialog {
public:
    // Shows the form over the running scene, unless one is open. `closeCallback` runs after the form has gone.
    static void show(std::function<void()> closeCallback = {});
    static void close();

    explicit ValidateLayer(std::function<void()> closeCallback);

private:
    std::shared_ptr<EditBox> AddField(const char* name, const char* hint, size_t maxLength, float y);
    void AddNotice();
    void OnEdit(EditBox::Event event);
    void Submit();
    void ShowError(const LocalText& text);
    // Lock the form while it waits for the reply, and unlock it again.
    void disabled();
    void enabled();
    void setControlsEnabled(bool enabled);
    void receiveValidateResult(const GC_IDCARD_VALIDATE& reply);
    void closeCallback() override;

    std::function<void()> _closeCallback;
    std::shared_ptr<EditBox> _realName;
    std::shared_ptr<EditBox> _idCard;
    std::shared_ptr<UILanguageLabel> _error;
    std::shared_ptr<GeneralButton> _submit;
    std::shared_ptr<Node> _busy; // null unless a request is under way
    ActionId _patience{};
};
