#include "game/ui/game/info/TeamHead.h"

#include "engine/Sprite.h"
#include "engine/ui/Progress.h"
#include "game/prefab/brawler/data/BrawlerData.h"
#include "game/ui/fight/DesktopKeys.h"
#include "game/ui/fight/PartnerNews.h"
#include "game/ui/game/DungeonLook.h"
#include "varogame/Look.h"

namespace {
constexpr Vec2 BarPlace{96, -14};
constexpr float NameWidth = 124;
// Below the head: beside it, the announcements in the middle would cover the line.
constexpr Vec2 NewsPlace{-28, -50};
} // namespace

TeamHead::TeamHead(BrawlerData& player) : _player(player.Name()) {
    _portrait = addChild(Sprite::create(fmt::format("#head_{}.png", player.HeroId())), {.scale = 0.58f});
    DesktopKeys::StepBack(*_portrait, DesktopKeys::BehindIcon);
    const auto name = addChild(label({}, Style::Note), {.at = Vec2{35, 12}, .anchor = Anchor::Left});
    name->setMyString(_player);
    name->shrinkToWidth(NameWidth);
    addChild(Sprite::create("#game_head_bg.png"), BarPlace);
    _health = addChild(ProgressBar::create("#game_head_fill.png"), BarPlace);
    _endurance = addChild(ProgressBar::create("#game_head_down.png"), BarPlace);
    _away = addChild(label("Offline", Style::Note.in(Palette::Red), 44), Vec2{0, -20});

    // Only the player's own values call this, so the player is still there.
    const auto show = [this, &player](const auto&) {
        _health->setPercent(player.HpMax() > 0 ? 100.f * player.Hp() / player.HpMax() : 0);
        _endurance->setPercent(player.IsDurability() ? 100.f * player.Durability() / player.DurabilityMax() : 0);
        _portrait->setGrey(player.Hp() <= 0);
    };
    _links += player.hp.watch(show);
    _links += player.hpMax.bind(show);
    _links += player.durability.bind(show);
    _FollowLink(player);
}

void TeamHead::_FollowLink(BrawlerData& player) {
    const auto isOffline = [](auto state) { return state == BrawlerDefined::ShowState::OutLine; };
    _isOffline = isOffline(player.ShowState());
    _away->setVisible(_isOffline);
    _links += player.showState.bind([this, isOffline](auto state) {
        if (std::exchange(_isOffline, isOffline(state)) == isOffline(state)) return;
        _away->setVisible(_isOffline);
        PartnerNews::Say(*this, {_isOffline ? "PartnerOffline" : "PartnerBack", {_player}}, NewsPlace);
    });
}

void TeamHead::OnAwaited() {
    if (!_isOffline && !_hasLeft) PartnerNews::Say(*this, {"PartnerAwaited", {_player}}, NewsPlace);
}

void TeamHead::OnLeave() {
    _hasLeft = true;
    _links.clear();
    _health->setPercent(0);
    _endurance->setPercent(0);
    _portrait->setGrey(true);
    _away->setStringByKey("HasLeft");
    _away->setVisible(true);
    PartnerNews::Say(*this, {"PartnerGone", {_player}}, NewsPlace);
}
