// The grow-up of the hand grenade, which blasts where it lands.
#pragma once

#include "game/prefab/brawler/growup/BrawlerGrowUp.h"

class BrawlerGUSoldier : public BrawlerGrowUp {
public:
    void Up(const GrowData* record) override;
    void InRed() override;
    void OutRed() override;
    // Called when a stack of the wolf totem's buff starts and ends.
    void AddWolf();
    void RemoveWolf();

private:
    void _Reset() override;
    // The new radius is the old one times `factor`, plus `baseShare` of the grenade's original radius.
    void _ResizeBlast(float factor, float baseShare);
    void _UpBurning();
    void _UpSplit();
    void _UpFollowUp();
    void _SetRed(bool red);

    bool _isRed = false;
    int _wolves = 0;
};
