// The offer of one more ability, for an ad, gems or gold. The grow-up module opens it, and closes it when the
// server has answered the choice or its refusal.
#pragma once

#include "game/ui/ViewContext.h"

class GrowUpCards;
struct VideoOutcome;

class GrowUpDialogAD : public ViewContext {
public:
    GrowUpDialogAD() : ViewContext("GrowUpDialogAD") {}

    // `args` holds the GrowUpOffers.
    void OnEnterContext(const ViewArgs& args) override;

private:
    enum class Cost { Gems = 1, Gold };

    void _AddButtons(Node& sheet);
    void _Select(int index);
    void _Pay(Cost cost);
    void _OnVideo(const VideoOutcome& video);
    void _Take();
    void _OnEarned();
    void _Choose(int index);
    // Hides the buttons until the answer comes or is overdue.
    void _Await();
    void _ShowButtons();

    Weak<GrowUpCards> _cards;
    Weak<Node> _prices;
    Weak<Node> _take; // in the place of the prices once the ability is paid for
    int _selected = 0;
    bool _isEarned = false;
    std::optional<std::string> _advId; // of the ad that was watched
};
