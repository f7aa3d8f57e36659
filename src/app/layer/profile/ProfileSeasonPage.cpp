#include "app/layer/profile/ProfileSeasonPage.h"

#include "app/layer/profile/ProfileFormats.h"
#include "app/manager/EventManager.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "engine/NineSlice.h"
#include "varogame/Look.h"
#include "varogame/RadioGroup.h"
#include "varogame/UIBMLabel.h"

namespace {
constexpr Size TotalsBlock{ProfilePageWidth, 190};
constexpr Size RowsBlock{(ProfilePageWidth - 12) / 2, 296};
constexpr float RowPitch = 70;
constexpr Color TotalColor = Color::hex(0xf6c94e);

constexpr const char* TotalCaptions[] = {"field", "eat_chicken", "defeat_number", "defeat_eliminate"};
// The left column's, then the right one's.
constexpr const char* RowCaptions[] = {"top_defeat_single",     "highest_injury_single", "beat_field",
                                       "field_average_injury",  "longest_survival_time", "field_average_survival_time",
                                       "open_airdrop_quantity", "chicken_feed_rate"};
constexpr size_t RowsOfAColumn = std::size(RowCaptions) / 2;
} // namespace

ProfileSeasonPage::ProfileSeasonPage() {
    setSize({ProfilePageWidth, ProfilePageHeight});
    const auto onMode = [this](int mode) {
        if (_seasonData.empty()) return;
        _gameType = mode;
        updateSeasonDataShow();
    };
    addChild(RadioGroupFactory::createProfileGameTypeRadioGroup({{"solo"}, {"duo"}}, onMode),
             Vec2{ProfilePageWidth / 2, ProfilePageHeight - 28});
    addTotals();
    addRows(0, 0, RowsOfAColumn);
    addRows(ProfilePageWidth - RowsBlock.width, RowsOfAColumn, RowsOfAColumn);
    listen<GC_SEASON_DETAIL>(this, &ProfileSeasonPage::receiveSeasonDetails);
}

void ProfileSeasonPage::addTotals() {
    constexpr float Pitch = 178;
    const Vec2 middle{TotalsBlock.width / 2, RowsBlock.height + 12 + TotalsBlock.height / 2};
    const auto block = addChild(NineSlice::create("#profile_board.png", TotalsBlock), middle);
    _badge = block->addChild(Sprite::create("#result_level_1.png"),
                             {.at = Vec2{120, TotalsBlock.height / 2}, .scale = 1.5f});
    float x = 290;
    for (const char* caption : TotalCaptions) {
        _totals.push_back(
            block->addChild(UIBMLabel::Create({.text = 0, .font = NumberFont, .color = TotalColor}), Vec2{x, 118}));
        block->addChild(label(caption, {24}, Pitch - 12), Vec2{x, 52});
        x += Pitch;
    }
}

void ProfileSeasonPage::addRows(float x, size_t first, size_t count) {
    constexpr float Margin = 26, ValueWidth = 170;
    const auto block = addChild(NineSlice::create("#profile_board.png", RowsBlock), RowsBlock.center() + Vec2{x, 0});
    float y = RowsBlock.height - 43;
    for (size_t i = first; i < first + count; ++i, y -= RowPitch) {
        block->addChild(label(RowCaptions[i], {24}, RowsBlock.width - 2 * Margin - ValueWidth),
                        {.at = Vec2{Margin, y}, .anchor = Anchor::Left});
        _values.push_back(block->addChild(label(999, {24, Palette::Gold}, ValueWidth),
                                          {.at = Vec2{RowsBlock.width - Margin, y}, .anchor = Anchor::Right}));
    }
}

void ProfileSeasonPage::receiveSeasonDetails(const GC_SEASON_DETAIL& reply) {
    _seasonData = reply.seasonScoreList;
    updateSeasonDataShow();
}

// A player who has never played in that mode has no score.
void ProfileSeasonPage::updateSeasonDataShow() {
    const size_t index = _gameType - 1;
    show(index < _seasonData.size() ? _seasonData[index] : record::SeasonScoreInfo{});
}

void ProfileSeasonPage::show(const record::SeasonScoreInfo& score) {
    const double games = std::max(score.gameTimes, 1);
    const int losses = score.gameTimes - score.winTimes;
    _badge->setPicture(getRatingFrameName(score.totalMark));

    const std::string totals[] = {std::to_string(score.gameTimes), std::to_string(score.winTimes),
                                  std::to_string(score.totalKills),
                                  formatNum(score.totalKills / static_cast<double>(losses ? losses : 1))};
    for (size_t i = 0; i < _totals.size(); ++i) {
        constexpr float Room = 160;
        _totals[i]->Set(totals[i]);
        _totals[i]->setScale(std::min(0.9f, Room / std::max(_totals[i]->Width(), 1.f)));
    }

    const std::string values[] = {
        std::to_string(score.maxKills),      std::to_string(score.maxDamage),
        formatNum(score.totalKills / games), formatNum(score.totalDamage / games),
        formatTime(score.maxAliveTime),      formatTime(static_cast<int64_t>(score.totalAliveTime / games)),
        std::to_string(score.openAirDrop),   formatNum(score.winTimes / games * 100) + "%"};
    for (size_t i = 0; i < _values.size(); ++i) _values[i]->setMyString(values[i]);
}
