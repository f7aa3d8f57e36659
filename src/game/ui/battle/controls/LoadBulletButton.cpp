#include "game/ui/battle/controls/LoadBulletButton.h"

#include "app/events/BattleEvents.h"
#include "app/events/GameEvents.h"
#include "app/manager/EventManager.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "app/ui/JoystickCDTimer.h"
#include "engine/Sprite.h"
#include "game/esc/EntityManager.h"
#include "game/esc/components/Battle.h"
#include "game/prefab/brawler/AttackStates.h"
#include "game/ui/battle/controls/SlotParts.h"
#include "game/ui/fight/DesktopKeys.h"
#include "varogame/ButtonFactory.h"
#include "varogame/UIBMLabel.h"

namespace {

constexpr Vec2 ClipPlace{-4, -44}; // below the sign

// Only the local player's gun has a clip.
component::Clip* ownClip() { return EntityManager::GetComponent<component::Clip>(); }

} // namespace

std::shared_ptr<LoadBulletButton> LoadBulletButton::Create() { return std::make_shared<LoadBulletButton>(); }

LoadBulletButton::LoadBulletButton() {
    setName("reload");
    addChild(ButtonFactory::faceButton(SlotParts::face(Sprite::create("#btn_reload.png")), [this] { _OnClick(); }));
    _timer = addChild(JoystickCDTimer::CreateBySprite(
        {.time = "#ui_flash2.png", .label = Label::Params{.size = 32, .outline = {Colors::Black, 2}}}));
    _timer->setShowDecimal(1);
    _timer->RegisterFinishCallBack([this] { _OnLoadFinish(); });
    _nowLabel = addChild(UIBMLabel::Create({.size = 26, .anchor = Anchor::Right}), ClipPlace);
    _maxLabel = addChild(UIBMLabel::Create({.size = 26, .anchor = Anchor::Left}), ClipPlace);
    DesktopKeys::AddShortcut(*this, Key::R, {32, 32}, [this] { _OnClick(); });

    listen<LoadBulletClip>(this, &LoadBulletButton::_OnLoadBullet);
    listen<BattleClipSub>(this, [this](const BattleClipSub& event) { _ShowNow(event.number); });
    listen<BattleUpdateClipMax>(this, [this](const BattleUpdateClipMax& event) { _ShowMax(event.max); });
    listen<BattleInitClipNumber>(this, [this](const BattleInitClipNumber& event) { updateNum(event.now, event.max); });
    listen<event::BattlePickupGun>(this, [this](const event::BattlePickupGun& event) { _UpdateClip(event.clipC); });
    _UpdateClip(ownClip());
}

void LoadBulletButton::SetVisible(bool v) { setVisible(v && _max > 0); }

void LoadBulletButton::updateNum(int now, int max) {
    _ShowNow(now);
    _ShowMax(max);
}

// The last shot of a gun that takes several rounds at once may bring the count below 0.
void LoadBulletButton::_ShowNow(int now) { _nowLabel->Set(std::max(now, 0)); }

void LoadBulletButton::_ShowMax(int max) {
    _max = max;
    _maxLabel->Set(fmt::format("/{}", max));
}

void LoadBulletButton::_UpdateClip(const component::Clip* clipC) {
    setVisible(clipC != nullptr);
    if (!clipC) return;
    _timer->Reset();
    _timer->SetCD(clipC->loading);
    updateNum(clipC->now, clipC->max);
    _canTouch = true;
}

void LoadBulletButton::_OnClick() {
    component::Clip* clipC = ownClip();
    if (!_canTouch || !clipC || clipC->now >= clipC->max) return;
    clipC->Disable();
    EventManager::dispatchEvent(LoadBulletClip{});
    SendCG_CHANGE_GUN_BULLUTE();
    SendCG_ATTACK_STATE({.id = 1, .state = AttackStates::Released, .gunId = 0});
}

void LoadBulletButton::_OnLoadBullet() {
    _canTouch = false;
    _timer->Run();
}

void LoadBulletButton::_OnLoadFinish() {
    _canTouch = true;
    component::Clip* clipC = ownClip();
    if (!clipC) return;
    clipC->now = clipC->max;
    clipC->Enable();
    EventManager::dispatchEvent(BattleClipSub{.number = clipC->now});
    EventManager::dispatchEvent(LoadBulletClipFinish{});
}
