// The profile's second page: how the player has fared in the battles of the season, alone or in a pair.
#pragma once

#include "engine/Node.h"

class Sprite;
class UIBMLabel;
class UILanguageLabel;
struct GC_SEASON_DETAIL;

namespace record {
struct SeasonScoreInfo;
}

class ProfileSeasonPage : public Node {
public:
    ProfileSeasonPage();

protected:
    virtual void show(const record::SeasonScoreInfo& score);

    std::shared_ptr<Sprite> _badge;
    std::vector<std::shared_ptr<UILanguageLabel>> _values;

private:
    void receiveSeasonDetails(const GC_SEASON_DETAIL& reply);
    void addTotals();
    void addRows(float x, size_t first, size_t count);
    void updateSeasonDataShow();

    int _gameType = 1; // 1 alone, 2 in a pair: the score's place in the list
    std::vector<record::SeasonScoreInfo> _seasonData;
    std::vector<std::shared_ptr<UIBMLabel>> _totals;
};
