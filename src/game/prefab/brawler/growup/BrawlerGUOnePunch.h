// The grow-up of the boxing glove, which punches a sector and hurts most up close.
#pragma once

#include "game/prefab/brawler/growup/BrawlerGrowUp.h"

class BrawlerGUOnePunch : public BrawlerGrowUp {
public:
    BrawlerGUOnePunch();

    void Up(const GrowData* record) override;
    void InRed() override;
    void OutRed() override;
    // A stack of the wolf totem's buff starts and ends.
    void AddRange();
    void RemoveRange();
    // The serious punches' buff starts and ends.
    void InYellow();
    void OutYellow();

private:
    void _Reset() override;
    element::SectorBullet* _Punch();
    // By quarters of the glove's own radius.
    void _UpRadius(int steps);
    void _UpSector();
    void _SetWall(bool wall);
    void _UpdateColor();

    bool _isRed = false;
    bool _isYellow = false;
    bool _isWall = false;   // the ability is chosen
    bool _isWallUp = false; // and was so when the running yellow form began
    int _wolves = 0;
};
