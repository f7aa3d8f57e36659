// What the player takes into the battle mode. The hero in use is also the player's figure in the hub.
#pragma once

#include <map>
#include <set>
#include <vector>

namespace record {
struct UserOwnHero;
}

class BattleCaDataManager {
public:
    // Reads the table of heroes at the first use after a reset.
    static BattleCaDataManager& getInstance();
    BattleCaDataManager();

    void initData() { _usingHeroId = FirstHero; }
    void initHeroSkinData(const std::vector<record::UserOwnHero>& ownedHeros);
    void SetUserHero(int heroId) { _usingHeroId = heroId; }
    int getUsingHeroId() const { return _usingHeroId; }

    // Flags, parachutes, props and hero skins that the player has received since the login.
    void AddItem(int itemType, int id, int count) { _received[{itemType, id}] += count; }
    int64_t Received(int itemType, int id) const;

private:
    std::map<std::pair<int, int>, int64_t> _received;
    static constexpr int FirstHero = 1;

    std::set<int> _heroIds;
    int _usingHeroId = FirstHero;
};
