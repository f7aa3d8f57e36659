#include "app/layer/box/BoxCupsButton.h"

#include "app/events/ShopEvents.h"
#include "app/manager/EventManager.h"
#include "game/ui/main/MainViewModule.h"

BoxCupsButton::BoxCupsButton()
    : BaseOpenButton(MainViewModule::get().GoldBox(),
                     {.picture = "#main_map_big_box.png",
                      .scale = 1,
                      .icon = "#icon_fragment_gold.png",
                      .pause = 1,
                      .tip = "gold_box_tips"},
                     [] { EventManager::dispatchEvent(CLICK_CUPS_BOX{}); }) {
    listen<CLICK_CUPS_BOX>(this, [this] { OnClick(); });
}
