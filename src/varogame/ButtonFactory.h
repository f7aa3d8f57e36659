// The kit's ready-made buttons: invisible touch areas, pictures, and the colored buttons with a label, an icon or a
// price.
#pragma once

#include "varogame/UIButton.h"

// A size, or a width for a button of the usual height.
struct ButtonSize : Size {
    static constexpr float UsualHeight = 76;

    using Size::Size;
    ButtonSize(Size size) : Size(size) {}
    ButtonSize(float buttonWidth) : Size(buttonWidth, UsualHeight) {}
};

// A button with an icon and a caption side by side; `getLabel` is the title above them, if it has one.
class IconButton : public UIButton {
public:
    struct Params {
        std::string face;
        Size size;
        LocalText title;
        std::string icon;
        LocalText caption;
    };

    explicit IconButton(const Params& params);

    // The caption as a price.
    void SetNumber(int64_t price) { setCaption(price); }
    void setCaption(const LocalText& caption);

private:
    void arrange();

    Rect _row; // where icon and caption stand, from the button's center
    std::shared_ptr<class Sprite> _icon;
    std::shared_ptr<UILanguageLabel> _priceLabel;
};

namespace ButtonFactory {
inline constexpr float FontSize = 30;

// Swallows every touch and the mouse wheel, wherever it is placed, while it is visible and enabled. Once it is given
// a size it covers only that.
std::shared_ptr<UIButton> touchFullScreenButton(TapHandler onTap = {});
// The same, and darkens the screen with `Palette::shade`. Placed by its center.
std::shared_ptr<UIButton> shade(float darkness = 0.4f, TapHandler onTap = {});
// An invisible button of this size, placed by its center.
std::shared_ptr<UIButton> touchButton(Size size, TapHandler onTap = {});

// A button that is nothing but its picture, or a node built for it.
std::shared_ptr<UIButton> pictureButton(std::string_view picture, TapHandler onTap = {});
std::shared_ptr<UIButton> faceButton(std::shared_ptr<Node> face, TapHandler onTap = {});

std::shared_ptr<UIButton> createNormalYellowLabelButton(ButtonSize size, const LocalText& text, TapHandler onTap = {},
                                                        float fontSize = FontSize);
std::shared_ptr<UIButton> createNormalBlueLabelButton(ButtonSize size, const LocalText& text, TapHandler onTap = {},
                                                      float fontSize = FontSize);
std::shared_ptr<UIButton> createNormalRedLabelButton(ButtonSize size, const LocalText& text, TapHandler onTap = {},
                                                     float fontSize = FontSize);
std::shared_ptr<UIButton> createNormalGreenLabelButton(ButtonSize size, const LocalText& text, TapHandler onTap = {},
                                                       float fontSize = FontSize);
std::shared_ptr<UIButton> createNormalGrayLabelButton(ButtonSize size, const LocalText& text, TapHandler onTap = {},
                                                      float fontSize = FontSize);

std::shared_ptr<IconButton> createNormalYellowIconButton(ButtonSize size, const LocalText& text, std::string icon,
                                                         TapHandler onTap);
// Yellow, for what a player gets by watching an advert.
std::shared_ptr<IconButton> createVideoButton(ButtonSize size, const LocalText& text, TapHandler onTap = {});
std::shared_ptr<IconButton> createNormalGreenIconButton(ButtonSize size, const LocalText& text, std::string icon,
                                                        TapHandler onTap);
std::shared_ptr<IconButton> createBlueBuyButton(ButtonSize size, int64_t price, std::string icon, TapHandler onTap);
std::shared_ptr<IconButton> createGreenBuyButton(ButtonSize size, int64_t price, std::string icon, TapHandler onTap);
// Yellow, 266 x 86, with the text above a price in gems.
std::shared_ptr<IconButton> createBuyButton(const LocalText& text, int64_t price, TapHandler onTap);
std::shared_ptr<IconButton> createRespawnButton(int64_t price, TapHandler onTap);
} // namespace ButtonFactory
