#include "app/layer/profile/ProfileBattleLogPage.h"

#include "app/manager/EventManager.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "app/model/CupNode.h"
#include "engine/Clock.h"
#include "engine/NineSlice.h"
#include "game/Enums.h"
#include "varogame/Look.h"

namespace {
constexpr Size LogRowFace{ProfileLogTable::RowWidth, 81};

constexpr ProfileLogTable::Column Columns[] = {{0.08f, "type", 130},       {0.23f, "成绩", 130},
                                               {0.37f, "use_weapon", 130}, {0.53f, "killnum", 130},
                                               {0.71f, "dan_name", 170},   {0.88f, "rating", 130}};
enum { Type, Result, Weapon, Kills, Cups, Rating };

constexpr TextStyle BlackText(float size) { return {size, Colors::Black, 0}; }

std::shared_ptr<Node> createCupChange(const record::BattleLogInfo& log) {
    if (isDungeonRun(log))
        return column({label("挑战", BlackText(20), 160), label("无杯数变化", BlackText(20), 160)}, 2);
    const auto change =
        CupNodeManager::getCupNodeByNum({.text = (log.addCups > 0 ? "+" : "") + std::to_string(log.addCups)});
    const auto group = Node::create(change->getContentSize());
    group->addChild(change, Vec2{0, group->height() / 2});
    return group;
}
} // namespace

ProfileBattleLogPage::ProfileBattleLogPage() : ProfileLogTable(Columns) {
    listen<GC_BATTLE_LOGS>(this, &ProfileBattleLogPage::receiveBattleLogs);
}

void ProfileBattleLogPage::receiveBattleLogs(const GC_BATTLE_LOGS& reply) {
    std::vector<record::BattleLogInfo> logs = reply.logInfos;
    std::stable_sort(logs.begin(), logs.end(), sortById);
    Nodes rows;
    for (const record::BattleLogInfo& log : logs) rows.push_back(createRow(log));
    setRows(rows);
}

std::shared_ptr<Node> ProfileBattleLogPage::createRow(const record::BattleLogInfo& log) const {
    const auto row = NineSlice::create("#oneself_bg.png", LogRowFace);
    const std::string date = Clock::format("%Y/%m/%d", log.time / 1000);
    addCell(*row, Type,
            column({label(log.mode == GameType::DUO ? "duo" : "solo", BlackText(28), 130),
                    label(ReadyText(date), BlackText(18))},
                   2));
    const auto result = label({isDungeonRun(log) ? "第 {1} 关" : "第 {1} 名", {log.rank}}, BlackText(20), 130);
    result->setSkewX(8);
    addCell(*row, Result, result);
    addCell(*row, Weapon, fit(Sprite::create(getWeaponOf(log)), {110, 60}));
    addCell(*row, Kills, label(log.kills, BlackText(18), 130));
    addCell(*row, Cups, createCupChange(log));
    addCell(*row, Rating, Sprite::create(getRatingFrameName(log.mark)));
    return row;
}
