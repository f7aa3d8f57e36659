// A hero's skills in a titled column, which hangs down from its origin.
#pragma once

#include <optional>

#include "engine/Node.h"

class NineSlice;
class SkinSkillsList;

class SkinSkillsBar : public Node {
public:
    SkinSkillsBar();

    // The same hero's skills aren't drawn again.
    void setData(const SkinSkillsList& skills);

private:
    std::optional<int> _shown;
    std::shared_ptr<NineSlice> _frame;
    std::shared_ptr<Node> _icons;
};
