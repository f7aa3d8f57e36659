// A row of the debug menu: a title that turns a change on (red) or off (white), and a field for its amount.
#pragma once

#include "engine/ui/EditBox.h"
#include "varogame/UIButton.h"

class DebugEditBox : public Node {
public:
    // `onClickFunc` switches the change on or off, and returns its new value.
    DebugEditBox(const LocalText& text, std::function<bool()> isAddFunc, std::function<int()> onClickFunc);

    // Empty if the field holds no number. Limited to the range of the server's message.
    std::optional<int> getNumber() const;

private:
    void _OnClick();

    std::function<bool()> _isAddFunc;
    std::function<int()> _onClickFunc;
    std::shared_ptr<UIButton> _title;
    std::shared_ptr<EditBox> _field;
};
