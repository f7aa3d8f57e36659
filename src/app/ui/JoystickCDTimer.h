// The cool-down display that sticks and buttons put on top of themselves: a sweep that empties, and optionally a
// background, a countdown and a clock hand. All are centered on the node's origin and show only while it runs.
#pragma once

#include "engine/text/Label.h"

class ProgressRing;

class JoystickCDTimer : public Node {
public:
    // Pictures by name; an empty one is left out.
    struct Params {
        std::string bg;
        std::string time;
        std::optional<Label::Params> label;
        float cd = 0;
        std::string pointer;
    };

    static std::shared_ptr<JoystickCDTimer> Create();
    static std::shared_ptr<JoystickCDTimer> CreateBySprite(const Params& params);

    // Each replaces the earlier part.
    void SetBgSprite(std::string_view fileName);
    void SetBgSprite(std::shared_ptr<Node> node);
    void SetTimeSprite(std::string_view fileName);
    void SetLabel(const Label::Params& params);
    void SetPointer(std::string_view fileName);
    void SetPointer(std::shared_ptr<Node> node);
    Node* Bg() const { return _bg.get(); }
    // The sweep, to tint or move; null without one.
    ProgressRing* Timer() const { return _timer.get(); }
    void ScaleTimer(float scale);

    // The full cool-down, in seconds.
    void SetCD(float seconds) { _cd = seconds; }
    void setCD(float seconds) { SetCD(seconds); }
    float CDTime() const { return _cd; }
    // Without a number the label shows whole seconds, rounded up.
    void setShowDecimal(std::optional<int> decimals = {}) { _decimals = decimals; }
    void RegisterFinishCallBack(std::function<void()> callback) { _finishCallBack = std::move(callback); }

    bool Runing() const { return _runing; }
    // Runs the full cool-down, or the given time; ignored while one is running. A time of 0 finishes at once.
    void Run(std::optional<float> cd = {});
    // Like `Run`, but with a time of 0 it does nothing.
    void SetLeftCD(float seconds);
    // `Clean` stops it, `Finish` also calls back, and `Reset` also forgets the full cool-down.
    void Clean();
    void Finish();
    void Reset();

private:
    void onRemoved() override { Clean(); }
    void showParts(bool shown);
    void showTime(float percent, float secondsLeft);
    template <class T>
    void replacePart(std::shared_ptr<T>& part, std::shared_ptr<T> node, int z);

    std::shared_ptr<Node> _bg;
    std::shared_ptr<ProgressRing> _timer;
    std::shared_ptr<Label> _label;
    std::shared_ptr<Node> _pointer;
    std::shared_ptr<Node> _mark;
    float _cd = 0;
    bool _runing = false;
    ActionId _countdown = ActionId::None;
    std::optional<int> _decimals;
    std::function<void()> _finishCallBack;
};
