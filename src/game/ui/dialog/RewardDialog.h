// Shows what the player has just received. For the lucky wheel it also offers to triple the prize or to exchange a
// prize of weapon fragments; the wheel's data carries these offers out and replaces the dialog.
#pragma once

#include "game/ui/dialog/Dialog.h"
#include "game/ui/dialog/RewardItem.h"

struct RewardDialogData {
    std::string name;       // in the popup queue; if empty, the class's name
    bool showMulti = false; // shows the offers; then only the close button closes the dialog
    std::vector<RewardEntry> rewards;
    // The wheel's `ClickRenewChip`. Without it no exchange is offered.
    std::function<void(int weaponId, int pieceNum)> renewChip;
};

class RewardDialog : public Dialog {
public:
    static std::shared_ptr<RewardDialog> Create(RewardDialogData data);

    explicit RewardDialog(RewardDialogData data);

private:
    void AddPanel();
    void AddRewardArray();
    void _AddItems();
    void _AddTableView();
    float MoreHeight() const;
    void AddOffers();
    void AddTripleButton();
    void AddExchangeChipButton(const RewardEntry& prize);
    void setButtonPos();
    // The one prize that can be exchanged, or null.
    const RewardEntry* ExchangeablePrize() const;
    void _OnClickSpace() override;

    RewardDialogData _data;
    std::shared_ptr<UIButton> _tripleButton;
    std::shared_ptr<UIButton> _exchangeChipButton; // null without an exchangeable prize
};

// The entries for a message's items, which have a type, an id and a count.
template <class Items>
std::vector<RewardEntry> rewardEntries(const Items& items) {
    std::vector<RewardEntry> entries;
    for (const auto& item : items) entries.push_back({.itemType = item.itemType, .id = item.id, .count = item.count});
    return entries;
}

// Shows the rewards in a dialog of their own, above any that are open.
void showRewards(std::vector<RewardEntry> rewards);
