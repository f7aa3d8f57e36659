#include "app/layer/box/BoxFragmentButton.h"

#include "app/events/ShopEvents.h"
#include "app/manager/EventManager.h"
#include "game/ui/main/MainViewModule.h"

BoxFragmentButton::BoxFragmentButton()
    : BaseOpenButton(MainViewModule::get().AgBox(),
                     {.picture = "#main_map_box.png",
                      .scale = 0.9f,
                      .icon = "#icon_fragment_ag.png",
                      .pause = 1.5f,
                      .tip = "ag_box_tips"},
                     [] { EventManager::dispatchEvent(CLICK_FRAGMENT_BOX{}); }) {
    listen<CLICK_FRAGMENT_BOX>(this, [this] { OnClick(); });
}
