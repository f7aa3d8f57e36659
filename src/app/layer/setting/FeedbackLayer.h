// The questions to customer service, as a screen of the view tree under the settings.
#pragma once

#include "game/ui/ViewContext.h"

class FeedbackLayer : public ViewContext {
public:
    static std::shared_ptr<FeedbackLayer> Create() { return std::make_shared<FeedbackLayer>(); }

    FeedbackLayer() : ViewContext("FeedbackLayer") {}

    void OnEnterContext(const ViewArgs& args) override;
};
