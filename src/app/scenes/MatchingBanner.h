// The banner of the first generation's lobby while it searches a match. It counts the seconds, and gives up by itself.
#pragma once

#include <functional>

#include "engine/Node.h"

class Label;

namespace classic {

class MatchingBanner : public Node {
public:
    explicit MatchingBanner(std::function<void()> onTimeOut);

    // The match is on its way, so the search can't time out any more.
    void found();

protected:
    void onEnter() override;

private:
    void addHalf(float side);
    void addCaption();
    void count();

    std::function<void()> _onTimeOut;
    std::shared_ptr<Label> _countDown_label;
    ActionId _counting{};
    int _seconds = 0;
};

} // namespace classic
