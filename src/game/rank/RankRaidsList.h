// The strip of dungeons over a leaderboard that ranks each of them.
#pragma once

#include <functional>
#include <map>

#include "engine/ui/ScrollView.h"

class UIButton;

class RankRaidsList : public ScrollView {
public:
    using Handler = std::function<void(int raidsId)>;

    static constexpr Size ButtonSize{174, 50};

    RankRaidsList(float width, Handler onChosen);

    void SetRaids(const std::vector<int>& raidsIds);
    // The current one can't be chosen again.
    void Mark(int raidsId);

private:
    std::vector<int> _raidsIds;
    std::map<int, std::shared_ptr<UIButton>> _RaidsListButton;
    Handler _onChosen;
};
