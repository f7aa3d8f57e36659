#include "app/layer/spectate/ObserveLayer.h"

#include "app/i18n/i18n.h"
#include "app/layer/Toast.h"
#include "app/messages_cn/prepare/PrepareMessages.h"
#include "app/messages_cn/prepareinfo/PrepareinfoMessages.h"
#include "engine/ColorRect.h"
#include "engine/Log.h"
#include "engine/ui/EditBox.h"
#include "varogame/Look.h"
#include "varogame/UIButton.h"

namespace classic {

ObserveLayer::ObserveLayer() {
    const Vec2 field{width() - 320, 190};
    addChild(ColorRect::create({200, 200, 200}, {170, 58}), {.at = field, .anchor = Anchor::Center});
    _input = addChild(EditBox::create({.size = {144, 46},
                                       .color = Palette::Red,
                                       .placeholder = "input ID",
                                       .keyboard = EditBox::Keyboard::Number}),
                      {.at = field, .name = "userId"});
    const auto button = addChild(UIButton::create([this] { ask(); }), {.at = field + Vec2{170, 0}, .name = "observe"});
    button->initLabel({.text = "观战战", .size = 36, .color = Palette::Red, .outline = {Palette::Ink, 2}});
}

void ObserveLayer::onEnterTransitionFinish() {
    BaseLayer::onEnterTransitionFinish();
    pushEventListener<GC_GET_BATTLE_PLAYER>(this, &ObserveLayer::receivePlayer);
}

void ObserveLayer::ask() {
    const std::string& id = _input->text();
    if (id.empty()) return Toast::show("ID只能是纯数字，不能为空");
    Toast::show(ReadyText(i18n::text("发送观战请求 ID   :") + id));
    SendCG_GET_BATTLE_PLAYER({.userId = std::strtoll(id.c_str(), nullptr, 10)});
}

void ObserveLayer::receivePlayer(const GC_GET_BATTLE_PLAYER& reply) {
    const record::PlayingPlayerMessage& player = reply.battlePlayer;
    logInfo("[ObserveLayer] user {} plays in room {} at {}", player.userId, player.roomId, player.battleIp);
    if (player.userId == 0) return Toast::show("用户不存在");
    if (player.battleIp == "0") return Toast::show("该用户未在战斗状态");
    SendCG_WATCH_BATTLE({.userId = player.userId, .roomId = player.roomId});
}

} // namespace classic
