// The base of the two pages that reveal a list of rewards: one card after the other, and a counter of the cards to
// come. The pages only show the rewards: the player already has them.
#pragma once

#include "app/layer/box/OpenBoxDefined.h"
#include "game/ui/main/StackView.h"

class BaseOpenBox;
class BonusesRemaining;

class RewardChainView : public StackView {
public:
    explicit RewardChainView(const OpenBoxDefined::RewardMessage& message);

    void Show() override;
    // Closes the card, if any, and shows the next one or ends the chain.
    void CallNext(BaseOpenBox* card = nullptr);
    // Begins with the first card.
    void ShowBonusesLayer();

protected:
    using RewardItem = OpenBoxDefined::RewardItem;
    static constexpr int CardZ = 1, CounterZ = 2, ResultZ = 3;

    // Called once, when the page is visible: another page may have covered it as it was pushed.
    virtual void _Begin() = 0;
    virtual void _OnCard(const RewardItem& /*item*/) {}
    virtual void _OnEnd() = 0;
    // Null for a kind without a card.
    virtual std::shared_ptr<BaseOpenBox> _CreateLayer(const RewardItem& item) const;

    const OpenBoxDefined::ItemsData _data;

private:
    bool _isBegun = false;
    int _index = 0;
    std::shared_ptr<BonusesRemaining> _counter;
};
