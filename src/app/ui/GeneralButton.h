// The first generation's standard text button in five colors, with or without a currency icon.
//     addChild(getGeneralButton({.text = "ok", .buttonSize = {174, 64}, .clickSelector = [this] { close(); }}), at);
#pragma once

#include <functional>
#include <memory>

#include "varogame/UIButton.h"

class Sprite;

enum class ButtonColour { Blue = 1, Grey, Yellow, Red, Green };

// How the button shows that it is pressed: not at all, darker, or smaller.
enum class BUTTON_TYPE { PUSH_BUTTON = 1, CONTROL_BUTTON = 2, Kest_BUTTON = 3 };

class GeneralButton : public UIButton {
public:
    struct Params {
        LocalText text;
        Size buttonSize; // a side of 0 is that of 321 x 50
        ButtonColour index = ButtonColour::Blue;
        BUTTON_TYPE btnType = BUTTON_TYPE::Kest_BUTTON;
        float size = 24;
        Color color;
        float outlineSize = 3;
        Color outlineColor = Colors::Black;
        TapHandler clickSelector;
        std::function<void()> pressSelector;
    };

    explicit GeneralButton(const Params& params);

    UILanguageLabel& buttonLabel() const { return *_buttonLabel; }
    // Null until a price type is set.
    Sprite* buyTypeSprite() const { return _buyTypeSprite.get(); }
    // Puts the icon of ItemType::GEM or GOLD before the text.
    void setPriceType(int priceType);
    void setText(const LocalText& text);

protected:
    void pressChanged() override;

private:
    void arrange();

    BUTTON_TYPE _btnType;
    std::shared_ptr<UILanguageLabel> _buttonLabel;
    std::shared_ptr<Sprite> _buyTypeSprite;
};

std::shared_ptr<GeneralButton> getGeneralButton(const GeneralButton::Params& params);
std::shared_ptr<GeneralButton> getGeneralBuyButton(const GeneralButton::Params& params, int priceType);
// Without a price type the icon stays.
void updateGeneralBuyBtnParams(GeneralButton& button, int64_t price, std::optional<int> priceType = {});
