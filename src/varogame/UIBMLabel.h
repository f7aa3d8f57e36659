// The kit's bitmap-font label, for numbers and short ready texts; it looks nothing up.
#pragma once

#include "engine/text/BitmapLabel.h"
#include "varogame/LocalText.h"

class UIBMLabel : public BitmapLabel {
public:
    struct Params {
        ReadyText text;
        std::string font = "battle_outline";
        float size = 0; // 0 is the font's own
        Color color;
        Vec2 anchor = Anchor::Center;
    };

    static std::shared_ptr<UIBMLabel> Create(const Params& params);

    explicit UIBMLabel(const Params& params);

    void Set(const ReadyText& text) { setString(text.text); }
    const std::string& Get() const { return getString(); }
    // Without an argument the letters get the font's own color back.
    void SetColor(Color color = Colors::White) { setColor(color); }
    float Width() const { return width(); }
    // The width with the node's scale applied.
    float RootWidth() const { return width() * scaleX(); }
    void OpenCascadeOpacity() { setCascadeOpacity(true); }
};

namespace BMCache {
// Frees the font once no label shows it.
void Remove(std::string_view font);
} // namespace BMCache
