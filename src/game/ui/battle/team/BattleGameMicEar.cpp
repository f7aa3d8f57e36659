#include "game/ui/battle/team/BattleGameMicEar.h"

#include "app/events/GameEvents.h"
#include "app/manager/EventManager.h"
#include "app/sdk/GVoiceManager.h"
#include "app/ui/Layout.h"
#include "app/utility/GameInfo.h"
#include "engine/Director.h"
#include "game/battle/BattleGameModule.h"
#include "game/battle/BattleTeamModule.h"
#include "varogame/ButtonFactory.h"

BattleGameMicEar::BattleGameMicEar() : _isSingle(BattleGameModule::Current()->Team().MemberCount() == 1) {
    setPosition({62 + safeMargin().left, Director::size().height / 2 + 125});
    const auto switchSpeaker = [this] {
        GameInfo::setSpeakerEnable(!GameInfo::getSpeakerEnable());
        _ApplySpeaker(GameInfo::getSpeakerEnable());
    };
    const auto switchMic = [this] {
        GameInfo::setMicEnable(!GameInfo::getMicEnable());
        _ApplyMic(GameInfo::getMicEnable());
    };
    _speaker = addChild(ButtonFactory::pictureButton("#btn_earphone_true.png", switchSpeaker), {.name = "speaker"});
    _mic = addChild(ButtonFactory::pictureButton("#btn_micphone_true.png", switchMic),
                    {.at = Vec2{91, 0}, .name = "microphone"});
    listen<GameBrawlerExit>(this, [this] { _LeaveRoom(); });
    Show();
}

void BattleGameMicEar::Show() {
    _speaker->setVisible(true);
    _mic->setVisible(true);
    _ApplySpeaker(GameInfo::getSpeakerEnable());
    _ApplyMic(GameInfo::getMicEnable());
}

void BattleGameMicEar::Hide() {
    _speaker->setVisible(false);
    _mic->setVisible(false);
}

void BattleGameMicEar::setEnabled(bool enabled) {
    _speaker->setEnabled(enabled);
    _mic->setEnabled(enabled);
}

void BattleGameMicEar::onExit() { _LeaveRoom(); }

void BattleGameMicEar::_ApplySpeaker(bool on) const {
    _speaker->setSpriteFrame(on ? "#btn_earphone_true.png" : "#btn_earphone_false.png");
    if (!_isSingle) GVoiceManager::setSpeakerEnable(on);
}

void BattleGameMicEar::_ApplyMic(bool on) const {
    _mic->setSpriteFrame(on ? "#btn_micphone_true.png" : "#btn_micphone_false.png");
    if (!_isSingle) GVoiceManager::setMicEnable(on);
}

void BattleGameMicEar::_LeaveRoom() {
    GVoiceManager::leaveRoom();
    _isSingle = true;
}
