// A small picker of emotes. A tap on an emote sends it and closes the picker; a touch beside the picker only closes it.
// The caller adds it to the screen.
#pragma once

#include "engine/Node.h"
#include "varogame/BindArray.h"

class UIButton;

struct BattleEmote {
    int id = 0;
};

class BettleGameDanceCell : public Node {
public:
    using Callback = std::function<void(int id)>;

    static std::shared_ptr<BettleGameDanceCell> Create() { return std::make_shared<BettleGameDanceCell>(); }

    BettleGameDanceCell();

    void RegisterClickCallFunc(Callback callback) { _onClick = std::move(callback); }
    void SetData(const BattleEmote& emote);
    // The button takes touches only within the box of `view`.
    void SetTouchParent(Weak<Node> view);

private:
    BattleEmote _emote;
    Callback _onClick;
    std::shared_ptr<UIButton> _button;
};

class BettleGameDanceView : public Node {
public:
    static std::shared_ptr<BettleGameDanceView> Create() { return std::make_shared<BettleGameDanceView>(); }

    BettleGameDanceView();

    void Destroy() { removeFromParent(); }

private:
    void _OnClick(int id);

    BindArray<BattleEmote> _emotes;
};
