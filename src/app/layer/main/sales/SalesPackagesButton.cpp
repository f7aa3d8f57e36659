#include "app/layer/main/sales/SalesPackagesButton.h"

#include "engine/Actions.h"
#include "engine/Animation.h"
#include "engine/Clock.h"
#include "engine/Director.h"
#include "engine/Sprite.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Look.h"

std::shared_ptr<SalesPackagesButton> SalesPackagesButton::create(std::shared_ptr<SalesPackages> package) {
    auto button = std::make_shared<SalesPackagesButton>(std::move(package));
    button->setPosition({0, Director::size().height - 105});
    return button;
}

SalesPackagesButton::SalesPackagesButton(std::shared_ptr<SalesPackages> package) : _packData(std::move(package)) {
    using namespace Actions;
    const auto button =
        addChild(ButtonFactory::pictureButton(fmt::format("#scale_packages_btn_{}.png", _packData->getId()), [this] {
            if (_packData) _packData->open();
        }));
    button->setName(fmt::format("package_{}", _packData->getId()));
    _timeLabel = addChild(label(ReadyText(""), {22, Colors::White, 2, Colors::Black}, 110), Vec2{0, -58});
    addChild(Sprite::create("#scale_packages_btn_eff_1.png"))
        ->runAction(forever(Actions::animate(Animation::numbered("scale_packages_btn_eff_%d.png", 1, 15, 0.05f))));
    _timeUpdateListener = _packData->registerTimeUpdateFunc([this](const SalesPackages::Rest& time) { update(time); });
    _packData->updateTime(Clock::nowSeconds());
}

void SalesPackagesButton::update(const SalesPackages::Rest& time) {
    if (!time) return removeFromParent();
    if (!_hourglass && time->day == 0) addHourglass();
    _timeLabel->setMyString(ReadyText(SalesPackages::converToShort(*time)));
}

void SalesPackagesButton::addHourglass() {
    using namespace Actions;
    _hourglass = addChild(Sprite::create("#sale_packages_btn_hourglass.png"), Vec2{38, 38});
    _hourglass->runAction(forever(sequence(
        {delay(1.5f), rotateTo(0.083f, -303), rotateTo(0.083f, -249), rotateTo(0.083f, -180), rotateTo(0.05f, -167),
         rotateTo(0.033f, -180), callWith([](Node& hourglass) { hourglass.setRotation(0); }), delay(0.4f)})));
}

void SalesPackagesButton::onExit() {
    _timeUpdateListener.disconnect();
    _packData.reset();
    if (_callFunc) _callFunc(buttonId);
}
