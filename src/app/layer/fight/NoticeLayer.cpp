#include "app/layer/fight/NoticeLayer.h"

#include "app/events/ClassicMapEvents.h"
#include "app/events/ClassicPlayerEvents.h"
#include "app/i18n/i18n.h"
#include "app/manager/GameManager.h"
#include "app/messages_cn/replicateitem/ReplicateitemMessages.h"
#include "app/model/player/Player.h"
#include "app/model/player/PlayerMovement.h"
#include "app/prop/ItemNode.h"
#include "app/utility/Sound.h"
#include "engine/Actions.h"
#include "engine/Director.h"
#include "engine/Sprite.h"
#include "engine/ui/Progress.h"
#include "varogame/Look.h"

namespace classic {
namespace {
using namespace Actions;
constexpr float TextPause = 0.6F;
// Half the diagonal of the screen that the drop's sign was made for.
constexpr float SignReach = 652, SignSpeed = 600;
} // namespace

NoticeLayer::NoticeLayer()
    : _progress(addChild(Sprite::create("#progress_open_bg.png"), Director::center() - Vec2{0, 50})),
      _bar(_progress->addChild(ProgressBar::create("#progress_open.png"), _progress->size().center())) {
    _progress->setVisible(false);
    pushEventListener<SHOW_TEXT_NOTICE>([this](const SHOW_TEXT_NOTICE& notice) { receiveShowTextNotice(notice.text); });
    pushEventListener<SHOW_AIRDROP_NOTICE>(this, &NoticeLayer::receiveShowAirDropNotice);
    pushEventListener<SHOW_OPENBOX_NOTICE>(this, &NoticeLayer::receiveShowOpenBoxNotice);
    pushEventListener<HIDE_OPENBOX_NOTICE>(this, &NoticeLayer::receiveHideOpenBoxNotice);
}

void NoticeLayer::onExit() {
    stopEffect(_openSound);
    BaseLayer::onExit();
}

void NoticeLayer::receiveShowTextNotice(const std::string& text) {
    if (isRunning(_textPause)) return _texts.push_back(text);
    _textPause = after(TextPause, [this] {
        if (_texts.empty()) return;
        const std::string next = std::move(_texts.front());
        _texts.pop_front();
        _textPause = ActionId::None;
        receiveShowTextNotice(next);
    });
    const auto words = addChild(label(LocalText(text), {20, Colors::Green, 2, Colors::Black}),
                                {.at = Director::center() + Vec2{50, 35}, .anchor = Anchor::Left, .scale = 0});
    words->runAction(sequence({ease(Ease::BackOut, scaleTo(0.2F, 1.3F)), scaleTo(0.1F, 1), moveBy(0.4F, {0, 65}),
                               delay(0.2F), fadeOut(0.5F), removeSelf()}));
}

void NoticeLayer::receiveShowAirDropNotice(const SHOW_AIRDROP_NOTICE& drop) {
    const Player* player = GameManager::getDisplayPlayer();
    if (!player) return;
    const Vec2 direction = (Vec2{drop.x, drop.y} - player->Movement().CurrPos()).normalized();
    const auto sign = addChild(Sprite::create("#airDrop_umbrella.png"), Director::center() - direction * SignReach);
    sign->setRotation(360 - std::atan2(direction.y, direction.x) * 180 / std::numbers::pi_v<float>);
    sign->runAction(
        sequence({moveTo(2 * SignReach / SignSpeed, Director::center() + direction * SignReach), removeSelf()}));
}

void NoticeLayer::receiveShowOpenBoxNotice(const SHOW_OPENBOX_NOTICE& opening) {
    const auto& box = static_cast<const ItemNode&>(*opening.box);
    _openSound = playEffect(localSound("effect_box_opening"), true);
    _key = box.Key();
    _progress->setVisible(true);
    _bar->stopAllActions();
    _bar->runAction(
        sequence({progressFromTo(static_cast<float>(box.OpenTime()) / 1000, 0, 100), call([this] { opened(); })}));
}

void NoticeLayer::opened() {
    stopEffect(_openSound);
    _progress->setVisible(false);
    SendCG_OPEN_BOX({.key = *_key});
}

void NoticeLayer::receiveHideOpenBoxNotice(const HIDE_OPENBOX_NOTICE& closing) {
    stopEffect(_openSound);
    if (_key != closing.key) return;
    _bar->stopAllActions();
    _progress->setVisible(false);
    _key.reset();
}

} // namespace classic
