#include "game/ui/battle/controls/BlinkingButton.h"

#include "app/events/BattleEvents.h"
#include "app/manager/EventManager.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "app/ui/JoystickCDTimer.h"
#include "app/utility/UserInfo.h"
#include "engine/Log.h"
#include "engine/Sprite.h"
#include "engine/physics/Physics.h"
#include "game/battle/BattleBrawlerManager.h"
#include "game/battle/BattleFlashC.h"
#include "game/battle/BattleGameModule.h"
#include "game/esc/components/Movement.h"
#include "game/prefab/body/BodyDefined.h"
#include "game/prefab/brawler/BattleBrawlerPrefab.h"
#include "game/ui/battle/BattleWaitCD.h"
#include "game/ui/battle/controls/SlotParts.h"
#include "game/ui/fight/DesktopKeys.h"
#include "varogame/ButtonFactory.h"

namespace {

constexpr int BlinkAway = 0, BlinkBack = 1;
constexpr Size BodyRoom{50, 30}; // the space above the feet that must be free

bool isFree(Vec2 feet) {
    bool isFree = true;
    const Rect room{feet - Vec2{BodyRoom.width / 2, 0}, BodyRoom};
    Physics::queryRect(room, {.category = BodyCategoryTypes::Hero, .mask = BodyCollisionTypes::HeroMove},
                       [&](PhysicsBody&) { return isFree = false; });
    return isFree;
}

} // namespace

std::shared_ptr<BlinkingButton> BlinkingButton::Create() { return std::make_shared<BlinkingButton>(); }

BlinkingButton::BlinkingButton() {
    setName("blink");
    listen<BattleSendFlash>(this, [this](const BattleSendFlash& event) { _OnSendFlash(event); });
    // These keys also aim the blink. They reach this button while there is nothing to aim.
    DesktopKeys::Bind(*this, {Key::MouseRight, Key::Space}, [this](bool pressed) {
        if (pressed) _OnClick();
    });
}

void BlinkingButton::Load() {
    setVisible(true);
    if (_content) _content->removeFromParent();
    _content = addChild(Node::create());
    _backPoint.reset();
    _backTimer.reset();
    _button.reset();
    BattleBrawlerPrefab* own = BattleGameModule::OwnBrawler();
    if (!own) return;
    auto& flashC = *own->GetComponent<BattleFlashC>();
    flashC.CDStop();

    const auto icon = Sprite::create("#slot_4000.png");
    icon->setScale(0.8f);
    _button = _content->addChild(ButtonFactory::faceButton(SlotParts::face(icon), [this] { _OnClick(); }));
    _button->setEnabled(false);
    _cdTimer = _content->addChild(SlotParts::coolDown(flashC.CD()));
    _cdTimer->RegisterFinishCallBack([this] { _OnCDFinish(); });
    if (flashC.IsBack()) {
        _backTimer = _content->addChild(BattleWaitCD::Create());
        _backTimer->SetCD(flashC.BackTime());
        _backTimer->RegisterFinishCallBack([this] { _cdTimer->Run(); });
    }
    DesktopKeys::AddCap(*_content, Key::MouseRight, {32, -30});
}

void BlinkingButton::_OnSendFlash(const BattleSendFlash& event) {
    const BattleBrawlerPrefab* own = BattleGameModule::OwnBrawler();
    if (!own) return;
    _backPoint = own->GetComponent<component::Point>()->Get();
    const Vec2 target = GetFlashPoint(event.distance, *_backPoint, event.radian);
    SendCG_FLASH({.x = target.x, .y = target.y, .isload = BlinkAway});
}

Vec2 BlinkingButton::GetFlashPoint(float distance, Vec2 position, float radian) {
    constexpr int Candidates = 20;
    for (int i = Candidates; i > 0; --i) {
        const Vec2 point = position + Vec2::fromAngle(radian) * (distance * static_cast<float>(i) / Candidates);
        if (isFree(point)) return point;
    }
    return position;
}

void BlinkingButton::_OnClick() {
    if (!_button) return;
    if (_cdTimer->Runing()) return logInfo("[BlinkingButton] 冷却中");
    if (_backTimer && _backTimer->Runing() && _backPoint) {
        SendCG_FLASH({.x = _backPoint->x, .y = _backPoint->y, .isload = BlinkBack});
    }
}

void BlinkingButton::OnReceiveMsg(const GC_FLASH&) {
    BattleBrawlerPrefab* own = BattleGameModule::OwnBrawler();
    if (!own || !_button) return;
    own->GetComponent<BattleFlashC>()->RunCD();
    const bool mayReturn = _backTimer && !_backTimer->Runing();
    _button->setEnabled(mayReturn);
    if (mayReturn) return _backTimer->Run();
    if (_backTimer) _backTimer->Reset();
    _cdTimer->Run();
}

void BlinkingButton::ClearCD() {
    if (_cdTimer) _cdTimer->Clean();
    if (_backTimer) _backTimer->Reset();
}

void BlinkingButton::_OnCDFinish() {
    if (BattleBrawlerPrefab* own = BattleGameModule::OwnBrawler()) own->GetComponent<BattleFlashC>()->CDStop();
    _button->setEnabled(false);
}
