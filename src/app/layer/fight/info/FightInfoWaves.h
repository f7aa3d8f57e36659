// A dungeon's waves of monsters: how far the present one is, and when the next one comes.
#pragma once

#include "app/layer/fight/info/FightInfoPart.h"

struct CHANGE_ALIVE_NUMBER;
struct GC_ADD_ROLE;
struct GC_CHANGE_ROBOT_NUM;
struct GC_ROBOT_CD;

namespace classic {

class WaveBar;

class FightInfoWaves : public FightInfoPart {
public:
    FightInfoWaves();

    void GameStart();
    void UpdateDungeonInfo(const GC_ADD_ROLE& wave);
    // The last wave that was announced.
    int GetMonsterTimes() const { return _monsterTimes; }

private:
    void receiveChangeAliveNumber(const CHANGE_ALIVE_NUMBER& change);
    void receiveChangeNumber(const GC_CHANGE_ROBOT_NUM& wave);
    void receiveMonsterTimes(const GC_ROBOT_CD& wave);

    std::shared_ptr<WaveBar> _groupLeft;
    int _groupId = 0;
    int _totalEnemy = 0;
    int _leftEnemy = 0;
    int _monsterTimes = 1;
};

} // namespace classic
