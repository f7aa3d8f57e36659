#include "game/rank/RankHelpView.h"

#include "engine/Sprite.h"
#include "engine/ui/Arrange.h"
#include "game/rank/data/RankLayerData.h"
#include "varogame/Look.h"

namespace {
constexpr Size HelpSize{698, 494};
constexpr TextStyle HelpText{25, Colors::White};
constexpr float FirstLine = 66, LineStep = 50;

const char* helpNameOf(int rankType) {
    switch (rankType) {
        case RankTypes::DailyBattleVictory:
            return "吃鸡之王排行榜";
        case RankTypes::Dailykill:
            return "吃鸡击杀排行榜";
        case RankTypes::Power:
            return "战力排行榜";
        case RankTypes::Cohorts:
            return "活跃排行榜";
        case RankTypes::InfiniteOne:
            return "无尽单人排行榜";
        default:
            return "";
    }
}
} // namespace

RankHelpView::RankHelpView(int rankType) {
    InitRoot();
    AddBg("称号奖励", HelpSize);
    AddClose();
    const auto entries = RankLayerDataManager::gettitleData(rankType);
    const int lastPlace = entries.empty() ? 0 : entries.back().num;
    const std::string board = LocalText(helpNameOf(rankType)).resolve();
    AddToRoot(label({"%s每日结算后前%s名玩家可以获得称号", {board, lastPlace}}, HelpText, HelpSize.width - 110),
              {.at = Vec2{0, 122}});
    float y = FirstLine - (entries.size() == 1 ? 70 : entries.size() == 2 ? 50 : 0);
    for (const auto& entry : entries) {
        AddToRoot(label({"第%s名:", {entry.text}}, HelpText), {.at = Vec2{-20, y}, .anchor = Anchor::Right});
        AddToRoot(Sprite::create(fmt::format("#title_logo_{}.png", entry.titleId)), {.at = Vec2{70, y}, .scale = 0.8f});
        y -= LineStep;
    }
    AddToRoot(row({label("称号有效时限:", HelpText), label("明日00:00-24:00", HelpText.in(Palette::Gold))}, 10),
              {.at = Vec2{0, -166}, .anchor = Anchor::Center});
}
