// A card in the list of matches that can be watched: the player, the weapon, and the button that opens the match.
#pragma once

#include "app/layer/spectate/SpectateRoomData.h"
#include "engine/Node.h"

class CupNode;
class PhotoHead;
class Sprite;
class UILanguageLabel;

namespace classic {

class SpectateRoomCell : public Node {
public:
    static constexpr Size CellSize{261, 387};

    static std::shared_ptr<SpectateRoomCell> Create() { return std::make_shared<SpectateRoomCell>(); }

    SpectateRoomCell();

    void SetData(const SpectateRoomData& roomData);

private:
    void addStars();

    std::optional<SpectateRoomData> _data;
    std::shared_ptr<UILanguageLabel> _type, _info, _watching, _name, _friendTag;
    std::shared_ptr<Sprite> _weapon;
    std::shared_ptr<PhotoHead> _head;
    std::shared_ptr<CupNode> _cups;
};

} // namespace classic
