#include "app/dialog/FoolsDayDialog.h"

#include "app/events/InventoryEvents.h"
#include "engine/Director.h"
#include "engine/NineSlice.h"
#include "varogame/ButtonFactory.h"

FoolsDayDialog::FoolsDayDialog(Data) : EventDialog("bg_foolsday.png", "#pb_ui_tc_gb1.png") {
    constexpr Size DrawnButton{450, 80};
    _bg->setPosition(Director::size().at({0.47f, 0.54f}));
    _closeBtn->setPosition(_bgSize.at({0.95f, 0.75f}));
    _bg->addChild(ButtonFactory::touchButton(DrawnButton, [this] { showSkin(); }),
                  {.at = _bgSize.at({0.7f, 0.15f}), .name = "skin"});
}

void FoolsDayDialog::closeCallback() {
    Control::muteClick();
    EventDialog::closeCallback();
}

void FoolsDayDialog::showSkin() {
    constexpr int Joker = 100074;
    closeCallback();
    EventManager::dispatchEvent(SHOW_SKIN_LAYER{.skinId = Joker});
}
