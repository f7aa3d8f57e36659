#include "app/layer/profile/ProfileBattleLogPage.h"

#include "app/i18n/i18n.h"
#include "app/layer/profile/ProfileFormats.h"
#include "app/layer/weapon/view/WeaponLook.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "app/model/CupNode.h"
#include "engine/Clock.h"
#include "engine/NineSlice.h"
#include "engine/ui/ScrollView.h"
#include "game/Enums.h"
#include "varogame/Look.h"

namespace {
constexpr float LogWidth = 924;
constexpr float LogHeight = 510;
constexpr float LogLeft = (ProfilePageWidth - LogWidth) / 2;
constexpr Size LogRow{LogWidth, 86};
constexpr Size LogRowFace{LogWidth, 81};
constexpr int DungeonRun = -1; // in place of cups
constexpr int DungeonGun = 10010;

struct Column {
    float at; // of the width
    const char* caption;
    float width;
};
constexpr Column Columns[] = {{0.08f, "type", 130},    {0.23f, "成绩", 130},     {0.37f, "use_weapon", 130},
                              {0.53f, "killnum", 130}, {0.71f, "dan_name", 170}, {0.88f, "rating", 130}};
enum { Type, Result, Weapon, Kills, Cups, Rating };

constexpr TextStyle BlackText(float size) { return {size, Colors::Black, 0}; }

std::shared_ptr<Node> createCupChange(const record::BattleLogInfo& log) {
    if (log.cups == DungeonRun)
        return column({label("挑战", BlackText(20), 160), label("无杯数变化", BlackText(20), 160)}, 2);
    const auto change =
        CupNodeManager::getCupNodeByNum({.text = (log.addCups > 0 ? "+" : "") + std::to_string(log.addCups)});
    const auto group = Node::create(change->getContentSize());
    group->addChild(change, Vec2{0, group->height() / 2});
    return group;
}
} // namespace

ProfileBattleLogPage::ProfileBattleLogPage() {
    setSize({ProfilePageWidth, ProfilePageHeight});
    const Size header{LogWidth, ProfilePageHeight - LogHeight - 10};
    const auto strip = addChild(NineSlice::create("#profile_board.png", header),
                                Vec2{ProfilePageWidth / 2, ProfilePageHeight - header.height / 2});
    for (const Column& column : Columns)
        strip->addChild(label(column.caption, {24}, column.width), Vec2{column.at * LogWidth, header.height / 2});
    _list = addChild(ScrollView::create({LogWidth, LogHeight}), Vec2{LogLeft, 0});
    _list->setContainerSize({LogWidth, LogHeight});
    _list->container().addChild(label("PleaseWait", Style::Note), Vec2{LogWidth / 2, 0.65f * LogHeight});
}

void ProfileBattleLogPage::receiveBattleLogs(const GC_BATTLE_LOGS& reply) {
    std::vector<record::BattleLogInfo> logs = reply.logInfos;
    std::stable_sort(logs.begin(), logs.end(), sortById);
    _list->container().removeAllChildren();
    const float height = std::max(LogHeight, LogRow.height * static_cast<float>(logs.size()));
    _list->setContainerSize({LogWidth, height});
    if (logs.empty())
        _list->container().addChild(label("NoStats", {18}, LogWidth), Vec2{LogWidth / 2, 0.65f * LogHeight});
    float y = height - LogRow.height / 2;
    for (const record::BattleLogInfo& log : logs) {
        _list->container().addChild(createRow(log), Vec2{LogWidth / 2, y});
        y -= LogRow.height;
    }
    _list->jumpToTop();
}

std::shared_ptr<Node> ProfileBattleLogPage::createRow(const record::BattleLogInfo& log) {
    const bool isRun = log.cups == DungeonRun;
    const auto row = NineSlice::create("#oneself_bg.png", LogRowFace);
    const auto add = [&](int column, const std::shared_ptr<Node>& node) {
        row->addChild(node,
                      {.at = Vec2{Columns[column].at * LogWidth, LogRowFace.height / 2}, .anchor = Anchor::Center});
    };
    const std::string date = Clock::format("%Y/%m/%d", log.time / 1000);
    add(Type, column({label(log.mode == GameType::DUO ? "duo" : "solo", BlackText(28), 130),
                      label(ReadyText(date), BlackText(18))},
                     2));
    const auto result = label({isRun ? "第 {1} 关" : "第 {1} 名", {log.rank}}, BlackText(20), 130);
    result->setSkewX(8);
    add(Result, result);
    add(Weapon, fit(Sprite::create(WeaponPicture(isRun ? DungeonGun : log.weaponId)), {110, 60}));
    add(Kills, label(log.kills, BlackText(18), 130));
    add(Cups, createCupChange(log));
    add(Rating, Sprite::create(getRatingFrameName(log.mark)));
    return row;
}
