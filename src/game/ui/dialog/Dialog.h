// The base of the second generation's pop-up dialogs: modal, framed, and growing into view.
//
//     auto dialog = Dialog::Create("Tips", "ExitGameTips");
//     dialog->AddAgreeButton("ok", [](Dialog& d) { d.OnClose(); });
//     Popup::Enqueue(dialog);
//
// A subclass's constructor calls `InitRoot`, then `AddBg` and whatever else it needs. Places are relative to the
// center of the screen.
#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "engine/Node.h"
#include "varogame/LocalText.h"

class NineSlice;
class UIButton;
class UILanguageLabel;
struct TextStyle;

class Dialog : public Node {
public:
    using Callback = std::function<void(Dialog&)>;
    static constexpr Size DefaultSize{698, 488};

    static std::shared_ptr<Dialog> Create(const LocalText& title, const LocalText& text);

    // The name by which the popup queue finds the dialog: the class's name until another is set.
    void SetName(std::string_view name) { setName(name); }
    std::string Name() const;

    void InitText(const LocalText& title, const LocalText& text);
    void InitRoot(bool isBlack = true);
    // Of the dimmed background, from 0 to 1.
    void SetBgOpacity(float fraction);
    virtual void AddBg(const LocalText& title = {}, Size size = DefaultSize);
    // With a single title bar and a larger field.
    void AddCompactBg(const LocalText& title = {}, Size size = DefaultSize);
    // In the place of a title's text.
    void AddTitlePicture(std::string_view picture);
    virtual void AddText(const LocalText& text);
    template <class T>
    std::shared_ptr<T> AddToRoot(std::shared_ptr<T> node, const Placement& placement = {}) {
        return _root->addChild(std::move(node), placement);
    }

    // The buttons are named "close", "agree" and "back". The back key acts as the back button, or, without one, as the
    // close button, as the agree button, or as a tap beside the dialog, whichever there is. `closeCallFunc` runs
    // however the dialog is closed.
    virtual void AddClose(std::string_view spriteName = {}, Callback closeCallFunc = {});
    bool HasClose() const { return _isClose; }
    // Without a callback, the button closes the dialog; with one, the callback has to do that.
    virtual void AddAgreeButton(const LocalText& name = {}, Callback callFunc = {});
    void AddCustomAgreeButton(std::shared_ptr<UIButton> button, Callback callFunc = {});
    void AddBackButton(const LocalText& name = {}, Callback callFunc = {});
    void AddCustomBackButton(std::shared_ptr<UIButton> button, Callback callFunc = {});
    // For taps that no control takes.
    void RegisterClickSpaceHandler(std::function<void()> handler) { _clickSpaceHandler = std::move(handler); }

    // The dialog takes no touch until this animation has ended. `Popup::Enqueue` starts it.
    void PopUp();
    // An override calls this one too. Only the first call has an effect.
    virtual void OnClose();

protected:
    virtual void _OnClickAgree();
    void _OnClickBack();
    virtual void _OnClickSpace();
    // An override calls this one first.
    virtual void _OnShowEnd();
    void _LayoutMenu();
    // The panel without its title bars.
    void _AddPanel(Size size);
    void _AddTitle(const LocalText& title, const TextStyle& style);

    Size _bgSize = DefaultSize;
    Vec2 _titlePlace;      // in the middle of the title bar
    bool _isClose = false; // it has a close button
    std::shared_ptr<Node> _mask;
    std::shared_ptr<Node> _black;
    std::shared_ptr<Node> _root; // the content, which the animation scales
    std::shared_ptr<Node> _topMask;
    std::shared_ptr<NineSlice> _bg3; // the inner panel
    std::shared_ptr<NineSlice> _bg4; // the tinted one on top of it
    std::shared_ptr<UILanguageLabel> _label;
    std::shared_ptr<UIButton> _agreeButton;
    std::shared_ptr<UIButton> _backButton;
    Callback _closeCallFunc;
    Callback _agreeCallFunc;
    Callback _backCallFunc;
    std::function<void()> _clickSpaceHandler;

private:
    void _AddBoard(Size size);
    void _OnBackKey();
    void _PlaceButton(const std::shared_ptr<UIButton>& button, std::string_view name);
    void _CallOrClose(Callback callback);

    bool _closed = false;
};
