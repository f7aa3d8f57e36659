// A field to type into, placed by its center. A tap opens the keyboard; the return key, the back key or a touch
// anywhere else closes it.
#pragma once

#include "engine/text/Label.h"
#include "engine/ui/Control.h"

class EditBox : public Control {
public:
    // The return key gives Ended, then Return. Changed is sent when the player types, not for `setText`.
    enum class Event { Began, Ended, Changed, Return };
    enum class Keyboard { Any, Number, Phone };
    enum class ReturnKey { Done, Send };

    struct Params {
        Size size;
        std::string background; // a picture to stretch behind the text, or none
        std::string text;
        float fontSize = Label::DefaultSize;
        Color color;
        std::string placeholder;   // shown as it is
        float placeholderSize = 0; // 0 is the font size
        Color placeholderColor{112, 120, 142};
        size_t maxLength = 0; // in characters; 0 is no limit
        Keyboard keyboard = Keyboard::Any;
        ReturnKey returnKey = ReturnKey::Done;
        bool wraps = false;
        Vec2 padding{8, 8}; // round the text; above and below it only if it wraps
        Align align = Align::Left;
        std::function<void(Event)> onEvent;
    };

    static std::shared_ptr<EditBox> create(Params params);

    explicit EditBox(Params params);

    const std::string& text() const { return _params.text; }
    void setText(std::string_view text);
    void setPlaceholder(std::string_view placeholder);
    void setMaxLength(size_t characters) { _params.maxLength = characters; }
    void setEventHandler(std::function<void(Event)> handler) { _params.onEvent = std::move(handler); }
    ReturnKey returnKey() const { return _params.returnKey; }

    void beginEditing();
    void endEditing();

protected:
    void touchUp(const Touch& touch, Release release) override;
    void animate(float dt) override;
    void onExit() override;

private:
    bool accepts(char32_t character) const;
    void insert(std::string_view typed);
    void erase(size_t index);
    bool keyChanged(const KeyEvent& event);
    void releaseKeyboard();
    void show();
    void tell(Event event);

    Params _params;
    std::shared_ptr<Node> _window;
    std::shared_ptr<Label> _label;
    std::shared_ptr<Label> _placeholder;
    std::shared_ptr<Node> _caret;
    size_t _caretIndex = 0;
    float _blinkTime = 0;
    bool _editing = false;
    Connection _typing;
    Connection _touchesElsewhere;
};
