#include "game/esc/ElementTypes.h"

std::optional<std::string_view> getElementByType(G_ELEMENT_TYPES type) {
    using enum G_ELEMENT_TYPES;
    static constexpr std::pair<G_ELEMENT_TYPES, std::string_view> Labels[] = {
        {None, "nil"},      {Gun, "发射器"},  {Abilities, "技能"},
        {Brawler, "人物"},  {Bullet, "子弹"}, {FixedBullet, "定点打击子弹"},
        {Warn, "打击预警"}, {Chop, "劈砍"},   {HpBar, "血条"},
    };
    for (const auto& [labelled, label] : Labels) {
        if (labelled == type) return label;
    }
    return std::nullopt;
}
