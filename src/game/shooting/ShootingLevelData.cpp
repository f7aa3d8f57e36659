#include "game/shooting/ShootingLevelData.h"

#include <algorithm>
#include <optional>

#include "app/utility/TextTools.h"
#include "engine/Json.h"
#include "engine/Log.h"

namespace {
// Points a second. A slower bullet wouldn't cross the field within an attempt.
constexpr float SlowestBullet = 60;

// Reads the numbers of a text such as "40_1_650". Returns nothing if there are fewer than `count`, or if any piece is
// no number or below 0.
std::optional<std::vector<float>> readNumbers(const std::string& text, char separator, size_t count) {
    std::vector<float> numbers;
    for (const std::string& piece : splitAll(text, separator)) {
        if (piece.empty()) continue;
        const double number = Json(piece).toNumber().value_or(-1);
        if (!(number >= 0 && number < 1e6)) return {};
        numbers.push_back(static_cast<float>(number));
    }
    if (numbers.size() < count) return {};
    return numbers;
}

// Empty if any piece is broken.
std::vector<ShootingLevelData::Segment> readRoute(const std::string& route) {
    std::vector<ShootingLevelData::Segment> segments;
    for (const std::string& piece : splitAll(route, ',')) {
        if (piece.empty()) continue;
        const auto numbers = readNumbers(piece, '_', 3);
        if (!numbers) return {};
        const ShootingLevelData::Segment segment{numbers->at(0) / 100, numbers->at(1), numbers->at(2)};
        if (segment.speed == 0) return {};
        segments.push_back(segment);
    }
    // Such a figure would never leave the start.
    if (std::ranges::none_of(segments, [](const auto& segment) { return segment.move > 0; })) return {};
    return segments;
}
} // namespace

std::shared_ptr<ShootingLevelData> ShootingLevelData::Create(const record::RodeoInfo& source) {
    auto level = std::make_shared<ShootingLevelData>();
    level->_source = source;
    level->_pathArray = readRoute(source.moveRoute);
    const auto body = readNumbers(source.attackScope, ':', 2);
    if (level->_pathArray.empty() || !body || !(source.bulletSpeed >= SlowestBullet)) {
        logError("[ShootingLevelData] level {} can't be played: bullet speed {}, route {}, target {}", source.index,
                 source.bulletSpeed, source.moveRoute, source.attackScope);
        return nullptr;
    }
    level->_brawlerBody = {body->at(0), body->at(1)};
    return level;
}
