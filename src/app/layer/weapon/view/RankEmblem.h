// A weapon's rank on an emblem that becomes nobler every five ranks. Placed by its center.
#pragma once

#include "engine/Node.h"

class Sprite;
class UIBMLabel;

class RankEmblem : public Node {
public:
    static std::shared_ptr<RankEmblem> Create() { return std::make_shared<RankEmblem>(); }

    // Without a number until the first rank is set.
    RankEmblem();

    void SetRank(int rank);
    // The rank that is shown now. An animation changes it halfway.
    int Rank() const { return _rank; }

    void RunShock(float time = 0.3f);
    // Animates to the new rank at once, however many ranks lie between.
    void RunUp(int rank);
    void RunDown(int rank);

private:
    void _Flash();

    std::shared_ptr<Node> _group; // the part that shakes and swells
    std::shared_ptr<Sprite> _icon;
    std::shared_ptr<UIBMLabel> _number;
    ActionId _shock{};
    int _rank = 0;
};
