#include "app/layer/result/main/MainResultBaseLayer.h"

#include "app/layer/box/OpenBoxDefined.h"
#include "engine/Actions.h"
#include "engine/Director.h"
#include "engine/ui/Arrange.h"
#include "varogame/BackKey.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Look.h"

MainResultBaseLayer::MainResultBaseLayer() : StackView("hide") {
    addChild(ButtonFactory::touchFullScreenButton([this] { _OnClickClose(); }), Director::center());
    onBackKey(*this, [this] { _OnClickClose(); });
}

void MainResultBaseLayer::_OnClickClose() {
    if (!_isEnableClose) return;
    if (_closeHandler) return _closeHandler();
    removeFromParent();
}

void MainResultBaseLayer::_addBg() { addChild(OpenBoxDefined::CreateEmitBg({38, 44, 110}), Director::center()); }

void MainResultBaseLayer::_finishAllActions() {
    using namespace Actions;
    _isEnableClose = true;
    const auto hint = addChild(label("点击任意区域继续", Style::Heading), pinTo(*this, Anchor::Bottom, {0, 60}));
    hint->setOpacity(0);
    hint->runAction(forever(sequence({fadeIn(0.5f), delay(1), fadeTo(0.6f, 100)})));
}
