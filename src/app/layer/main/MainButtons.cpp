#include "app/layer/main/MainButtons.h"

#include "app/i18n/i18n.h"
#include "engine/Sprite.h"
#include "engine/ui/Arrange.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Look.h"
#include "varogame/UIBMLabel.h"

namespace {
constexpr std::string_view CountName = "count";
}

std::shared_ptr<UIButton> getMainBtn(std::string_view name, BtnType type, TapHandler callFunc) {
    const bool isNormal = type == BtnType::normal;
    const auto button =
        ButtonFactory::pictureButton(isNormal ? "#main_btn_bg2.png" : "#main_btn_round.png", std::move(callFunc));
    button->setName(fmt::format("btn_{}", name));
    Node& face = *button->getNormalNode();
    const float side = isNormal ? 76 : 50;
    face.addChild(fit(Sprite::create(fmt::format("#main_btn_{}.png", name)), {side, side}),
                  face.size().at(isNormal ? Vec2{0.5f, 0.62f} : Anchor::Center));
    if (isNormal) face.addChild(label(LocalText(name), {19}, 88), face.size().at({0.5f, 0.21f}));
    return button;
}

void showCount(UIButton& button, int count) {
    Node& face = *button.getNormalNode();
    face.removeChildByName(CountName);
    if (count <= 0) return;
    const auto plate =
        face.addChild(Sprite::create("#main_tipbg_red.png"), {.at = face.size().at({0.92f, 0.92f}), .name = CountName});
    plate->addChild(UIBMLabel::Create({.text = count, .font = NumberFont}),
                    {.at = plate->size().center() + Vec2{0, 1}, .scale = 0.5f});
}
