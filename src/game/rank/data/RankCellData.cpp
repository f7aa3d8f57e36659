#include "game/rank/data/RankCellData.h"

std::shared_ptr<RankCellDataOne> RankCellDataOne::Create(const record::RankInfo& info) {
    return std::make_shared<RankCellDataOne>(info);
}

RankCellDataOne::RankCellDataOne(const record::RankInfo& info) : RankCellData(info) {
    if (info.users.empty()) return;
    const record::RankUser& user = info.users.front();
    uid.set(user.userId);
    name.set(user.nickName);
    photos.set(user.photos);
}

std::shared_ptr<RankCellDataTwo> RankCellDataTwo::Create(const record::RankInfo& info) {
    return std::make_shared<RankCellDataTwo>(info);
}
