#include "app/layer/honor/module/HonorRankList.h"

#include <algorithm>

#include "app/manager/data/ConfigTables.h"
#include "engine/Find.h"
#include "engine/Modules.h"

HonorRankList::HonorRankList() {
    const auto* medals = DataManager::getHonorConfig();
    if (!medals) return;
    for (const auto& [code, rows] : *medals) {
        for (const HonorRow& row : rows) _list.push_back({row.id, row.cups, code >> 8, code & 0xFF});
    }
    std::ranges::sort(_list, {}, &HonorLevel::exp);
}

const HonorLevel* HonorRankList::Level(int lv) const { return findIn(_list, lv, &HonorLevel::lv); }

const HonorLevel* HonorRankList::LevelByExp(int exp) const {
    const auto above = std::ranges::upper_bound(_list, exp, {}, &HonorLevel::exp);
    return above == _list.begin() ? nullptr : &*std::prev(above);
}

HonorRankList& HonorRankListInstance() { return Modules::get<HonorRankList>(); }
