// A hero's skills in a titled column. Its origin is the middle of its upper edge.
#pragma once

#include <optional>

#include "engine/Node.h"

class NineSlice;
class SkinSkillsList;

class SkinSkillsBar : public Node {
public:
    SkinSkillsBar();

    // Does nothing if this hero's skills are already shown.
    void setData(const SkinSkillsList& skills);

private:
    std::optional<int> _shown;
    std::shared_ptr<NineSlice> _frame;
    std::shared_ptr<Node> _icons;
};
