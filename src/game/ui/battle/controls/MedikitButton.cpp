#include "game/ui/battle/controls/MedikitButton.h"

#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "app/ui/JoystickCDTimer.h"
#include "app/utility/UserInfo.h"
#include "engine/Actions.h"
#include "engine/Sprite.h"
#include "game/battle/BattleBrawlerManager.h"
#include "game/battle/BattleGameModule.h"
#include "game/battle/BattleStates.h"
#include "game/prefab/brawler/BattleBrawlerPrefab.h"
#include "game/ui/battle/controls/SlotCaption.h"
#include "game/ui/battle/controls/SlotParts.h"
#include "game/ui/fight/DesktopKeys.h"
#include "varogame/ButtonFactory.h"
#include "varogame/UIBMLabel.h"

namespace {

constexpr float LowHealth = 0.3f;
constexpr Vec2 TipPlace{0, 84};

const BattleHp* ownHp() {
    const BattleBrawlerPrefab* own = BattleGameModule::OwnBrawler();
    return own ? own->GetComponent<BattleHp>() : nullptr;
}

} // namespace

std::shared_ptr<MedikitButton> MedikitButton::Create() { return std::make_shared<MedikitButton>(); }

MedikitButton::MedikitButton() {
    setName("bandage");
    _icon = Sprite::create("#slot_4001.png");
    _icon->setScale(0.8f);
    addChild(ButtonFactory::faceButton(SlotParts::face(_icon), [this] { _OnClick(); }));
    _timer = addChild(SlotParts::coolDown(CD_TIME));
    _timer->RegisterFinishCallBack([this] { _OnCDFinish(); });
    _countLabel = addChild(UIBMLabel::Create({.size = 30}), Vec2{0, -25});
    _caption = addChild(std::make_shared<SlotCaption>("bandage", Key::F, Vec2{-36, 30}));
    DesktopKeys::AddShortcut(*this, Key::F, [this] { _OnClick(); });
    SetCount(0);
}

void MedikitButton::SetCount(std::optional<int> count) {
    if (!count) return;
    _count = *count;
    _countLabel->Set(std::max(_count, 0));
    _countLabel->setVisible(_count > 0);
    _icon->setVisible(_count > 0);
    _caption->setEmpty(_count <= 0);
}

void MedikitButton::_OnClick() {
    if (_count <= 0 || _timer->Runing()) return;
    BattleGameModule::Current()->PlayAudio("music/battle/effect_use_bandage.wav");
    SendCG_START_HEAL();
}

void MedikitButton::RunCD() {
    _timer->Run();
    if (!_tip) return;
    _tip->stopAllActions();
    _tip->setVisible(false);
}

void MedikitButton::ClearCD() {
    if (_timer->Runing()) _timer->Finish();
}

void MedikitButton::_OnCDFinish() {
    const BattleHp* hpC = ownHp();
    if (_tip && hpC) _CheckTip(hpC->Hp());
}

void MedikitButton::CheckNewPlayer() {
    const BattleHp* hpC = ownHp();
    if (!UserInfo::isNewPlayer() || !hpC) return;
    if (!_tip) _tip = addChild(Sprite::create("#battle_btn_tip1.png"), {.at = TipPlace, .name = "bandageTip"});
    _tip->setVisible(false);
    _hpWatch = hpC->hp.watch([this](int hp) { _CheckTip(hp); });
}

void MedikitButton::_CheckTip(int hp) {
    using namespace Actions;
    const BattleHp* hpC = ownHp();
    const bool isLow = hpC && static_cast<float>(hp) <= LowHealth * static_cast<float>(hpC->Max());
    if (!isLow || _count <= 0 || _timer->Runing()) return;
    _tip->stopAllActions();
    _tip->setVisible(true);
    _tip->setScale(0.7f);
    _tip->setOpacity(0);
    _tip->runAction(forever(sequence({scaleTo(0.2f, 1), delay(0.2f), scaleTo(0, 0.7f)})));
    _tip->runAction(forever(sequence({fadeIn(0.2f), fadeOut(0.2f)})));
}
