// A reveal card presents one thing that the player was given. It fills the screen around its own centre, and once the
// player has had time to look, a tap anywhere closes it.
//
//     const auto card = scene.addChild(GetCoins::Create(500), Director::center());
//     card->SetCloseCallBack([](BaseOpenBox& card) { card.Close(); ... });
#pragma once

#include <functional>

#include "engine/Node.h"
#include "varogame/LocalText.h"

class UIButton;

class BaseOpenBox : public Node {
public:
    using CloseCallBack = std::function<void(BaseOpenBox& card)>;

    BaseOpenBox();

    // From now on a tap calls this in place of `Close`.
    void SetCloseCallBack(CloseCallBack callBack) { _callBack = std::move(callBack); }
    // Lets taps close the card, after so many seconds on stage. The latest call holds.
    void OnCloseSwitch(float delay = 0);
    void Close() { removeFromParent(); }

    // Below all else on the card. It takes every tap on the screen.
    const std::shared_ptr<UIButton> touchMask;

protected:
    struct Description {
        LocalText title;
        LocalText text;
        LocalText note = {}; // between the two
        Color noteColor = {};
    };
    static constexpr float Frame = 1.f / 60;

    // What the card shows lands on its ground with a squash; with a panel it then makes room for it.
    void _Present(std::shared_ptr<Node> ground, std::shared_ptr<Node> content, std::shared_ptr<Node> panel = nullptr,
                  float aside = -380);
    static std::shared_ptr<Node> _CreatePanel();
    static std::shared_ptr<Node> _CreatePanel(const Description& description);

private:
    void _OnClickClose();

    CloseCallBack _callBack;
    bool _enable = false;
    ActionId _closeSwitch = ActionId::None;
};
