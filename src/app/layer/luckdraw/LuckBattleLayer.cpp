#include "app/layer/luckdraw/LuckBattleLayer.h"

#include <fmt/format.h>

#include "app/events/ShopEvents.h"
#include "app/layer/luckdraw/components/LuckDrawLook.h"
#include "app/layer/luckdraw/data/LuckDrawDataManager.h"
#include "app/manager/EventManager.h"
#include "app/sdk/VideoManager.h"
#include "engine/Sprite.h"
#include "engine/text/BitmapLabel.h"
#include "varogame/Look.h"

namespace {
constexpr Vec2 HostPlace{0, 88};
constexpr float CountMargin = 20;

void spin() {
    EventManager::dispatchEvent(LUCK_ENABLE_TOUCH_MASK{});
    GetVideoManager().showOrGrant(VideoSlot::runBattleTurntable);
}

void addSpins() { GetVideoManager().showOrGrant(VideoSlot::addBattleTurntable); }
} // namespace

LuckBattleLayer::LuckBattleLayer() {
    LuckDrawDataManager& data = LuckDrawDataManager::getInstance();
    addChild(Sprite::create("#luck_bg3.png"),
             {.at = LuckDrawLook::wheelPlace(), .scale = LuckDrawLook::wheelScale() * LuckDrawLook::FineScale});
    const auto column = addChild(Node::create(), LuckDrawLook::columnPlace());
    column->addChild(Sprite::create("#luck_host.png"), HostPlace);
    addCountedButton(*column, "加3次机会", LuckDrawLook::LowerButton, "#luck_btn_green.png", data.add, 0.1f, addSpins);
    addCountedButton(*column, "开始抽奖", LuckDrawLook::UpperButton, "#luck_btn_yellow.png", data.left, 0.2f, spin);
    data.LoadBattleTurntable();
}

void LuckBattleLayer::addCountedButton(Node& column, const char* text, Vec2 place, const char* face,
                                       const Property<int>& count, float delay, TapHandler onTap) {
    const auto button = column.addChild(UIButton::create(std::move(onTap)), place);
    button->initSpriteLabel(face, {.text = text, .size = 26, .offset = {4, 3}, .outline = {Colors::Black, 3}});
    LuckDrawLook::addVideoMark(*button);
    const auto countLabel = button->addChild(
        BitmapLabel::create({.font = "fonts/pb_outline_1.fnt"}),
        {.at = Vec2{button->width() - CountMargin, button->height() / 2 + 3}, .anchor = Anchor::Right, .scale = 0.8f});
    keep(count.watch([=, &button = *button, &countLabel = *countLabel](int left) {
        countLabel.setString(fmt::format("({})", left));
        button.setSpriteFrame(left > 0 ? face : "#luck_btn_gray.png");
        button.setEnabled(left > 0);
    }));
    LuckDrawLook::bounceIn(*button, delay);
}
