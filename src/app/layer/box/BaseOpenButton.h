// The button of one of the lobby's two reward boxes: the box, the fragments collected for the next one, and how many
// can be opened now. A tap opens one, or offers one for gems. Its position is the middle of the box; it reaches 90
// points to each side. It requests the boxes' state whenever it comes onto the stage.
#pragma once

#include "engine/Node.h"
#include "game/ui/main/module/MMainFragmentBox.h"

struct BoxInfo;
class ProgressBar;
class Sprite;
class UIButton;
class UINumbericalLabel;

class BaseOpenButton : public Node {
public:
    // Called when an opening has been requested.
    void SetOpenCallFunc(std::function<void()> onOpen) { _onOpen = std::move(onOpen); }
    // Updates the fragments from a message that the owner has received.
    void SetData(const BoxInfo& info);

    // The action of a tap.
    void OnClick();
    Vec2 GetWorldPos() const { return toWorld(Vec2{}); }

protected:
    // What differs between the two boxes.
    struct Look {
        const char* picture;
        float scale;
        const char* icon;
        float pause; // between two pulses of a box that can be opened
        const char* tip;
    };

    // `onTap` dispatches the event of a tap, which the subclass answers with `OnClick`.
    BaseOpenButton(MMainFragmentBox& box, const Look& look, std::function<void()> onTap);

    void onEnter() override;

private:
    void _UpdateAll();
    void _UpdateNumber();
    void _CheckOpen();
    void _OnChange();
    void _Fly();
    void _OnArrival();
    void _ShowCompletion();
    void _SetOpenState(bool isOpen);
    bool _Send();

    MMainFragmentBox& _vm;
    Look _look;
    std::function<void()> _onOpen;
    bool _isOpen = false;
    bool _isPulsing = false;
    int _lastTimes = 0;
    std::shared_ptr<UIButton> _box;
    std::shared_ptr<ProgressBar> _bar;
    std::shared_ptr<UINumbericalLabel> _number;
    std::shared_ptr<Sprite> _badge;
    std::shared_ptr<UINumbericalLabel> _count;
};
