#include "app/layer/vip/privilege/VipPrivilegeItem.h"

#include "engine/NineSlice.h"
#include "engine/ui/Arrange.h"
#include "varogame/Look.h"

namespace {
constexpr Size PrivilegeCard{195, 205};
constexpr Size PrivilegeIcon{130, 130};
constexpr float StripHeight = 46;

// The picture below the privilege's own picture; empty if there is none.
std::string_view groundOf(VipDefinition::VipTypes type) {
    using enum VipDefinition::VipTypes;
    switch (type) {
        case GoldMaxUp:
            return "#vip_gold_max_icon.png";
        case GoldAddition:
            return "#vip_gold_add_icon.png";
        case ExpMaxUp:
            return "#vip_exp_max_icon.png";
        case ExpAddition:
            return "#vip_exp_add_icon.png";
        case SeasonExpAddition:
            return "#vip_s_exp_addition.png";
        default:
            return "";
    }
}
} // namespace

VipPrivilegeItem::VipPrivilegeItem() {
    setSize(PrivilegeCard);
    addChild(NineSlice::create("#vip_card.png", PrivilegeCard), PrivilegeCard.center());
    const Vec2 foot{PrivilegeCard.width / 2, 14 + StripHeight / 2};
    addChild(NineSlice::create("#vip_strip.png", {PrivilegeCard.width - 24, StripHeight}), foot);
    _title = addChild(label("", Style::Body, PrivilegeCard.width - 36), foot);
}

void VipPrivilegeItem::setData(const VipDefinition::Privilege& privilege) {
    _title->setStringByKey(LocalText(privilege.title));
    if (_icon) _icon->removeFromParent();
    _icon =
        addChild(Node::create(PrivilegeIcon), {.at = PrivilegeCard.center() + Vec2{0, 22}, .anchor = Anchor::Center});
    const std::string_view ground = groundOf(privilege.type);
    if (!ground.empty()) _icon->addChild(Sprite::create(ground), PrivilegeIcon.center());
    if (!privilege.icon.empty())
        _icon->addChild(fit(Sprite::create(fmt::format("#{}.png", privilege.icon)), PrivilegeIcon),
                        PrivilegeIcon.center());
}
