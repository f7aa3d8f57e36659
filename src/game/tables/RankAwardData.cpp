#include "game/tables/RankAwardData.h"

#include <algorithm>

#include "engine/Modules.h"
#include "game/tables/DataRow.h"

const RankAwardData& RankAwardData::getInstance() { return Modules::get<RankAwardData>(); }

RankAwardData::RankAwardData() {
    DataRow::ReadAll("rankaward", "type", [this](DataRow& board) {
        std::vector<Band> bands;
        const int rankType = board.Int("type");
        board.Each("groups", [&](DataRow& group) {
            const int groupId = group.Int("id");
            group.Each("array", [&](DataRow& row) {
                Band& band = bands.emplace_back(Band{rankType, groupId, row.Int("begin"), row.Int("ending"), {}});
                row.Each("award", [&](DataRow& prize) {
                    band.award.push_back({prize.Int("type"), prize.Int("id"), prize.Int("amount")});
                });
            });
        });
        if (board.Valid()) _bands.insert(_bands.end(), bands.begin(), bands.end());
    });
}

const RankAwardData::Prizes& RankAwardData::Of(int rankType, int rewardGroup, int64_t rank) const {
    static const Prizes none;
    const auto band = std::ranges::find_if(_bands, [&](const Band& each) {
        return each.rankType == rankType && each.group == rewardGroup && each.begin <= rank && rank <= each.ending;
    });
    return band == _bands.end() ? none : band->award;
}
