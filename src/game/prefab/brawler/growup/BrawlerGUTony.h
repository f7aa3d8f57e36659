// The grow-up of the hair dryer, whose winds may burn, freeze or shock.
#pragma once

#include "game/prefab/brawler/growup/BrawlerGrowUp.h"

class BrawlerGUTony : public BrawlerGrowUp {
public:
    void Up(const GrowData* record) override;
    void InRed() override;
    void OutRed() override;
    // Called when a stack of the wolf totem's buff starts and ends.
    void AddSpreadRad();
    void RemoveSpreadRad();

private:
    void _Reset() override;
    void _UpWind(int buffId);

    bool _isRed = false;
    int _wolves = 0;
};
