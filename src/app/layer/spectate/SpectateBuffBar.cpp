#include "app/layer/spectate/SpectateBuffBar.h"

#include "app/events/ClassicPlayerEvents.h"
#include "app/manager/EventManager.h"
#include "engine/Director.h"

namespace classic {

SpectateBuffBar::SpectateBuffBar() {
    constexpr Vec2 FromCorner{180, 140};
    setPosition(Director::size().at(Anchor::TopRight) - FromCorner);
    listen<ADD_BUFF_ICON>(this, &SpectateBuffBar::add);
    listen<REMOVE_BUFF_ICON>(this, [this](const REMOVE_BUFF_ICON& buff) { remove(buff.buffId); });
    listen<REMOVE_ALL_BUFF_ICON>(this, &SpectateBuffBar::clear);
}

} // namespace classic
