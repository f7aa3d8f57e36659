// A row of the first generation's leaderboard, for one player or a pair. A tap opens the first player's card.
#pragma once

#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "engine/Node.h"

namespace classic {

class RankLayerRow : public Node {
public:
    static constexpr float Width = 923, SoloHeight = 67, DuoHeight = 90;
    // The columns, which the titles and the player's own entry share.
    static constexpr float PlaceX = 62, HeadX = 160, NameX = 200, RecordX = 700;
    static constexpr float NameRoom = 250, RecordRoom = 410;

    // A background for white text, also used for the player's own entry.
    static std::shared_ptr<Node> createBackground(float rowHeight);

    // If only one player of a pair is left, the row is as high as those of other pairs.
    RankLayerRow(const record::RankInfo& info, const std::string& record, float rowHeight);
};

} // namespace classic
