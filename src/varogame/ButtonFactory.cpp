#include "varogame/ButtonFactory.h"

#include "engine/ColorRect.h"
#include "engine/Director.h"
#include "engine/Sprite.h"
#include "varogame/Look.h"

namespace {
constexpr const char* Blue = "#pb_btn_01.png";
constexpr const char* Yellow = "#pb_btn_03.png";
constexpr const char* Red = "#pb_btn_04.png";
constexpr const char* Green = "#pb_btn_05.png";
constexpr const char* Gray = "#main_btn_gray.png";
constexpr const char* Gem = "#main_gem.png";

constexpr Outline Rim{Palette::Ink, 2};
constexpr float Lift = 2; // the faces have a lip at the bottom
constexpr float IconGap = 6;
constexpr float SideMargin = 12;
constexpr Size BuyButtonSize{266, 86};

class TouchArea : public UIButton {
public:
    TouchArea(std::optional<Size> area, TapHandler onTap) : _everywhere(!area) {
        UIButton::setSize(area.value_or(Director::size()));
        setActionType(ActionType::None);
        registerControlEventHandler(std::move(onTap));
    }

    void setSize(Size size) override {
        _everywhere = false;
        UIButton::setSize(size);
    }

private:
    bool covers(Vec2 world) const override { return _everywhere || UIButton::covers(world); }

    bool _everywhere;
};

std::shared_ptr<UIButton> labelButton(const char* face, Size size, const LocalText& text, TapHandler onTap,
                                      float fontSize) {
    auto button = UIButton::create(std::move(onTap));
    button->init9SpriteLabel(face, size, {.text = text, .size = fontSize, .offset = {0, Lift}, .outline = Rim});
    return button;
}

std::shared_ptr<IconButton> iconButton(const IconButton::Params& params, TapHandler onTap) {
    auto button = std::make_shared<IconButton>(params);
    button->registerControlEventHandler(std::move(onTap));
    return button;
}
} // namespace

IconButton::IconButton(const Params& params) {
    const Size size = params.size;
    const bool titled = !params.title.key.empty();
    if (titled) {
        const Vec2 above{0, size.height * 0.21f + Lift};
        init9SpriteLabel(params.face, size, {params.title, size.height * 0.29f, Colors::White, above, Rim});
    } else {
        init9Sprite(params.face, size);
    }
    _row = Rect::around({0, Lift - (titled ? size.height * 0.17f : 0)},
                        {size.width - 2 * SideMargin, size.height * (titled ? 0.38f : 0.58f)});
    const float fontSize = std::min(ButtonFactory::FontSize, _row.height * 0.85f);
    _icon = content().addChild(Sprite::create(params.icon), {.anchor = Anchor::Left});
    _priceLabel =
        content().addChild(UILanguageLabel::create({.size = fontSize, .outline = Rim}), {.anchor = Anchor::Left});
    setCaption(params.caption);
}

void IconButton::setCaption(const LocalText& caption) {
    _priceLabel->setStringByKey(caption);
    arrange();
}

void IconButton::arrange() {
    _icon->setScale(_icon->height() > _row.height ? _row.height / _icon->height() : 1);
    const float iconRoom = _icon->width() > 0 ? _icon->boundingBox().width + IconGap : 0;
    _priceLabel->shrinkToWidth(_row.width - iconRoom);
    const Vec2 start = _row.center() - Vec2{(iconRoom + _priceLabel->width()) / 2, 0};
    _icon->setPosition(start);
    _priceLabel->setPosition(start + Vec2{iconRoom, 0});
}

namespace ButtonFactory {
std::shared_ptr<UIButton> touchFullScreenButton(TapHandler onTap) {
    return std::make_shared<TouchArea>(std::nullopt, std::move(onTap));
}

std::shared_ptr<UIButton> shade(float darkness, TapHandler onTap) {
    const auto cover = touchFullScreenButton(std::move(onTap));
    cover->addChild(ColorRect::create(Palette::shade(darkness)));
    return cover;
}

std::shared_ptr<UIButton> touchButton(Size size, TapHandler onTap) {
    return std::make_shared<TouchArea>(size, std::move(onTap));
}

std::shared_ptr<UIButton> pictureButton(std::string_view picture, TapHandler onTap) {
    return faceButton(Sprite::create(picture), std::move(onTap));
}

std::shared_ptr<UIButton> faceButton(std::shared_ptr<Node> face, TapHandler onTap) {
    auto button = UIButton::create(std::move(onTap));
    button->initNode(std::move(face));
    return button;
}

std::shared_ptr<UIButton> createNormalYellowLabelButton(ButtonSize size, const LocalText& text, TapHandler onTap,
                                                        float fontSize) {
    return labelButton(Yellow, size, text, std::move(onTap), fontSize);
}

std::shared_ptr<UIButton> createNormalBlueLabelButton(ButtonSize size, const LocalText& text, TapHandler onTap,
                                                      float fontSize) {
    return labelButton(Blue, size, text, std::move(onTap), fontSize);
}

std::shared_ptr<UIButton> createNormalRedLabelButton(ButtonSize size, const LocalText& text, TapHandler onTap,
                                                     float fontSize) {
    return labelButton(Red, size, text, std::move(onTap), fontSize);
}

std::shared_ptr<UIButton> createNormalGreenLabelButton(ButtonSize size, const LocalText& text, TapHandler onTap,
                                                       float fontSize) {
    return labelButton(Green, size, text, std::move(onTap), fontSize);
}

std::shared_ptr<UIButton> createNormalGrayLabelButton(ButtonSize size, const LocalText& text, TapHandler onTap,
                                                      float fontSize) {
    return labelButton(Gray, size, text, std::move(onTap), fontSize);
}

std::shared_ptr<IconButton> createNormalYellowIconButton(ButtonSize size, const LocalText& text, std::string icon,
                                                         TapHandler onTap) {
    return iconButton({.face = Yellow, .size = size, .icon = std::move(icon), .caption = text}, std::move(onTap));
}

std::shared_ptr<IconButton> createVideoButton(ButtonSize size, const LocalText& text, TapHandler onTap) {
    return createNormalYellowIconButton(size, text, "#pb_video.png", std::move(onTap));
}

std::shared_ptr<IconButton> createNormalGreenIconButton(ButtonSize size, const LocalText& text, std::string icon,
                                                        TapHandler onTap) {
    return iconButton({.face = Green, .size = size, .icon = std::move(icon), .caption = text}, std::move(onTap));
}

std::shared_ptr<IconButton> createBlueBuyButton(ButtonSize size, int64_t price, std::string icon, TapHandler onTap) {
    return iconButton({.face = Blue, .size = size, .icon = std::move(icon), .caption = price}, std::move(onTap));
}

std::shared_ptr<IconButton> createGreenBuyButton(ButtonSize size, int64_t price, std::string icon, TapHandler onTap) {
    return iconButton({.face = Green, .size = size, .icon = std::move(icon), .caption = price}, std::move(onTap));
}

std::shared_ptr<IconButton> createBuyButton(const LocalText& text, int64_t price, TapHandler onTap) {
    return iconButton({Yellow, BuyButtonSize, text, Gem, price}, std::move(onTap));
}

std::shared_ptr<IconButton> createRespawnButton(int64_t price, TapHandler onTap) {
    return createBuyButton("revive", price, std::move(onTap));
}
} // namespace ButtonFactory
