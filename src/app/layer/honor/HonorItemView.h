// The card of a trophy-road reward: a small board that the player may turn over to read what is on it, or a large one
// that a figure stands on. It shows whether the reward is reached, waits or is claimed, and follows every change.
#pragma once

#include "app/layer/guide/view/LobbyGuides.h"
#include "app/layer/honor/module/HonorItemList.h"
#include "engine/Node.h"

class UIButton;

class HonorItemView : public Node, public GuidedItem {
public:
    using Item = HonorItemList::Item;

    // The height of the bar under the cards, both in a card and in the list that shows them.
    static constexpr float BarY = 205;
    static constexpr Size CellSize{352, 572};

    explicit HonorItemView(std::function<void(const Item&)> onClaim);

    void SetData(const Item& item);
    // Builds the glow again.
    void PlayEffect() override;

private:
    void _Build();
    void _AddScale();
    void _AddBoard();
    void _AddContent();
    void _AddTags();
    void _AddNextTarget();
    void OnClick();
    void Flipped();
    void _ShowBack(bool shown);

    bool _IsBig() const;
    bool _IsReached() const;
    bool _CanTurn() const;

    std::function<void(const Item&)> _onClaim;
    Item _data;
    Connection _state;
    Size _board;
    Weak<UIButton> _button;
    Weak<Node> _btnNode; // the part that pulses and turns over
    Weak<Node> _item;
    Weak<Node> _effect;
    Weak<Node> _nextTarget;
    Weak<Node> _describe;
    bool _isFlippedX = false;
    bool _runing = false;
};
