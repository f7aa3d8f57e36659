// The label of nearly every screen: it looks its text up. Screens make it with `label` and `paragraph` (Look.h).
#pragma once

#include "engine/text/Label.h"
#include "varogame/LocalText.h"

class UILanguageLabel : public Label {
public:
    struct Params {
        LocalText text;
        float size = DefaultSize;
        Color color;
        Align align = Align::Left;
        VAlign valign = VAlign::Top;
        Size dimensions; // see `setDimensions`
        Size maxSize;    // see `setMaxSize`
        int maxEms = 0;  // wraps after so many width units: a Chinese character counts 2, any other 1
        Outline outline;
        Shadow shadow;
    };

    static std::shared_ptr<UILanguageLabel> create(const Params& params);

    explicit UILanguageLabel(const Params& params);

    void setStringByKey(const LocalText& text) { setString(text.resolve()); }
    void setStringByKey(std::string key, TextOptions values) { setStringByKey({std::move(key), std::move(values)}); }
    // These two look nothing up: for numbers and for texts written by players.
    void setMyString(const ReadyText& text) { setString(text.text); }
    void setString(std::string_view text) override;

    // Without the line feeds that `maxEms` adds.
    std::string shownText() const override { return _unbroken; }

private:
    int _maxEms;
    std::string _unbroken;
};
