// The grow-up of the bat gun, which hurts most far out.
#pragma once

#include "game/prefab/brawler/growup/BrawlerGrowUp.h"

class BrawlerGUWitch : public BrawlerGrowUp {
public:
    BrawlerGUWitch();

    void Up(const GrowData* record) override;
    void InRed() override;
    void OutRed() override;
    // Called when a stack of the wolf totem's buff starts and ends.
    void AddWolf();
    void RemoveWolf();

private:
    void _Reset() override;

    bool _isRed = false;
    int _wolves = 0;
};
