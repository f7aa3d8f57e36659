// The base of the first generation's dialogs: it dims the scene, swallows every touch and shows a centered frame. A
// subclass's constructor calls the builders it needs, `setBg` first; `DialogManager` opens it.
#pragma once

#include <functional>

#include "app/manager/EventManager.h"
#include "engine/Node.h"
#include "varogame/LocalText.h"

class BaseDialog;
class NineSlice;
class UIButton;

// The data that any opener may pass. A subclass declares a `Data` of its own and hands these fields on.
struct DialogData {
    std::function<void(BaseDialog&)> sureCallback;
    std::function<void()> cancelCallback;
    bool needShowSureBtn = false; // ok leaves the dialog open
};

class BaseDialog : public Node {
public:
    using Data = DialogData;

    explicit BaseDialog(DialogData data = {});

    // A function, or an object and its method; heard until the dialog leaves the stage.
    template <class Event, class... Listener>
    void pushEventListener(Listener... listener) {
        _eventListeners += EventManager::addEventListener<Event>(std::move(listener)...);
    }

    void setBg(Size size);
    void setTitle(const LocalText& title, float offsetY = 26);
    // A long text shrinks to stay between the title and the buttons, and a very long one scrolls.
    void setContent(const LocalText& content);
    // The buttons are named "close", "sure" and "cancel". The back key presses "cancel", else "close", else "sure".
    void setCloseBtn();
    void setSureBtn();
    void setCancelBtn();
    void HideBlackLayer();
    // Lets touches beside the controls reach the scene below.
    void closeShieldBtn();

    virtual void closeCallback();
    virtual void cancelCallback();
    virtual void sureCallback();

protected:
    void onExit() override;
    // Puts two buttons side by side in the button row.
    void placePair(Node& left, Node& right) const;

    DialogData _data;
    float _titleFontSize = 28;
    float _contentFontSize = 20;
    float _btnHeight = 60;
    std::shared_ptr<Node> _blackLayer;
    std::shared_ptr<Node> _shieldBtn;
    // What a dialog shows goes on the frame, whose origin is its lower-left corner and whose center is (_cx, _cy).
    std::shared_ptr<NineSlice> _bg;
    Size _bgSize;
    float _cx = 0;
    float _cy = 0;
    std::shared_ptr<UIButton> _closeBtn;
    std::shared_ptr<UIButton> _sureBtn;
    std::shared_ptr<UIButton> _cancelBtn;

private:
    void onBack();

    Connections _eventListeners;
};
