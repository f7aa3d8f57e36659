// A reveal card presents one thing that the player was given. It fills the screen around its own center, and once the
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

    // From now on a tap calls `callBack` instead of `Close`.
    void SetCloseCallBack(CloseCallBack callBack) { _callBack = std::move(callBack); }
    // Lets taps close the card after `delay` seconds on stage. The latest call counts.
    void OnCloseSwitch(float delay = 0);
    void Close() { removeFromParent(); }

    // Below everything else on the card. It takes every tap on the screen.
    const std::shared_ptr<UIButton> touchMask;

protected:
    struct Description {
        LocalText title;
        LocalText text;
        LocalText note = {}; // between title and text
        Color noteColor = {};
    };
    static constexpr float Frame = 1.f / 60;

    // The content lands on the ground with a squash. If there is a panel, the content then moves `aside` to make room.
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
