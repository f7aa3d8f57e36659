// Tells that the player owned a reward already, and what was given instead.
#pragma once

#include "engine/Node.h"

class OwnRewardDialog : public Node {
public:
    enum class Type { Gems = 1, Gold = 2 };
    struct Params {
        Type type;
        int number = 0;
        int id = 0; // the reward
    };

    // Placed at the center of the screen.
    static std::shared_ptr<OwnRewardDialog> Create(const Params& params) {
        return std::make_shared<OwnRewardDialog>(params);
    }
    explicit OwnRewardDialog(const Params& params);

    void SetCloseCallBack(std::function<void()> onClose) { _onClose = std::move(onClose); }

private:
    void _SlideIn(const Params& params);
    void _AddContent(const Params& params);
    void _AddTitle();
    void _OnClickClose();

    std::function<void()> _onClose;
    bool _canClose = false;
};
