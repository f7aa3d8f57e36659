// The cards of what the player now owns: a hero, a weapon and its paints, emotes, flags and parachutes.
#pragma once

#include "app/layer/box/layer/BaseOpenBox.h"

class GetNewBrawlers : public BaseOpenBox {
public:
    static std::shared_ptr<GetNewBrawlers> Create(int heroId) { return std::make_shared<GetNewBrawlers>(heroId); }

    // `heroId` may also be the hero's number, 1 and up.
    explicit GetNewBrawlers(int heroId);

private:
    void _AddHint();
};

class GetNewWeapons : public BaseOpenBox {
public:
    static std::shared_ptr<GetNewWeapons> Create(int weaponId) { return std::make_shared<GetNewWeapons>(weaponId); }

    explicit GetNewWeapons(int weaponId);
};

class GetNewWeaponPaint : public BaseOpenBox {
public:
    static std::shared_ptr<GetNewWeaponPaint> Create(int skinId) { return std::make_shared<GetNewWeaponPaint>(skinId); }

    explicit GetNewWeaponPaint(int skinId);
};

// Shows the dance on the hero `role`.
class GetDance : public BaseOpenBox {
public:
    struct Data {
        int role = 0;
        int id = 0;
    };

    static std::shared_ptr<GetDance> Create(const Data& data) { return std::make_shared<GetDance>(data); }

    explicit GetDance(const Data& data);
};

class GetNewDance : public BaseOpenBox {
public:
    static std::shared_ptr<GetNewDance> Create(int danceId) { return std::make_shared<GetNewDance>(danceId); }

    explicit GetNewDance(int danceId);
};

class GetNewFlag : public BaseOpenBox {
public:
    static std::shared_ptr<GetNewFlag> Create(int flagId) { return std::make_shared<GetNewFlag>(flagId); }

    explicit GetNewFlag(int flagId);
};

class GetNewParachute : public BaseOpenBox {
public:
    static std::shared_ptr<GetNewParachute> Create(int id) { return std::make_shared<GetNewParachute>(id); }

    explicit GetNewParachute(int id);
};
