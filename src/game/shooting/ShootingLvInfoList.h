// The duel's levels beside the play field: their targets, their prizes, and how far the player has got.
#pragma once

#include "engine/Node.h"

class ShootingLevelData;

class ShootingLvInfoCell : public Node {
public:
    static constexpr Size CellSize{294, 93};

    static std::shared_ptr<ShootingLvInfoCell> Create() { return std::make_shared<ShootingLvInfoCell>(); }

    ShootingLvInfoCell();

    void SetVM(const ShootingLevelData& level);

private:
    void _ShowState(const ShootingLevelData& level);

    std::shared_ptr<Node> _content;
    std::shared_ptr<Node> _double;
    std::shared_ptr<Node> _targetMarks;
    std::shared_ptr<Node> _beatMarks;
};

class ShootingLvInfoList : public Node {
public:
    static std::shared_ptr<ShootingLvInfoList> Create() { return std::make_shared<ShootingLvInfoList>(); }

    ShootingLvInfoList();

    // Shows the levels of the duel that has just begun.
    void ReLoad();

private:
    std::shared_ptr<Node> _cells;
};
