// The grow-up of the boxing glove, which punches a sector and hurts most up close.
#pragma once

#include "game/prefab/brawler/growup/BrawlerGrowUp.h"

class BrawlerGUOnePunch : public BrawlerGrowUp {
public:
    BrawlerGUOnePunch();

    void Up(const GrowData* record) override;
    void InRed() override;
    void OutRed() override;
    // Called when a stack of the wolf totem's buff starts and ends.
    void AddRange();
    void RemoveRange();
    // Called when the buff of the serious punches starts and ends.
    void InYellow();
    void OutYellow();

private:
    void _Reset() override;
    element::SectorBullet* _Punch();
    // Each step is a quarter of the glove's original radius.
    void _UpRadius(int steps);
    void _UpSector();
    void _SetWall(bool wall);
    void _UpdateColor();

    bool _isRed = false;
    bool _isYellow = false;
    bool _isWall = false;   // the player has chosen the wall ability
    bool _isWallUp = false; // the wall is active, because the player had the ability when the yellow form began
    int _wolves = 0;
};
