// The base of the dialogs that prove a phone number: its two fields, the request for a code with its countdown, and
// the check of the code by the web service.
#pragma once

#include <string>

#include "game/ui/dialog/Dialog.h"

class InputPanel;

class SmsCodeDialog : public Dialog {
protected:
    struct Params {
        std::string_view titlePicture;
        LocalText agreeText;
        int countdown = 0; // seconds between two requests for a code
        Size size = DefaultSize;
        float formY = 0;
    };

    explicit SmsCodeDialog(const Params& params);

    // The service has confirmed this number.
    virtual void _OnVerified(const std::string& number) = 0;

private:
    std::shared_ptr<InputPanel> _AddField(const LocalText& caption, Vec2 left, float width, size_t length,
                                          bool isPhone);
    void _OnClickGetCode();
    void _OnUpdate();
    void _ShowCountdown();
    void _Verify();
    void _OnReply(const std::string& number, const std::string& body);

    int _countdown;
    int _countdownTime = 0; // whole seconds left
    double _tempTime = 0;   // when the last one was counted
    std::string _msgID;     // of the last code sent
    std::shared_ptr<InputPanel> _phoneBox;
    std::shared_ptr<InputPanel> _codeBox;
    std::shared_ptr<UIButton> _getCodeButton;
};
