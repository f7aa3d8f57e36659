// What the player takes into the battle mode. The hero in use is also the player's figure in the hub.
#pragma once

#include <vector>

namespace record {
struct UserOwnHero;
}

class BattleCaDataManager {
public:
    static BattleCaDataManager& getInstance();

    void initData() { *this = {}; }
    void initHeroSkinData(const std::vector<record::UserOwnHero>& ownedHeros);
    void SetUserHero(int heroId) { _usingHeroId = heroId; }
    int getUsingHeroId() const { return _usingHeroId; }

private:
    int _usingHeroId = 1;
};
