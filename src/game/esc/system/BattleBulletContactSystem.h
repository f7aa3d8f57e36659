// Turns the contacts of a battle's bullets into hits, and reports those that this client is responsible for: hits by
// the local player, by robots on the local player, and by robots on each other. Hits that come close together travel as
// one message.
#pragma once

#include <vector>

#include "game/esc/system/BaseBulletContactSystem.h"

class BattleBulletContactSystem : public BaseBulletContactSystem {
public:
    BattleBulletContactSystem() : BaseBulletContactSystem("BattleBulletContactSystem") {}
    void OnUpdate(float tick, float dt) override;

private:
    // The hits of one attacker on one target with one weapon.
    struct Batch {
        int64_t attackUserId = 0;
        int64_t hitUserId = 0;
        int id = 0; // the weapon
        int bulletNumber = 1;
        int frame = 0; // updates lived
    };

    void OnBrawler(const ContactRecord& record, BaseBulletPrefab& bullet) override;
    void _AddHitMessage(const Batch& hit);

    std::vector<Batch> _hitMessages;
};
