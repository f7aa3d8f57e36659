#include "app/layer/fight/minimap/MiniBoomLayer.h"

#include "app/events/ClassicMapEvents.h"
#include "app/utility/Sound.h"
#include "engine/Sprite.h"
#include "game/ui/battle/map/MiniMapMarks.h"

namespace classic {

MiniBoomLayer::MiniBoomLayer(float ratio) : _ratio(ratio), _disc(addBombDisc(*this)) {}

void MiniBoomLayer::onEnterTransitionFinish() {
    BaseLayer::onEnterTransitionFinish();
    pushEventListener<ADD_BOOM_AREA>(this, &MiniBoomLayer::receiveBoomArea);
    pushEventListener<REMOVE_BOOM_AREA>([this] { _disc->setVisible(false); });
}

void MiniBoomLayer::receiveBoomArea(const ADD_BOOM_AREA& area) {
    const float radius = area.radius * _ratio;
    playEffect(localSound("effect_bombAlert"));
    placeBombDisc(*_disc, area.centerPos * _ratio, radius);
    EventManager::dispatchEvent(ADD_ALERT_SIGNAL{area.centerPos, radius, 1});
}

} // namespace classic
