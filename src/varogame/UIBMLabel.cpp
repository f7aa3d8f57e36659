#include "varogame/UIBMLabel.h"

#include "engine/text/BitmapFont.h"

std::shared_ptr<UIBMLabel> UIBMLabel::Create(const Params& params) { return std::make_shared<UIBMLabel>(params); }

UIBMLabel::UIBMLabel(const Params& params)
    : BitmapLabel({.text = params.text.text, .font = params.font, .size = params.size, .color = params.color}) {
    setAnchor(params.anchor);
}

void BMCache::Remove(std::string_view font) { BitmapFont::forget(font); }
