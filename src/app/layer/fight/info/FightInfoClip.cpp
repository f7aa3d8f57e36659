#include "app/layer/fight/info/FightInfoClip.h"

#include "app/events/ClassicPlayerEvents.h"
#include "app/layer/fight/controls/ControlColumn.h"
#include "app/manager/GameManager.h"
#include "app/model/player/Player.h"
#include "app/model/player/PlayerAttack.h"
#include "app/model/player/PlayerBars.h"
#include "app/model/player/Weapon.h"
#include "app/ui/JoystickCDTimer.h"
#include "engine/Actions.h"
#include "engine/Sprite.h"
#include "game/ui/battle/BattleWidgets.h"
#include "game/ui/fight/DesktopKeys.h"
#include "varogame/Look.h"
#include "varogame/UINumbericalLabel.h"

namespace classic {
namespace {

constexpr float ClipHeight = 430;
constexpr Color Plenty{50, 205, 50}, Enough{255, 215, 0}, Little{255, 69, 0};

Player* livingSelf() {
    Player* player = GameManager::getControlPlayer();
    return player && player->IsSelf() && !player->IsDead() ? player : nullptr;
}

Color clipColor(float power, float max) {
    const int percent = power > 0 && max > 0 ? static_cast<int>(power / max * 100) : 0;
    if (percent > 80) return Plenty;
    if (percent > 60) return Enough;
    return percent > 30 ? Little : Colors::Red;
}

} // namespace

FightInfoClip::FightInfoClip() : _clip(addChild(Node::create(), controlColumn(ClipHeight))) {
    _button = _clip->addChild(BattleWidgets::slotButton("#fight_cartridge_clip.png", [this] { _OnClickReloading(); }),
                              {.name = "reload"});
    DesktopKeys::AddShortcut(*_button, Key::R, {74, 76}, [this] { _OnClickReloading(); });

    _cdTimer = _clip->addChild(
        JoystickCDTimer::CreateBySprite({.time = "#slot_shadow_small.png",
                                         .label = Label::Params{.size = 34, .outline = {Colors::Black, 2}},
                                         .cd = 1}));
    _cdTimer->ScaleTimer(0.9F);
    _cdTimer->RegisterFinishCallBack([this] { _OnReloadingCallBack(); });

    constexpr Vec2 Middle{0, -48};
    constexpr float NumberScale = 0.5F;
    _clipNumber =
        _clip->addChild(UINumbericalLabel::create({.font = NumberFont}), {.at = Middle, .anchor = Anchor::Right});
    _clipNumber->setMyScale(NumberScale);
    _clipNumber->enabelScaleAction(1.3F, 0.2F);
    _zero =
        _clip->addChild(UINumbericalLabel::create({.font = NumberFont, .color = Colors::Red}), Middle - Vec2{12, 0});
    _zero->setVisible(false);
    _clipMax = _clip->addChild(UIBMLabel::Create({.font = NumberFont, .anchor = Anchor::Left}),
                               {.at = Middle, .scale = NumberScale});

    listen<REFRESH_WEAPON_POWER>(this, &FightInfoClip::_UpdateClipNumber);
    listen<SHOW_THROW_AREA>(this, &FightInfoClip::_ShowThrowArea);
    listen<MOVE_THROW_AREA>(this, [this](const MOVE_THROW_AREA& aim) {
        if (_area) _area->sight->setPosition(aim.normalize * _area->radius);
    });
    listen<REMOVE_THROW_AREA>(this, [this] { RemoveThrowArea(); });
}

void FightInfoClip::enterPhase(Phase phase) { _clip->setVisible(phase != Phase::Jump); }
void FightInfoClip::enterObserve() { _clip->setVisible(false); }
Vec2 FightInfoClip::ClipPlace() const { return _clip->position(); }

// --- The clip, in shots.

void FightInfoClip::_UpdateClipNumber(const REFRESH_WEAPON_POWER& clip) {
    _clipMax->Set(fmt::format("/{}", static_cast<int>(clip.max)));
    _clipNumber->setNumber(static_cast<int>(clip.power));
    _clipNumber->setColor(clipColor(clip.power, clip.max));
    const bool isFull = clip.power == clip.max;
    if (const Player* player = livingSelf(); player && clip.max > 0) {
        player->Bars().SetClip(clip.power / clip.max * 100, !isFull);
    }
    if (isFull) _cdTimer->Clean();
    if (!_button->isEnabled() || clip.power > 0) return;
    pulseZero();
    _Reloading();
}

void FightInfoClip::pulseZero() {
    using namespace Actions;
    constexpr float Large = 1.2F, Small = 0.5F;
    const Action shrink = parallel({scaleTo(0.3F, Small), fadeOut(0.3F)});
    _zero->stopAllActions();
    _zero->setVisible(true);
    _zero->setScale(Large);
    _zero->setOpacity(255);
    _zero->runAction(sequence({shrink, scaleTo(0, Large), fadeIn(0), delay(0.2F), shrink, hide()}));
}

void FightInfoClip::_OnClickReloading() {
    _Reloading();
    EventManager::dispatchEvent(GGS_RELOADING{});
}

// A reload that is already running simply continues.
void FightInfoClip::_Reloading() {
    const Player* player = livingSelf();
    Weapon* gun = player ? player->Attack().Gun() : nullptr;
    if (!gun || gun->IsFull()) return;
    gun->StartReloading();
    const float time = gun->ReloadingTime();
    player->Bars().Reloading(time);
    _cdTimer->SetCD(time);
    _cdTimer->Run();
}

void FightInfoClip::_OnReloadingCallBack() {
    const Player* player = GameManager::getControlPlayer();
    if (Weapon* gun = player ? player->Attack().Gun() : nullptr) gun->Reloading();
}

// --- The throw area.

void FightInfoClip::_ShowThrowArea(const SHOW_THROW_AREA& area) {
    if (_area || !livingSelf()) return;
    const auto root = addChild(Node::create());
    const auto range = root->addChild(Sprite::create("#grenade_throw_range.png"));
    range->setScale(area.diameter / range->width());
    const auto sight = root->addChild(Sprite::create("#grenade_bomb_radius.png"));
    sight->setScale(area.explosion / sight->width());
    _area = ThrowArea{root, sight, area.diameter / 2};
}

void FightInfoClip::RemoveThrowArea() {
    if (!_area) return;
    _area->root->removeFromParent();
    _area.reset();
}

void FightInfoClip::UpdateArea(float mapScale) {
    if (!_area) return;
    const Player* player = livingSelf();
    if (!player) return RemoveThrowArea();
    _area->root->setPosition(toLocal(player->parent()->toWorld(player->position())));
    _area->root->setScale(mapScale);
}

} // namespace classic
