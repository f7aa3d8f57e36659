#include "app/layer/guide/PropGuideDescribe.h"

#include "app/i18n/i18n.h"
#include "engine/Sprite.h"
#include "varogame/Plate.h"
#include "varogame/RichLabel.h"

PropGuideDescribe::PropGuideDescribe(int id) : _id(id) {
    constexpr float Width = 305, TitleHeight = 72;
    constexpr Color NameColor{201, 248, 159}, DescriptionColor{215, 249, 209};
    const ItemTextInfo item = i18n::getBattleItemInfo(id);
    const auto description = RichLabel::create({.text = RichLabel::escape(item.description),
                                                .fontSize = 18,
                                                .fontColor = DescriptionColor,
                                                .maxWidth = Width - 16});
    _size = {Width, TitleHeight + description->height()};
    const auto root = addChild(Node::create(), Vec2{-Width / 2, 0});
    root->addChild(plate(_size, Palette::shade(0.6f)));

    const float top = _size.height / 2;
    const auto title = root->addChild(Node::create(), Vec2{-60, top - 30});
    title->addChild(Sprite::create("#fight_guide_title_bg.png"));
    title->addChild(label(ReadyText(item.name), {30, NameColor}, 140), {.at = Vec2{-93, 0}, .anchor = Anchor::Left});
    title->addChild(Sprite::create(fmt::format("props/item_icon_{}.png", id)),
                    {.at = Vec2{98, 0}, .anchor = Anchor::Right, .scale = 0.5F});
    root->addChild(description, {.at = Vec2{8 - Width / 2, top - 62}, .anchor = Anchor::TopLeft});
}
