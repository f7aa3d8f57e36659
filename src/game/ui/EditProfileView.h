// The pop-up in which the player changes the nickname and the sex. It closes when the server has confirmed every
// change.
#pragma once

#include <string>

#include "game/ui/dialog/Dialog.h"

class InputPanel;
struct VideoOutcome;

class EditProfileView : public Dialog {
public:
    enum class Types { Name = 1, Sex = 2 };

    struct Data {
        int sex = 1; // 1 male, anything else female
        std::string nickName;
    };

    // Called when the server has confirmed a value, which `now` holds.
    using ChangeCallback = std::function<void(Types kind, const Data& now)>;

    static std::shared_ptr<EditProfileView> Create(Data data) {
        return std::make_shared<EditProfileView>(std::move(data));
    }
    explicit EditProfileView(Data data);

    void RegisterChangeCallBack(ChangeCallback handler) { _callHandler = std::move(handler); }
    // A button that sends the changes after a video. The panel doesn't show it; an opener that wants it adds it.
    std::shared_ptr<UIButton> CreateVideoButton(const LocalText& text);

protected:
    void _OnShowEnd() override;

private:
    // Takes the name from its box. If there is nothing to send, tells the player why and returns false.
    bool _TakeChanges();
    void _SendChanges();
    void _OnVideo(const VideoOutcome& video);
    // A change that the server confirms goes into the profile even if the panel has been closed.
    void _SendSex(int sex);
    void _SendName(const std::string& name);
    void _OnConfirmed(Types kind);

    Data _data; // as the server has it
    int _editSex;
    std::string _editName;
    int _checkCount = 0; // changes sent and not yet confirmed
    bool _awaitsVideo = false;
    ChangeCallback _callHandler;
    std::shared_ptr<UILanguageLabel> _tips;
    std::shared_ptr<InputPanel> _editBox;
};
