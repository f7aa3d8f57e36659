// Lets the player choose one of the abilities that are offered in a battle. The panel follows a list of such offers: it
// slides in, from the right of its place, while there are any, and shows the first.
#pragma once

#include <memory>
#include <vector>

#include "engine/Node.h"
#include "varogame/BindArray.h"

class UIBMLabel;

class BattleGrowUp : public Node {
public:
    struct Offer {
        int id = 0;       // of the ability
        int buffType = 0; // its icon's number
    };
    using Group = std::vector<Offer>;
    using List = std::shared_ptr<BindArray<Group>>;

    static std::shared_ptr<BattleGrowUp> Create(List list) { return std::make_shared<BattleGrowUp>(std::move(list)); }

    explicit BattleGrowUp(List list);

    // Slides it out.
    void Stop();

private:
    void _AddTitle();
    void _OnChange(const ArrayChange<Group>& change);
    void _ShowGroup(const Group& group);
    void _Choose(int index);
    void _ShowCount(int count);
    void _SlideIn();

    List _list;
    bool _isShown = false;
    std::shared_ptr<Node> _panel;
    std::shared_ptr<Node> _row;
    std::shared_ptr<Node> _title;
    std::shared_ptr<UIBMLabel> _count;
};
