// The grow-up of the water gun, which fires in lines.
#pragma once

#include "game/prefab/brawler/growup/BrawlerGrowUp.h"

class BrawlerGURed : public BrawlerGrowUp {
public:
    void Up(const GrowData* record) override;
    void InRed() override;
    void OutRed() override;
    // Called when the wolf totem's buff starts and ends.
    void InBig();
    void OutBig();

private:
    void _Reset() override;
    void _AddLine(float rad);
    void _UpdateColor();

    bool _isRed = false;
    bool _isBig = false;
};
