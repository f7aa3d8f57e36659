// The menu that opens when the player taps another player in the hub: who that is, with buttons to see the player's
// card, to form a team, and to become friends.
#pragma once

#include "game/ui/dialog/Dialog.h"

class BrawlerData;

class TouchBrawlerMenu : public Dialog {
public:
    static constexpr Size PlateSize{240, 290};

    static std::shared_ptr<TouchBrawlerMenu> Create(const BrawlerData& brawler) {
        return std::make_shared<TouchBrawlerMenu>(brawler);
    }
    explicit TouchBrawlerMenu(const BrawlerData& brawler);

    // The middle of the menu's upper edge, on the screen.
    void SetPoint(float x, float y);

private:
    void _AddProfileButton(int64_t userId);
    void _AddTeamLine(int64_t userId);
    void _AddFriendLine(int64_t userId);
};
