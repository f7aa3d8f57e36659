// The boards of the waiting area: most show an item, which a card explains to whoever stands before them; others type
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
        std::shared_ptr<RichLabel> label; // of a hint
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
    std::string _tips; // until a board has taken it
};

} // namespace classic
