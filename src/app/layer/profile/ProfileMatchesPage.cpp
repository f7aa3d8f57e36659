#include "app/layer/profile/ProfileMatchesPage.h"

#include "app/i18n/i18n.h"
#include "app/manager/EventManager.h"
#include "engine/Clock.h"
#include "game/Enums.h"
#include "varogame/Plate.h"
#include "varogame/RankIcon.h"

namespace {
constexpr Size MatchFace{ProfileLogTable::RowWidth, 103};
constexpr Color MatchGround = Color::hex(0xd3e1f1);
constexpr Color PointsWon = Color::hex(0xa85a12), PointsLost = Color::hex(0xb8322c);
constexpr int RankedPair = 2; // a mode

constexpr ProfileLogTable::Column MatchColumns[] = {{0.09f, "type", 130},         {0.24f, "rank", 130},
                                                    {0.39f, "use_weapon", 130},   {0.53f, "killnum", 110},
                                                    {0.71f, "dan_integral", 200}, {0.89f, "rating", 130}};
enum MatchColumn { MatchType, MatchRank, MatchWeapon, MatchKills, MatchPoints, MatchRating };

constexpr TextStyle PlainText(float size, Color color = Colors::Black) { return {size, color, 0}; }

bool arePartners(const ProfileMatch& a, const ProfileMatch& b) {
    return (a.partnerBattleId != 0 && a.partnerBattleId == b.log.id) ||
           (b.partnerBattleId != 0 && b.partnerBattleId == a.log.id);
}

std::vector<ProfileMatch> mergePartners(const std::vector<ProfileMatch>& matches) {
    std::vector<ProfileMatch> merged;
    for (const ProfileMatch& match : matches) {
        const auto partner =
            std::ranges::find_if(merged, [&](const ProfileMatch& row) { return arePartners(row, match); });
        if (match.log.mode == RankedPair && partner != merged.end()) {
            *partner = match;
        } else {
            merged.push_back(match);
        }
    }
    return merged;
}

std::shared_ptr<Node> createPlace(const record::BattleLogInfo& log) {
    if (isDungeonRun(log)) return label({"第 {1} 关", {log.rank}}, PlainText(20), 130);
    constexpr int Medals = 3;
    if (log.rank >= 1 && log.rank <= Medals) return Sprite::create(fmt::format("#rank_ui_ph_rank_0{}.png", log.rank));
    const auto tag = Sprite::create("#rank_ui_ph_rank.png");
    tag->addChild(label(log.rank, Style::Body, tag->width() - 16), tag->size().center())->setSkewX(8);
    return tag;
}

std::shared_ptr<Node> createPoints(const ProfileMatch& match) {
    if (isDungeonRun(match.log)) return label("无杯数变化", PlainText(20), 190);
    const int change = match.log.addCups;
    const auto points =
        row({label(match.log.cups, PlainText(22), 90),
             label(ReadyText(fmt::format("({:+})", change)), PlainText(20, change < 0 ? PointsLost : PointsWon), 70)},
            6);
    if (match.grade == 0) return points;
    return row({fit(RankIcon::create(match.grade), {54, 54}), points}, 6);
}
} // namespace

ProfileMatchesPage::ProfileMatchesPage() : ProfileLogTable(MatchColumns) {
    listen<GC_BATTLE_LOGS>(this, &ProfileMatchesPage::receiveBattleLogs);
}

void ProfileMatchesPage::receiveBattleLogs(const GC_BATTLE_LOGS& reply) {
    std::vector<ProfileMatch> matches;
    for (const record::BattleLogInfo& log : reply.logInfos) matches.push_back({log});
    showBattleLog(matches);
}

void ProfileMatchesPage::showBattleLog(const std::vector<ProfileMatch>& matches) {
    std::vector<ProfileMatch> merged = mergePartners(matches);
    std::ranges::stable_sort(merged, sortById, &ProfileMatch::log);
    Nodes rows;
    for (const ProfileMatch& match : merged) rows.push_back(createRow(match));
    setRows(rows);
}

std::shared_ptr<Node> ProfileMatchesPage::createRow(const ProfileMatch& match) const {
    const record::BattleLogInfo& log = match.log;
    const auto face = plate(MatchFace, MatchGround);
    const std::string date = Clock::format("%Y/%m/%d", log.time / 1000);
    addCell(*face, MatchType,
            column({label(log.mode == GameType::DUO ? "duo" : "solo", PlainText(26), 130),
                    label(ReadyText(date), PlainText(18))},
                   4));
    addCell(*face, MatchRank, createPlace(log));
    addCell(*face, MatchWeapon, fit(Sprite::create(getWeaponOf(log)), {120, 70}));
    addCell(*face, MatchKills, label(log.kills, PlainText(24), 110));
    addCell(*face, MatchPoints, createPoints(match));
    addCell(*face, MatchRating, Sprite::create(getRatingFrameName(log.mark)));
    if (log.rank == 1 && !isDungeonRun(log) && i18n::getLangageFolder() == "en")
        face->addChild(Sprite::create("#profile_win.png"), pinTo(*face, Anchor::TopLeft));
    return face;
}
