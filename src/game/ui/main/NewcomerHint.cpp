#include "game/ui/main/NewcomerHint.h"

#include "app/manager/EventManager.h"
#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "engine/Director.h"
#include "engine/NineSlice.h"
#include "engine/Platform.h"
#include "varogame/Look.h"

NewcomerHint::NewcomerHint() {
    setName("newcomerHint");
    const auto words = label(Platform::isDesktop() ? "HubFirstKeys" : "HubFirstTouch", Style::Body);
    const Size size{words->width() + 64, 72};
    const auto plate = addChild(NineSlice::create("#main_panel.png", size), Vec2{Director::center().x, 52});
    plate->addChild(words, size.center());
    listen<GC_YOU_ARE_MATCHING>(this, [this] { removeFromParent(); });
}
