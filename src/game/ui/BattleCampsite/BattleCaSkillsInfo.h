// The panel of the camp that tells what a hero can do in the battle mode.
#pragma once

#include <map>
#include <vector>

#include "engine/Node.h"

class BattleCaSkillsInfo : public Node {
public:
    static constexpr Size PanelSize{552, 146};

    static std::shared_ptr<BattleCaSkillsInfo> Create() { return std::make_shared<BattleCaSkillsInfo>(); }

    BattleCaSkillsInfo();
    // The ids of the heroes' skills.
    static std::map<int, std::vector<int>> readTable();

    void setData(int heroId);

private:
    std::map<int, std::vector<int>> _skillIds; // by hero
    std::shared_ptr<Node> _skills;
};
