// The boards of the waiting area: most show an item, which a card explains to a player who stands in front; others type
// out a hint.
#pragma once

#include <map>
#include <string>

#include "app/layer/map/MapPart.h"

class PropGuideDescribe;
class RichLabel;

namespace classic {

struct GuideProp;

class MapGuideBoards : public MapPart {
public:
    using MapPart::MapPart;
    ~MapGuideBoards() override;

    void Clear() override;
    void updateGuideProps(float dt, const Player& followed);

private:
    struct Board {
        std::shared_ptr<Node> node;
        std::shared_ptr<RichLabel> label; // only on a board with hints
    };

    void updateTips(float dt);
    Board createBoard(const GuideProp& prop) const;
    void addHint(Board& board);
    void updateDescribe(const Player& followed);

    std::map<int, Board> _guideProps;
    std::shared_ptr<PropGuideDescribe> _guideDescribe;
    float _tipsDt = 0;
    float _updateDelay = 0; // until the next hint, in seconds
    int _tipsIndex = 0;
    std::string _tips; // the next hint, until a board shows it
};

} // namespace classic
