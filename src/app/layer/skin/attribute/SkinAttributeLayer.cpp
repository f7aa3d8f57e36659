#include "app/layer/skin/attribute/SkinAttributeLayer.h"

#include "app/i18n/i18n.h"
#include "app/layer/skin/attribute/SkinAttributeDialog.h"
#include "app/layer/skin/data/SkinItemData.h"
#include "engine/NineSlice.h"
#include "game/ui/Popup.h"
#include "varogame/ButtonFactory.h"
#include "varogame/UIBMLabel.h"

namespace {
constexpr int HighestRating = 5;
constexpr float LineHeight = 45;
constexpr float BarRight = 254;
constexpr float SquarePitch = 28;
constexpr float RatingCaptionWidth = 104;
} // namespace

SkinAttributeLayer::SkinAttributeLayer() {
    setSize(BoxSize);
    setAnchor(Anchor::Center);
    _lines = {addLine(1, "Offense"), addLine(2, "Defense"), addLine(3, "Utility")};
    addChild(ButtonFactory::touchButton(BoxSize, [this] { showSkinAttributeInfo(); }), BoxSize.center());
    addChild(ButtonFactory::pictureButton("#skin_get_Info.png", [this] { showSkinAttributeInfo(); }),
             {.at = Vec2{BoxSize.width + 6, BoxSize.height - LineHeight / 2}, .name = "ratings"});
}

SkinAttributeLayer::Squares SkinAttributeLayer::addLine(int number, const char* caption) {
    const float y = BoxSize.height - LineHeight * (static_cast<float>(number) - 0.5f);
    const auto text = addChild(
        UIBMLabel::Create({.text = i18n::text(caption), .font = "fonts/gun_skill_desc.fnt", .anchor = Anchor::Left}),
        {.at = Vec2{2, y}, .scale = 0.6f});
    if (text->RootWidth() > RatingCaptionWidth) text->setScale(RatingCaptionWidth / text->width());
    const auto bar = addChild(Sprite::create(fmt::format("#skin_line_{}.png", number)),
                              {.at = Vec2{BarRight, y}, .anchor = Anchor::Right});
    Squares squares;
    for (int i = 0; i < HighestRating; ++i) {
        squares.push_back(bar->addChild(Sprite::create(fmt::format("#skin_square_{}.png", number)),
                                        Vec2{19 + SquarePitch * static_cast<float>(i), bar->height() / 2}));
    }
    return squares;
}

void SkinAttributeLayer::setData(std::shared_ptr<SkinItemData> hero) {
    _hero = std::move(hero);
    const std::array ratings{_hero->Offensive(), _hero->Defensive(), _hero->Functionality()};
    for (size_t line = 0; line < _lines.size(); ++line) {
        for (int i = 0; i < HighestRating; ++i) _lines[line][i]->setVisible(i < ratings[line]);
    }
}

void SkinAttributeLayer::showSkinAttributeInfo() {
    if (_hero) Popup::Enqueue(SkinAttributeDialog::Create(*_hero));
}

void SkinAttributeLayer::showLevelUpState() {
    if (_hero) Popup::Enqueue(SkinAttributeDialog::Create(*_hero, true));
}
