// The end of a ranked season in three steps: the grade before, the rewards, the grade now. A tap leads on.
#pragma once

#include "varogame/TouchLayer.h"

struct GC_COMPETITION_SEASON_OVER;

// One step. It goes when the next one comes.
class SeasonResultStep : public Node {
public:
    // Called once.
    void registerCallFunc(std::function<void()> done) { _done = std::move(done); }

protected:
    explicit SeasonResultStep(const char* title);

    void addContent(std::shared_ptr<Node> content);

private:
    std::function<void()> _done;
};

class SeasonAllResultLastRank : public SeasonResultStep {
public:
    explicit SeasonAllResultLastRank(int level);
};

class SeaonAllResultReward : public SeasonResultStep {
public:
    struct Item {
        int id = 0;
        int count = 0;
    };
    explicit SeaonAllResultReward(const std::vector<Item>& list);
};

class SeasonAllResultNowRank : public SeasonResultStep {
public:
    explicit SeasonAllResultNowRank(int level);
};

class SeasonAllResultLayer : public TouchLayer {
public:
    explicit SeasonAllResultLayer(const GC_COMPETITION_SEASON_OVER& season);

    static void popup(const GC_COMPETITION_SEASON_OVER& season);

private:
    void playNext();

    std::vector<std::function<std::shared_ptr<SeasonResultStep>()>> _steps;
    size_t _index = 0;
};
