#include "game/ui/battle/BattleWaitingRoom.h"

#include "app/events/BattleEvents.h"
#include "app/events/LobbyEvents.h"
#include "app/i18n/i18n.h"
#include "app/ui/Layout.h"
#include "engine/Actions.h"
#include "engine/Clock.h"
#include "engine/ColorRect.h"
#include "engine/Director.h"
#include "engine/Sprite.h"
#include "game/battle/BattleBrawlerManager.h"
#include "game/battle/BattleGameModule.h"
#include "game/ui/Popup.h"
#include "game/ui/battle/BattleDialog.h"
#include "game/ui/fight/DesktopKeys.h"
#include "varogame/Look.h"

using namespace Actions;

namespace {

constexpr int PairPlayers = 8, SoloPlayers = 10;
constexpr float BannerHeight = 150; // below the screen's top
constexpr Size CounterSize{135, 40};
constexpr float CounterRow = 40; // below the screen's top
constexpr int FramesBetweenLooks = 10;
constexpr int LastSeconds = 5; // shown as large digits

std::string waitingText(int seconds) {
    const std::string text = i18n::text("TimeGameStarts");
    return seconds > LastSeconds ? fmt::format("{} {}", seconds, text) : text;
}

} // namespace

void BattleWaitingRoom::OnEnterContext(const ViewArgs& args) {
    ViewContext::OnEnterContext(args);
    _frames = _shownSeconds = 0;
    _endTime = 0;
    _isShown = false;
    BattleGameModule* game = BattleGameModule::Current();
    if (!game) return;
    _AddQuitButton();
    _AddBanner();
    _AddAliveCounter();
    Listen<BattleWaitCountdown>([this](const BattleWaitCountdown& event) {
        if (event.time <= 0) return;
        if (_endTime == 0) _StartCountdown(event.time);
        _endTime = event.time;
    });
    Listen<BATTLE_OPEN_CHECK>([this](const BATTLE_OPEN_CHECK& event) {
        if (!event.isOpen && !_isShown) Popup::Enqueue(BattleDialog::Create());
    });
    game->PlayAudio("music/battle/effect_welcome.wav");
    if (game->Countdown() > 0) _StartCountdown(game->Countdown());
    ScheduleUpdate();
}

void BattleWaitingRoom::_AddQuitButton() {
    const auto quit = UIButton::create([] { BattleGameModule::Current()->SendLeaveRoom(); });
    quit->init9SpriteLabel("#btn_blue_bg.png", {166, 69}, {.text = "quit", .size = 30});
    _quit = Add(quit, {.at = Vec2{safeMargin().left + 103, Director::size().height - 54}, .name = "quitWaiting"});
    DesktopKeys::AddCap(*_quit, Key::Back, {quit->width() / 2, 0});
}

void BattleWaitingRoom::_AddBanner() {
    _banner = BattleWidgets::banner();
    Add(_banner.root, {.at = Vec2{Director::center().x, Director::size().height - BannerHeight}});
    for (const auto& half : {_banner.left, _banner.right}) {
        half->setOpacity(0);
        half->runAction(sequence({delay(0.3f), fadeIn(0.5f)}));
    }
    const bool isPair = BattleGameModule::Current()->Type() == G_GameDefined::GameTypes::M_Sports;
    const auto picture = Sprite::create(i18n::getSpriteName("#match_waiting.png"));
    const auto label = BattleWidgets::words({"startgame", {isPair ? PairPlayers : SoloPlayers}});
    // If the picture is translated, the text stands beside it.
    const bool isBeside = i18n::getSpriteName("#match_waiting.png") != "#match_waiting.png";
    _waiting = _banner.root->addChild(picture, Vec2{isBeside ? -165.f : 0, 0});
    picture->addChild(label,
                      {.at = isBeside ? picture->size().at(Anchor::Right) + Vec2{12, 0} : picture->size().center(),
                       .anchor = isBeside ? Anchor::Left : Anchor::Center});
}

void BattleWaitingRoom::_AddAliveCounter() {
    const Vec2 place{Director::size().width - safeMargin().right - CounterSize.width / 2 - 16,
                     Director::size().height - CounterRow};
    const auto box =
        Add(ColorRect::create(Colors::Black.withAlpha(120), CounterSize), {.at = place, .anchor = Anchor::Center});
    box->addChild(Sprite::create("#ui_alive.png"), {.at = Vec2{4, CounterSize.height / 2}, .scale = 0.8f});
    auto* ready = box->addChild(label({}, {20}, CounterSize.width - 28), CounterSize.center() + Vec2{8, 0}).get();
    const auto show = [ready](int count) { ready->setStringByKey("prepare", {count}); };
    show(BattleGameModule::Current()->Brawlers().Left());
    Listen<BattleLeftNumber>([show](const BattleLeftNumber& event) { show(event.count); });

    Add(std::make_shared<BattleDelayLabel>(), {.at = place - Vec2{CounterSize.width / 2 + 26, 0}});
}

void BattleWaitingRoom::_StartCountdown(int64_t end) {
    _endTime = end;
    const int remaining = static_cast<int>(end - static_cast<int64_t>(Clock::now()));
    for (const Weak<Node>& former : {Weak<Node>(_text), Weak<Node>(_digit), _start}) {
        if (former) former->removeFromParent();
    }
    _waiting->setVisible(false);
    _quit->setVisible(false);

    const auto text = _banner.root->addChild(label({}, {32}));
    text->setMyString(fmt::format("{} {}", remaining, i18n::text("TimeGameStarts")));
    if (remaining > LastSeconds) {
        text->setPosition({170, 0});
        text->setOpacity(0);
        text->runAction(fadeIn(0.4f));
        text->runAction(ease(Ease::SineOut, moveTo(0.5f, {})));
    }
    _text = text;
    _digit = _banner.root->addChild(Sprite::create("#combo_5.png"));
    _digit->setVisible(false);
}

void BattleWaitingRoom::_OnUpdate(float) {
    if (_endTime == 0 || ++_frames <= FramesBetweenLooks) return;
    _frames = 0;
    const int remaining = static_cast<int>(_endTime - static_cast<int64_t>(Clock::now()));
    if (remaining == _shownSeconds) return;
    _shownSeconds = remaining;
    remaining > 0 ? _ShowRemaining(remaining) : _ShowStart();
}

void BattleWaitingRoom::_ShowRemaining(int seconds) {
    _isShown = true;
    _text->setMyString(waitingText(seconds));
    if (seconds > LastSeconds) return;
    _text->stopAllActions();
    _text->setOpacity(255);
    _text->setPosition({-5, 0});
    _digit->setPosition({-5 - _text->width() / 2 - 36, 0});
    _digit->setVisible(true);
    _digit->setPicture(fmt::format("#combo_{}.png", seconds));
    _digit->setScale(3.2f);
    _digit->runAction(scaleTo(0.15f, 1));
    BattleGameModule::Current()->PlayAudio("music/battle/effect_countDown.wav");
}

void BattleWaitingRoom::_ShowStart() {
    _endTime = 0;
    for (Node* node : {static_cast<Node*>(_digit.get()), static_cast<Node*>(_text.get())}) {
        node->stopAllActions();
        node->runAction(fadeOut(0.15f));
    }
    _start = _banner.root->addChild(Sprite::create(i18n::getSpriteName("#match_start.png")), {.scale = 2});
    _start->runAction(ease(Ease::SineOut, scaleTo(0.15f, 1)));
}
