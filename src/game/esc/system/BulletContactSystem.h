// Turns the contacts of a dungeon's bullets into hits: it dispatches a Debug_Hit for each, which the roster reports to
// the server. It also sends bouncing bullets on, and starts the life-steal orbs.
#pragma once

#include "game/esc/system/BaseBulletContactSystem.h"

class BulletContactSystem : public BaseBulletContactSystem {
public:
    BulletContactSystem() : BaseBulletContactSystem("BulletContactSystem") {}

private:
    void OnBrawler(const ContactRecord& record, BaseBulletPrefab& bullet) override;
    static void Hit(const ContactRecord& record, BaseBulletPrefab& bullet);
};
