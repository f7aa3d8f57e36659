#include "app/ui/GeneralButton.h"

#include "engine/Sprite.h"
#include "game/Enums.h"
#include "varogame/UILanguageLabel.h"

namespace {

constexpr std::string_view Faces[] = {"#pb_btn_01.png", "#main_btn_gray.png", "#pb_btn_03.png", "#pb_btn_04.png",
                                      "#pb_btn_05.png"};
constexpr Size DefaultSize{321, 50};
constexpr float TextMargin = 15;
// The faces have a lip at the bottom, so the text stands above the middle.
constexpr Vec2 TextPlace{0.5, 0.56};
constexpr float TextHeightShare = 0.75f;
constexpr float IconScale = 0.5f;
constexpr float IconGap = 3;
constexpr Color PressedTint{200, 200, 200};

} // namespace

GeneralButton::GeneralButton(const Params& params) : _btnType(params.btnType) {
    const Size box{params.buttonSize.width > 0 ? params.buttonSize.width : DefaultSize.width,
                   params.buttonSize.height > 0 ? params.buttonSize.height : DefaultSize.height};
    init9Sprite(Faces[static_cast<int>(params.index) - 1], box);
    enableEffect(_btnType == BUTTON_TYPE::Kest_BUTTON);
    // A limit of the height too makes a long text shrink instead of running over the face.
    _buttonLabel = addChild(UILanguageLabel::create({.text = params.text,
                                                     .size = params.size,
                                                     .color = params.color,
                                                     .align = Align::Center,
                                                     .maxSize = {box.width - TextMargin, box.height * TextHeightShare},
                                                     .outline = {params.outlineColor, params.outlineSize}}),
                            box.at(TextPlace), 1);
    registerControlEventHandler(params.clickSelector);
    if (params.pressSelector) registerBeganEventHandler([pressed = params.pressSelector](const Touch&) { pressed(); });
}

void GeneralButton::setPriceType(int priceType) {
    if (!_buyTypeSprite) _buyTypeSprite = addChild(Sprite::create(), {.scale = IconScale, .z = 1});
    _buyTypeSprite->setPicture(priceType == ItemType::GEM ? "#pb_gem.png" : "#main_gold.png");
    arrange();
}

void GeneralButton::setText(const LocalText& text) {
    _buttonLabel->setStringByKey(text);
    arrange();
}

void GeneralButton::arrange() {
    if (!_buyTypeSprite) return;
    const Vec2 middle = size().at(TextPlace);
    _buyTypeSprite->setPosition({middle.x - _buttonLabel->width() / 2 - IconGap, middle.y});
    _buttonLabel->setX(middle.x + _buyTypeSprite->width() * IconScale / 2 + IconGap);
}

void GeneralButton::pressChanged() {
    UIButton::pressChanged();
    if (_btnType == BUTTON_TYPE::CONTROL_BUTTON) getNormalNode()->setColor(isPressed() ? PressedTint : Colors::White);
}

std::shared_ptr<GeneralButton> getGeneralButton(const GeneralButton::Params& params) {
    return std::make_shared<GeneralButton>(params);
}

std::shared_ptr<GeneralButton> getGeneralBuyButton(const GeneralButton::Params& params, int priceType) {
    const auto button = getGeneralButton(params);
    button->setPriceType(priceType);
    return button;
}

void updateGeneralBuyBtnParams(GeneralButton& button, int64_t price, std::optional<int> priceType) {
    if (priceType) button.setPriceType(*priceType);
    button.setText(price);
}
