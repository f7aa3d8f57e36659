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

    // Hears which value the server has confirmed; `now` holds it.
    using ChangeCallback = std::function<void(Types kind, const Data& now)>;

    static std::shared_ptr<EditProfileView> Create(Data data) {
        return std::make_shared<EditProfileView>(std::move(data));
    }
    explicit EditProfileView(Data data);

    void RegisterChangeCallBack(ChangeCallback handler) { _callHandler = std::move(handler); }
    // Confirms in exchange for a video. The panel has no place for it; an opener that wants it adds it.
    std::shared_ptr<UIButton> CreateVideoButton(const LocalText& text);

protected:
    void _OnShowEnd() override;

private:
    // Takes the name from its box; false, after saying why, when there is nothing to send.
    bool _TakeChanges();
    void _SendChanges();
    void _OnVideo(const VideoOutcome& video);
    // What the server confirms goes to the profile, also when the panel has been closed.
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
