// A label that counts from the number it shows to a new one.
#pragma once

#include "engine/text/BitmapLabel.h"

class UINumbericalLabel : public BitmapLabel {
public:
    struct Params {
        std::string font; // a bitmap font; empty is the outline font
        float size = 0;   // 0 is the font's own
        Color color;
        Outline outline;
        int64_t number = 0;
        std::string format = "%d";
    };

    static std::shared_ptr<UINumbericalLabel> create(const Params& params);

    explicit UINumbericalLabel(const Params& params);

    // Counts to the number, or jumps to it if `animate` is false.
    void setNumber(int64_t number, bool animate = true);
    void setNumberDelay(int64_t number, float delay);
    // The number last set, which a running count hasn't reached yet.
    int64_t getNumber() const { return _target; }
    // Seconds that a count takes, and seconds between two of its numbers.
    void setTimes(float total, float step);
    // "%d" stands for the number and "%%" for a percent sign, as in "+%d" or "%d/300".
    void setFormat(std::string format);
    // Shows a text in place of the number, and ends a running count.
    void setString(std::string_view text) override;

    void setMyScale(float scale);
    // From now on the label swells by this factor, and settles, in `time` seconds whenever its number is changed.
    void enabelScaleAction(float scale, float time);
    // Called when a count has reached its number, but not after a jump.
    void registerFinishEventHandler(std::function<void()> handler) { _onFinish = std::move(handler); }

private:
    void count();
    void pop();
    void show(int64_t number);

    std::string _format;
    int64_t _shown = 0;
    int64_t _target = 0;
    float _total = 0.5f;
    float _step = 0.03f;
    float _restScale = 1;
    float _popScale = 1;
    float _popTime = 0;
    ActionId _counting{};
    ActionId _waiting{};
    ActionId _popping{};
    std::function<void()> _onFinish;
};
