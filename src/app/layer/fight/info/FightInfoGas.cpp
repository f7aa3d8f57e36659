#include "app/layer/fight/info/FightInfoGas.h"

#include "app/events/ClassicMapEvents.h"
#include "app/layer/fight/controls/ControlColumn.h"
#include "engine/Director.h"
#include "engine/Sprite.h"
#include "varogame/Look.h"

namespace classic {
namespace {

// Beside the delay, or on a narrow screen below it.
Vec2 gasPlace() {
    const Size screen = Director::size();
    return isNarrowScreen() ? Vec2{360, screen.height - 110} : Vec2{screen.width / 2 - 20, screen.height - 50};
}

} // namespace

FightInfoGas::FightInfoGas()
    : _gas_bg(addChild(Node::create(), gasPlace())),
      _gas_label(_gas_bg->addChild(label({}, {22, {19, 236, 42}}), {.at = Vec2{-76, 0}, .anchor = Anchor::Left})) {
    _gas_bg->addChild(Sprite::create("#gas_icon.png"), Vec2{-104, 0});
    _gas_bg->setVisible(false);
    listen<SHOW_GAS_CUTDOWN>(this, &FightInfoGas::receiveShowGasCountDown);
    listen<HIDE_GAS_CUTDOWN>(this, &FightInfoGas::receiveHideGasCountDown);
}

void FightInfoGas::receiveShowGasCountDown(const SHOW_GAS_CUTDOWN& gas) {
    receiveHideGasCountDown();
    _gas_bg->setVisible(true);
    _seconds = gas.lastTime;
    showSeconds();
    _timer = every(1, [this] {
        if (--_seconds <= 0) stopAction(_timer);
        showSeconds();
    });
}

void FightInfoGas::receiveHideGasCountDown() {
    _gas_bg->setVisible(false);
    stopAction(_timer);
}

void FightInfoGas::showSeconds() { _gas_label->setStringByKey("PoisonTime", {std::max(0, _seconds)}); }

} // namespace classic
