// What the two pages that reveal a list of rewards share: one card after the other, and the counter of those to come.
// A page that has to go early, as when a match begins, loses nothing: it then notes what it hasn't shown.
#pragma once

#include "app/layer/box/OpenBoxDefined.h"
#include "game/ui/main/StackView.h"

class BaseOpenBox;
class BonusesRemaining;

class RewardChainView : public StackView {
public:
    explicit RewardChainView(const OpenBoxDefined::RewardMessage& message);

    // Closes the card, if any, and shows the next one or ends the chain.
    void CallNext(BaseOpenBox* card = nullptr);

protected:
    using RewardItem = OpenBoxDefined::RewardItem;
    static constexpr int CardZ = 1, CounterZ = 2, ResultZ = 3, FlashZ = 4;

    void onExit() override;
    virtual void _OnCard(const RewardItem& /*item*/) {}
    virtual void _OnEnd() = 0;
    // Null for a kind without a card.
    virtual std::shared_ptr<BaseOpenBox> _CreateLayer(const RewardItem& item) const;

    // Begins with the first card.
    void _ShowBonuses();

    const OpenBoxDefined::ItemsData _data;

private:
    int _index = 0;
    std::shared_ptr<BonusesRemaining> _counter;
};
