// The texts of the result panel in the first generation's match: the victory or the cause of death, and the player's
// statistics. It reads the result from `DataManager`, and adds the gold for a first share there.
#pragma once

#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "engine/Signal.h"

struct GC_FIGHT_SHARE;

namespace classic {

enum class DamageTypes { None, Player, Poison, Self, Teammate, DangerArea, Trap };

class BattleResultData {
public:
    // The key of a label and the text of its value.
    using Detail = std::pair<std::string, std::string>;

    BattleResultData();

    // From 1, the best, to 6.
    static int gradeOf(double score);

    bool isVictory() const { return _deadData.victory; }
    // Set only after a death, with markup: the last hit, and what caused it.
    const std::string& getTitle() const { return _title; }
    const std::string& getDescribe() const { return _desc; }
    // Empty if the result has no row for the player.
    const std::optional<std::vector<Detail>>& getDetailStatistical() const { return _detailStatistical; }
    int getGrade() const { return _grade; }

    // Sharing a match for the first time earns its gold again. Only the first call sends that.
    bool isDoubleUp() const { return _isDoubleUp; }
    void sendShareGoldDoubleUp();
    // Lets a player who has died watch the match, if that is allowed.
    void sendObserveMsg() const;

private:
    struct Death {
        bool victory = true;
        DamageTypes type = DamageTypes::None;
        int item = 0;
    };

    static Death deathOf(const GC_KILL_PLAYER& kill);
    std::string cause() const;
    void receiveShareGold(const GC_FIGHT_SHARE& share);

    Death _deadData;
    std::optional<record::PlayerFinishInfo> _playerData;
    bool _isDoubleUp = false;
    int _grade = 0;
    std::string _title, _desc;
    std::optional<std::vector<Detail>> _detailStatistical;
    Connections _events;
};

} // namespace classic
