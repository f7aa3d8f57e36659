#include "game/ui/game/over/GameReviveView.h"

#include "app/dialog/ReconnectDialog.h"
#include "app/events/GameEvents.h"
#include "app/events/VideoEvents.h"
#include "app/layer/Toast.h"
#include "app/messages_cn/pvebattle/PvebattleMessages.h"
#include "app/sdk/VideoManager.h"
#include "app/utility/UserInfo.h"
#include "engine/NineSlice.h"
#include "engine/ui/Progress.h"
#include "game/ClientConfig.h"
#include "game/dungeon/GameModule.h"
#include "game/ui/Popup.h"
#include "game/ui/ViewRoute.h"
#include "game/ui/game/DungeonLook.h"
#include "game/ui/game/info/GameInfoView.h"
#include "game/ui/game/over/GameGoldReviveView.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Look.h"

namespace {
constexpr Size PanelSize{760, 440};
constexpr float ButtonWidth = 216;
constexpr float ButtonRow = -140;
// The player sees the hero fall first, and a thumb that is still tapping buys nothing.
constexpr float OpeningDelay = 0.6f;
} // namespace

void GameReviveView::OnEnterContext(const ViewArgs& args) {
    ViewContext::OnEnterContext(args);
    const GameModule* game = GameModule::Current();
    const auto* offer = args.get<ReviveOffer>();
    if (!game || !offer) return;
    _offer = *offer;
    _isWatching = false;
    Popup::PopByName(GameInfoView::LeaveDialog);

    const auto panel = DungeonLook::openSheet(*Root())->addChild(Node::create(), Vec2{0, 10});
    panel->addChild(NineSlice::create("#game_panel.png", PanelSize));
    panel->addChild(DungeonLook::ribbon("down", "ReviveTitle"), Vec2{0, PanelSize.height / 2 - 6});
    _AddClock(*panel);
    const LocalText times = _offer.haveTimes ? LocalText{"ReviveTimesLeft", {game->getLeftTimes()}} : "NoRevivesLeft";
    panel->addChild(label(times, Style::Heading.in(Palette::Silver)), Vec2{0, -52});
    if (_offer.haveTimes) _AddWays(*panel);
    panel->addChild(ButtonFactory::createNormalRedLabelButton(ButtonWidth, "ReviveGiveUp", [this] { _GiveUp(); }),
                    {.at = Vec2{0, _offer.haveTimes ? -280 : ButtonRow}, .name = "giveUp"});
    DungeonLook::popIn(*panel, OpeningDelay);

    // The game object asks for the revive that an ad has earned, and ends the run if the ad failed.
    Listen<VIDEO_RESURGENCE>([this](const VIDEO_RESURGENCE& event) {
        if (event.video.isOver()) _AwaitRevive();
    });
    Listen<VIDEO_RESURGENCE_TOPON>([this](const VIDEO_RESURGENCE_TOPON& event) {
        if (event.video.isRewarded()) _AwaitRevive();
    });
    Listen<GameControllerRefresh>([this] { closeOnRevive(Key()); });
}

void GameReviveView::_AddClock(Node& panel) {
    const Vec2 place{0, 68};
    panel.addChild(Sprite::create("#game_revive_bg.png"), place);
    _ring = panel.addChild(ProgressRing::create("#game_revive_ring.png", true), place);
    _seconds = panel.addChild(label({}, {64, Colors::White, 3}), place);
    _timeLeft = G_ClientConfig::values().RespawnDelay + OpeningDelay;
    ScheduleUpdate();
}

void GameReviveView::_AddWays(Node& panel) {
    using namespace ButtonFactory;
    const auto add = [&](std::shared_ptr<UIButton> button, int column, std::string_view name, bool affordable) {
        button->setOpacity(affordable ? 255 : 120);
        panel.addChild(std::move(button), {.at = Vec2{column * (ButtonWidth + 18), ButtonRow}, .name = name});
    };
    add(createNormalGreenIconButton(ButtonWidth, "RevivePotion", "#main_medicine.png", [this] { _UsePotion(); }), -1,
        "potion", _offer.haveMedicine);
    add(createBlueBuyButton(ButtonWidth, ReviveOffer::Gems, "#pb_gem.png", [this] { _PayGems(); }), 0, "payGems",
        _offer.haveGem);
    add(createVideoButton(ButtonWidth, "DungeonFree", [this] { _WatchAdvert(); }), 1, "advert", true);
    panel.addChild(label("ReviveHealth", Style::Note.in(Palette::Silver), PanelSize.width - 40), Vec2{0, -196});
}

void GameReviveView::_OnUpdate(float dt) {
    // Without a link nothing could be bought.
    if (!_isWatching && !ReconnectDialog::isWaiting()) _timeLeft -= dt;
    if (_timeLeft <= 0) return _GiveUp();
    const float total = G_ClientConfig::values().RespawnDelay;
    _ring->setPercent(100 * _timeLeft / total);
    _seconds->setMyString(static_cast<int>(std::ceil(std::min(_timeLeft, total))));
}

void GameReviveView::_UsePotion() {
    if (!_offer.haveMedicine) return Toast::show("NoPotion");
    SendCG_NEWWATCH_SOLO_REVIVE();
    _AwaitRevive();
}

void GameReviveView::_PayGems() {
    if (!_offer.haveGem) return Toast::show("NotEnoughGems");
    SendCG_NEWWATCH_SOLO_GEMS_REVIVE();
    _AwaitRevive();
}

void GameReviveView::_WatchAdvert() {
    _isWatching = true;
    GetVideoManager().showOrGrant(VideoSlot::resurgence);
}

void GameReviveView::_AwaitRevive() { ViewRoute::current().GoTo("GameGoldReviveView", _offer); }

void GameReviveView::_GiveUp() {
    ViewRoute::current().Cancel(Key());
    GameModule::Current()->SendFinishNow();
}
