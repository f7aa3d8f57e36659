#include "app/ui/StrikeoutLabel.h"

#include "engine/Shapes.h"

std::shared_ptr<StrikeoutLabel> StrikeoutLabel::create(const Label::Params& params) {
    return std::make_shared<StrikeoutLabel>(params);
}

StrikeoutLabel::StrikeoutLabel(const Label::Params& params) : _label(addChild(Label::create(params))) {
    const float w = _label->width();
    addChild(Shapes::create())->addLine({-w / 2 + 38, 0}, {0.53f * w, 0}, params.color.withAlpha(255), 2);
}
