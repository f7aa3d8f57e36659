// Shows a season, and opens a list of all seasons until now to choose from. Positioned by its center.
#pragma once

#include "engine/Node.h"

class Sprite;
class UILanguageLabel;

class SeasonSwitch : public Node {
public:
    static constexpr Size CaptionSize{200, 52};

    SeasonSwitch(int seasons, std::function<void(int season)> onChosen);

    void setSeason(int season);

private:
    void addCaption();
    void addList(int seasons);
    void showList(bool isOpen);
    void choose(int season);

    std::function<void(int season)> _onChosen;
    std::shared_ptr<UILanguageLabel> _caption;
    std::shared_ptr<Sprite> _arrow;
    std::shared_ptr<Node> _list;
    std::vector<std::shared_ptr<Node>> _marks; // beside each season, from the first
};
