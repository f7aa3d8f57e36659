// The entries of a leaderboard as its rows show them: one for each place of a single board, or of a board of pairs.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "varogame/Property.h"

struct RankCellData {
    explicit RankCellData(const record::RankInfo& info) : RankLevel(info.rank), Number(info.count) {}
    virtual ~RankCellData() = default;

    Property<int64_t> RankLevel; // the place
    Property<int64_t> Number;    // what the board counts
};

// Keeps only the first player of the entry.
struct RankCellDataOne : RankCellData {
    static std::shared_ptr<RankCellDataOne> Create(const record::RankInfo& info);
    explicit RankCellDataOne(const record::RankInfo& info);

    Property<int64_t> uid;
    Property<std::string> name;
    Property<std::string> photos;
};

struct RankCellDataTwo : RankCellData {
    static std::shared_ptr<RankCellDataTwo> Create(const record::RankInfo& info);
    explicit RankCellDataTwo(const record::RankInfo& info) : RankCellData(info), _users(info.users) {}

    const std::vector<record::RankUser>& getUserData() const { return _users; }

private:
    std::vector<record::RankUser> _users;
};
