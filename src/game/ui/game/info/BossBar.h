// The name and the hit points of the room's boss; several bosses share it. It is hidden while none lives.
#pragma once

#include <map>

#include "engine/Node.h"

class BrawlerData;
class ProgressBar;
class UILanguageLabel;

class BossBar : public Node {
public:
    // It lies over `covered`, which it hides while it shows.
    explicit BossBar(Node& covered);

    void Watch(BrawlerData& boss);
    void Clear();

private:
    struct Boss {
        float hp = 0;
        float hpMax = 0;
        Connections bindings;
    };

    void _Refresh();

    Weak<Node> _covered;
    std::map<int64_t, Boss> _bosses;
    std::shared_ptr<ProgressBar> _trail; // lags behind, to show what a blow has taken
    std::shared_ptr<ProgressBar> _fill;
    std::shared_ptr<UILanguageLabel> _name;
};
