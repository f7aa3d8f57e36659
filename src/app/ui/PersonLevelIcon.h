// A player's level badge, centered on the node's origin. Its layers spell the level: see app/ui/LevelBadge.h.
#pragma once

#include "engine/Node.h"

class Sprite;

class PersonLevelIcon : public Node {
public:
    // Without a level, the player's own.
    static std::shared_ptr<PersonLevelIcon> create(std::optional<int> level = {});

    explicit PersonLevelIcon(int level);

    // Anything below 1 shows as 1.
    void setLevel(int level);

    // The texture, the board, the frame (null until a level has needed one) and the numeral.
    Sprite* getBg() const { return _texture.get(); }
    Sprite* getFrame() const { return _board.get(); }
    Sprite* getTexture() const { return _frame.get(); }
    Sprite* getRome() const { return _numeral.get(); }

private:
    std::shared_ptr<Sprite> _frame;
    std::shared_ptr<Sprite> _texture;
    std::shared_ptr<Sprite> _board;
    std::shared_ptr<Sprite> _numeral;
};
