// Gold and gems at the upper right of the first generation's lobby; a tap explains them.
#pragma once

#include "engine/Node.h"

struct CCY_BAR_TYPE;
class CCYBar;
class UINumbericalLabel;

namespace classic {

class MainTopUI : public Node {
public:
    MainTopUI();

private:
    struct Purse;

    std::shared_ptr<UINumbericalLabel> addPurse(const Purse& purse);
    // Pages that show other balances get the hub's bar in place of these two.
    void updateTopUILayout(const CCY_BAR_TYPE& page);

    std::shared_ptr<Node> _own;
    std::shared_ptr<CCYBar> _others;
};

} // namespace classic
