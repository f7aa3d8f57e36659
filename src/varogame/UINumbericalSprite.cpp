#include "varogame/UINumbericalSprite.h"

#include "engine/Sprite.h"

std::shared_ptr<UINumbericalSprite> UINumbericalSprite::create(std::string prefix, int64_t number) {
    return std::make_shared<UINumbericalSprite>(std::move(prefix), number);
}

UINumbericalSprite::UINumbericalSprite(std::string prefix, int64_t number) : _prefix(std::move(prefix)) {
    setAnchor(Anchor::Center);
    setCascadeOpacity(true);
    setCascadeColor(true);
    setNumber(number);
}

void UINumbericalSprite::setNumber(int64_t number) {
    _number = std::max<int64_t>(number, 0);
    removeAllChildren();
    Size total;
    for (const char digit : std::to_string(_number)) {
        const auto sprite = addChild(Sprite::create("#" + _prefix + digit + ".png"),
                                     {.at = Vec2{total.width, 0}, .anchor = Anchor::BottomLeft});
        total = {total.width + sprite->width(), std::max(total.height, sprite->height())};
    }
    setSize(total);
}
