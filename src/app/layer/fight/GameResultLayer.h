// The last page of the first generation's match: place, kills and what was won. Its button leads back to the lobby.
#pragma once

#include "app/layer/BaseLayer.h"

class RankProgressBar;
class UIButton;
class UILanguageLabel;
class UINumbericalLabel;
struct GC_GAME_OVER;
namespace record {
struct PlayerFinishInfo;
}

namespace classic {

class GameResultLayer : public BaseLayer {
public:
    static std::shared_ptr<GameResultLayer> Create() { return std::make_shared<GameResultLayer>(); }

    GameResultLayer();
    ~GameResultLayer() override;

    // Called once; it also credits the local player's cups.
    void SetData(const GC_GAME_OVER& result);

private:
    // A value of the band, which pops up and counts.
    struct Column {
        std::shared_ptr<Node> holder;
        std::shared_ptr<UINumbericalLabel> number; // none in a dungeon's column of cups
    };

    void addBand();
    Column addColumn(const std::string& title, float x, std::string_view icon);
    void addHeads(const GC_GAME_OVER& result);
    void addHead(const record::PlayerFinishInfo& info, float x);
    void addPlace(int rank);
    void showWeapon(const record::PlayerFinishInfo& own, int newCups);
    void addSparkles(Vec2 middle);
    void reveal(const record::PlayerFinishInfo& own);
    void pop(const Column& column, float wait, int value);
    void showGradeReward(int pieces);
    void showDoubling(const record::PlayerFinishInfo& own, float wait);
    void showBackButton();
    void _OnClickBack();

    std::shared_ptr<Node> _band;
    Column _cups, _kills, _gold, _fragments, _total;
    std::shared_ptr<RankProgressBar> _cupsBar;
    std::shared_ptr<UIButton> _back;
    std::string _weaponSheet;
};

} // namespace classic
