// A one-line text input on a rounded background; its defaults suit the entry of a name.
#pragma once

#include <functional>
#include <optional>
#include <string>

#include "engine/NineSlice.h"
#include "engine/ui/EditBox.h"

class InputPanel : public NineSlice {
public:
    struct Params {
        std::string bg = "#pb_white_rounded.png";
        Size size{446, 58};
        float fontSize = 24;
        Color color;
        EditBox::ReturnKey returnType = EditBox::ReturnKey::Done;
        EditBox::Keyboard inputMode = EditBox::Keyboard::Any;
        std::string placeHolder = "请输入您的姓名";
        Color placeholderColor = EditBox::Params{}.placeholderColor;
        size_t maxLength = 12;
        int opacity = 200;
        std::optional<Vec2> position; // the screen's center
        std::function<void()> endCallback;
        std::function<void()> returnCallback;
        std::function<void()> changeCallback;
    };

    explicit InputPanel(Params params);

    const std::string& getText() const { return _box->text(); }
    void setText(std::string_view text) { _box->setText(text); }
    EditBox& editBox() const { return *_box; }

    // Centers the text, or with `isPlace` the placeholder, by blanks in front of it. Returns the text that it has set.
    std::string adjustEditBoxText(bool isPlace = false);

private:
    void tell(EditBox::Event event) const;
    std::string centred(const std::string& text, int fewerBlanks) const;

    Params _params;
    std::shared_ptr<EditBox> _box;
};

inline std::shared_ptr<InputPanel> getEditBox(InputPanel::Params data) {
    return std::make_shared<InputPanel>(std::move(data));
}
