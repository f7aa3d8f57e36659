#include "app/layer/fight/info/FightInfoStart.h"

#include "app/events/SocialEvents.h"
#include "app/i18n/i18n.h"
#include "app/layer/Toast.h"
#include "app/layer/guide/GuideManager.h"
#include "app/manager/GameManager.h"
#include "app/messages_cn/prepare/PrepareMessages.h"
#include "app/sdk/EventDataStatistics.h"
#include "app/ui/FrameRuns.h"
#include "app/ui/Layout.h"
#include "app/utility/AskServer.h"
#include "app/utility/Sound.h"
#include "engine/Actions.h"
#include "engine/Clock.h"
#include "engine/Director.h"
#include "engine/Sprite.h"
#include "game/ui/fight/DesktopKeys.h"
#include "varogame/BackKey.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Look.h"

namespace classic {
namespace {

using namespace Actions;

constexpr Color Locked{114, 114, 114};
constexpr int LastSeconds = 5; // shown as large digits

} // namespace

FightInfoStart::FightInfoStart() : _match_bg(BattleWidgets::banner()) {
    addExitButton();
    addChild(_match_bg.root, Vec2{Director::center().x, Director::size().height - 110});
    for (const auto& half : {_match_bg.left, _match_bg.right}) {
        half->setOpacity(0);
        half->runAction(sequence({delay(0.3F), fadeIn(0.5F)}));
    }
    addWaiting();
    listen<GC_START_COOL_DOWN>(this, &FightInfoStart::receiveStartCoolDown);
}

void FightInfoStart::addExitButton() {
    _exit_btn = addChild(ButtonFactory::pictureButton("#pb_btn_back.png", [this] { leaveRoom(); }),
                         {.at = Vec2{safeMargin().left + 60, Director::size().height - 50}, .name = "exitWaiting"});
    DesktopKeys::AddCap(*_exit_btn, Key::Back, {_exit_btn->width() / 2, 0});
    onBackKey(*_exit_btn, [this] {
        if (_exit_btn->isEnabled()) leaveRoom();
    });
    if (GameManager::IsDungeonDouble()) cancelExitBtn();
}

void FightInfoStart::addWaiting() {
    _match_wait = _match_bg.root->addChild(Sprite::create(i18n::getSpriteName("#match_waiting.png")), Vec2{200, 0});
    _match_wait->addChild(createRun("progress_point", 0.04F),
                          {.at = _match_wait->size().at(Anchor::Right) + Vec2{6, -8}, .anchor = Anchor::Left});
    _match_wait->cascadeOpacityThroughout();
    _match_wait->setOpacity(0);
    _match_wait->runAction(sequence({delay(0.3F), parallel({fadeIn(0.4F), ease(Ease::SineOut, moveTo(0.5F, {}))})}));
}

void FightInfoStart::enterPhase(Phase phase) {
    const bool isWaiting = phase == Phase::Prepare;
    _match_bg.root->setVisible(isWaiting);
    _exit_btn->setVisible(isWaiting && GuideManager::IsShowBackButton());
    if (isWaiting) enterTime = Clock::now();
}

void FightInfoStart::setGuide() {
    enterTime.reset();
    _match_bg.root->setVisible(false);
    _exit_btn->setVisible(false);
}

void FightInfoStart::UpdateTip() {
    constexpr int Patience = 60, Company = 5;
    if (!enterTime || GameManager::getSceneState() != 1) return;
    if (Clock::now() - *enterTime <= Patience || GameManager::getAliveNumber() >= Company) return;
    enterTime.reset();
    Toast::show("prepare_scene_tips", Toast::LENGTH_LONG);
}

// A match that the player leaves needs no heartbeats. If he has to stay, they go on.
void FightInfoStart::leaveRoom() {
    if (_isLocked) return; // a refusal may have enabled the button again
    const auto stay = [] { GameManager::setHeartMode(HeartMode::udp); };
    GameManager::setHeartMode(HeartMode::tcp);
    askServer<GC_LEAVE_ROOM>(CG_LEAVE_ROOM{.roomId = GameManager::getRoomId()},
                             [stay](const GC_LEAVE_ROOM& reply) {
                                 if (reply.success != 1) stay();
                             },
                             {.control = _exit_btn, .onGivenUp = stay});
    EventDataStatistics::event("exitWaiting");
}

void FightInfoStart::cancelExitBtn() {
    _isLocked = true;
    _exit_btn->setEnabled(false);
    _exit_btn->setColor(Locked);
}

void FightInfoStart::receiveStartCoolDown(const GC_START_COOL_DOWN& start) {
    enterTime.reset();
    _match_wait->stopAllActions();
    _match_wait->setPosition({});
    _match_wait->setOpacity(_countdown ? 0 : 255);
    _match_wait->runAction(sequence({parallel({fadeOut(0.2F), ease(Ease::SineOut, moveBy(0.2F, {-100, 0}))}), hide()}));
    const int seconds = start.time / 1000;
    if (seconds <= 0) return showStart();
    if (!_countdown) startCountdown(seconds);
}

void FightInfoStart::startCountdown(int seconds) {
    _seconds = seconds;
    _countdown = _match_bg.root->addChild(label({}, {32, Colors::White, 2, Colors::Black}), Vec2{200, 0});
    _countdown->setMyString(fmt::format("{} {}", seconds, i18n::text("TimeGameStarts")));
    _countdown->setSkewX(15);
    _countdown->setOpacity(0);
    _countdown->runAction(parallel({fadeIn(0.4F), ease(Ease::SineOut, moveTo(0.5F, {}))}));
    _timer = every(1, [this] { countDown(); });
}

void FightInfoStart::countDown() {
    if (--_seconds <= 0) return showStart();
    if (_seconds > LastSeconds)
        return _countdown->setMyString(fmt::format("{} {}", _seconds, i18n::text("TimeGameStarts")));
    cancelExitBtn();
    _countdown->setStringByKey("TimeGameStarts");
    showDigit();
    if (_seconds == 1) EventManager::dispatchEvent(CHAT_CLOSE{});
}

void FightInfoStart::showDigit() {
    const std::string picture = fmt::format("#combo_{}.png", _seconds);
    if (!_digit) _digit = _match_bg.root->addChild(Sprite::create(picture));
    _digit->setPicture(picture);
    _digit->setPosition({-_countdown->width() / 2 - 40, 4});
    _digit->stopAllActions();
    _digit->runAction(sequence({scaleTo(0.4F, 1.2F), scaleTo(0.1F, 0.7F)}));
    playEffect(localSound("effect_countDown"));
}

void FightInfoStart::showStart() {
    stopAction(_timer);
    for (Node* node : {static_cast<Node*>(_digit.get()), static_cast<Node*>(_countdown.get())}) {
        if (node) node->runAction(sequence({fadeOut(0.15F), hide()}));
    }
    if (_start) return;
    _start = _match_bg.root->addChild(Sprite::create(i18n::getSpriteName("#match_start.png")), {.scale = 2});
    _start->runAction(ease(Ease::SineOut, scaleTo(0.3F, 1)));
}

} // namespace classic
