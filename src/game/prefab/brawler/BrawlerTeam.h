// The players of a dungeon run, as the match's start data names them.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

struct GC_SWITCH_TO_BATTLE_GROUND;
namespace record {
struct PvePlayerCombatInfo;
}

class BrawlerTeam {
public:
    struct Member {
        int64_t id = 0;
        std::string name;
        std::string photo;

        bool operator==(int64_t userId) const { return id == userId; }
    };

    // Adds all players of the team, or only the local player if there is no team.
    void SetData(const GC_SWITCH_TO_BATTLE_GROUND& data);
    // Returns false if the player isn't in the team.
    bool Leave(int64_t userId) { return std::erase(_members, userId) > 0; }
    const std::vector<Member>& GetAll() const { return _members; }
    int Count() const { return static_cast<int>(_members.size()); }
    // The first member that the list lacks, or 0.
    int64_t ExitGameUser(const std::vector<record::PvePlayerCombatInfo>& list) const;

private:
    std::vector<Member> _members;
};
