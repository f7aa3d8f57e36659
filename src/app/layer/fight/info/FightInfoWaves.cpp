#include "app/layer/fight/info/FightInfoWaves.h"

#include "app/events/ClassicPlayerEvents.h"
#include "app/layer/fight/info/WaveBar.h"
#include "app/messages_cn/prepare/PrepareMessages.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "engine/Director.h"

namespace classic {

FightInfoWaves::FightInfoWaves()
    : _groupLeft(addChild(std::make_shared<WaveBar>(), Director::size().at(Anchor::TopRight) - Vec2{152, 50})) {
    _groupLeft->setVisible(false);
    listen<CHANGE_ALIVE_NUMBER>(this, &FightInfoWaves::receiveChangeAliveNumber);
    listen<GC_CHANGE_ROBOT_NUM>(this, &FightInfoWaves::receiveChangeNumber);
    listen<GC_ROBOT_CD>(this, &FightInfoWaves::receiveMonsterTimes);
}

void FightInfoWaves::GameStart() { _groupLeft->setVisible(true); }

void FightInfoWaves::UpdateDungeonInfo(const GC_ADD_ROLE& wave) {
    if (wave.groupId == _groupId) return;
    _groupId = wave.groupId;
    _totalEnemy = _leftEnemy = wave.robotNum;
    _groupLeft->show(_groupId, _totalEnemy, _leftEnemy);
}

void FightInfoWaves::receiveChangeAliveNumber(const CHANGE_ALIVE_NUMBER& change) {
    if (!change.dead || _leftEnemy == 0) return;
    _groupLeft->show(_groupId, _totalEnemy, --_leftEnemy, 0.1F);
}

// Comes after each death, and for a client that has missed some.
void FightInfoWaves::receiveChangeNumber(const GC_CHANGE_ROBOT_NUM& wave) {
    if (wave.groupId == _groupId && wave.leftNum == _leftEnemy) return;
    _monsterTimes = std::max(_monsterTimes, wave.groupId);
    _groupId = wave.groupId;
    _totalEnemy = wave.robotNum;
    _leftEnemy = wave.leftNum;
    _groupLeft->show(_groupId, _totalEnemy, _leftEnemy);
}

void FightInfoWaves::receiveMonsterTimes(const GC_ROBOT_CD& wave) {
    _monsterTimes = wave.group;
    announceWave(*this, wave);
}

} // namespace classic
