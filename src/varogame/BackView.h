// The bar across the top of a page, with its title on a back button. It places itself in a full-screen parent.
#pragma once

#include "varogame/UIButton.h"

class BackView : public Node {
public:
    static constexpr float Height = 73;

    static std::shared_ptr<BackView> create(const LocalText& title, TapHandler onBack);

    BackView(const LocalText& title, TapHandler onBack);

    void setTitle(const LocalText& title) { _title->setStringByKey(title); }
    // It has the name "back".
    UIButton& button() const { return *_button; }

private:
    std::shared_ptr<UIButton> _button;
    std::shared_ptr<UILanguageLabel> _title;
};
