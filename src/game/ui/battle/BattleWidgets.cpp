#include "game/ui/battle/BattleWidgets.h"

#include "app/events/LinkEvents.h"
#include "app/manager/EventManager.h"
#include "engine/NineSlice.h"
#include "engine/Sprite.h"
#include "game/ui/fight/DesktopKeys.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Look.h"

namespace {
constexpr Size SlotFace{90, 90};
constexpr int GoodDelay = 90, FairDelay = 150; // ms
} // namespace

std::shared_ptr<UIBMLabel> BattleWidgets::words(const LocalText& text, float size, Color color) {
    return UIBMLabel::Create({.text = text.resolve(), .size = size, .color = color});
}

std::shared_ptr<UIButton> BattleWidgets::slotButton(std::string_view icon, TapHandler onTap) {
    const auto face = Node::create(SlotFace);
    DesktopKeys::StepBack(*face->addChild(Sprite::create("#slot_bg_small.png"), SlotFace.center()));
    face->addChild(Sprite::create(icon), SlotFace.center());
    return ButtonFactory::faceButton(face, std::move(onTap));
}

std::shared_ptr<UIButton> BattleWidgets::slotButton(std::string_view icon, const LocalText& caption, float captionScale,
                                                    TapHandler onTap) {
    const auto button = slotButton(icon, std::move(onTap));
    button->addChild(words(caption), {.at = SlotFace.center() - Vec2{0, 34}, .scale = captionScale, .z = 1});
    return button;
}

BattleWidgets::Banner BattleWidgets::banner() {
    const auto root = Node::create();
    const auto half = [&](Vec2 anchor) {
        return root->addChild(Sprite::create("#match_bg.png"), {.at = Vec2{}, .anchor = anchor});
    };
    const auto right = half(Anchor::Left), left = half(Anchor::Right);
    left->setFlippedX(true);
    return {root, left, right};
}

BattleDelayLabel::BattleDelayLabel() : UIBMLabel(Params{.size = 26, .anchor = Anchor::Right}) {
    listen<REFRESH_DELAY_UDP>(this, [this](const REFRESH_DELAY_UDP& event) { _Show(event.udpDelay); });
}

void BattleDelayLabel::_Show(int milliseconds) {
    Set(fmt::format("{}ms", milliseconds));
    SetColor(milliseconds > FairDelay   ? Color{255, 0, 0}
             : milliseconds > GoodDelay ? Color{255, 153, 18}
                                        : Color{14, 177, 31});
}

BattleLinkNotice::BattleLinkNotice() {
    const auto text = label("BattleReconnecting", Style::Body);
    const auto panel = addChild(NineSlice::create("#game_well.png", {text->width() + 60, text->height() + 24}));
    panel->addChild(text, panel->size().center());
    setVisible(false);
    listen<BattleUdpLineState>(this, [this](const BattleUdpLineState& event) { setVisible(event.isOffLine); });
}
