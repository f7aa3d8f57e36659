#include "app/scenes/LoadingBar.h"

#include "engine/Actions.h"
#include "engine/Director.h"
#include "engine/NineSlice.h"
#include "engine/ui/Progress.h"
#include "varogame/Look.h"

namespace {
constexpr Vec2 LinePlace{0, 96};
} // namespace

std::shared_ptr<LoadingBar> LoadingBar::create() { return std::make_shared<LoadingBar>(); }

LoadingBar::LoadingBar() {
    setName("LoadingBar");
    setX(Director::center().x);
    _frame = addChild(Sprite::create("#loading_dw.png"), Vec2{0, 60});
    _bar = _frame->addChild(ProgressBar::create("#loading_up.png"), {.at = _frame->size().center(), .name = "bar"});
    _plate = addChild(NineSlice::create("#pb_black_rounded.png"), LinePlace);
    _label = addChild(label({}, Style::Note.in(Colors::White), Director::size().width - 80), LinePlace);
    setText({});
}

void LoadingBar::setText(const LocalText& text) {
    _label->setStringByKey(text);
    _plate->setVisible(!_label->getString().empty());
    _plate->setSize({_label->width() + 36, 32});
}

void LoadingBar::setPercent(float percent) { _bar->setPercent(percent); }

void LoadingBar::showLoaded(float progress) {
    setPercent(progress * 100);
    setText({"LoadingPercent", {static_cast<int>(progress * 100 + 0.001f)}});
}

void LoadingBar::fill(float seconds, std::function<void()> done) {
    _bar->stopAllActions();
    _bar->runAction(Actions::sequence({Actions::progressTo(seconds, 100), Actions::call(std::move(done))}));
}

void LoadingBar::setBarVisible(bool visible) { _frame->setVisible(visible); }
