#include "app/layer/skin/SkinSkillDescribe.h"

#include "app/i18n/i18n.h"
#include "engine/Sprite.h"
#include "engine/text/BitmapLabel.h"

namespace {
constexpr float TextsLeft = 107;
constexpr float TextWidth = 230;
constexpr float DescriptionScale = 0.5f;
constexpr float DescriptionHeight = 84;
// So far, skills have only one level.
constexpr int SkillLevel = 1;

std::shared_ptr<BitmapLabel> text(const std::string& words, std::string_view font, float maxWidth = 0) {
    return BitmapLabel::create({.text = words, .font = std::string(font), .maxWidth = maxWidth});
}

std::shared_ptr<Node> createLevelBadge() {
    const auto badge = Sprite::create("#skin_level_bg.png");
    badge->addChild(text(fmt::format("{} {}", i18n::text("Level"), SkillLevel), "fonts/gun_skill_desc.fnt"),
                    {.at = badge->size().center(), .anchor = Anchor::Center, .scale = 0.45f});
    return badge;
}
} // namespace

void SkinSkillDescribe::setData(int skillId) {
    removeChildByName("skillNode");
    const auto skill = addChild(Node::create(), {.at = Vec2{-164, 0}, .name = "skillNode"});
    const ItemTextInfo texts = i18n::SkillInfo(skillId);
    skill->addChild(Sprite::create(fmt::format("#skin_skill_{}.png", skillId)),
                    {.at = Vec2{}, .anchor = Anchor::TopLeft});
    skill->addChild(text(texts.name, "fonts/pb_outline_1.fnt"),
                    {.at = Vec2{TextsLeft, 0}, .anchor = Anchor::TopLeft, .scale = 0.75f});
    const auto description = text(texts.description, "fonts/gun_skill_desc.fnt", TextWidth / DescriptionScale);
    const float fitting = std::min(DescriptionScale, DescriptionHeight / std::max(1.f, description->height()));
    skill->addChild(description, {.at = Vec2{TextsLeft, -37}, .anchor = Anchor::TopLeft, .scale = fitting});
    skill->addChild(createLevelBadge(), Vec2{45, -111});
}
