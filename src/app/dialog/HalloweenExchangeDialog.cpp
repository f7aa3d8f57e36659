#include "app/dialog/HalloweenExchangeDialog.h"

#include "app/layer/promotion/PromotionLayer.h"
#include "app/manager/DialogManager.h"
#include "engine/NineSlice.h"
#include "game/ui/main/ViewManager.h"
#include "varogame/UIButton.h"

namespace {
constexpr int CandyCarnival = 200;

void openCarnival() {
    G_ViewManager::Push(std::make_shared<PromotionLayer>(CandyCarnival));
    DialogManager::closeAllDialog();
}
} // namespace

HalloweenExchangeDialog::HalloweenExchangeDialog(Data) : EventDialog("#all_saints_day_Bg.png") {
    constexpr Color DarkRed = Color::hex(0x5f180a);
    const auto go = _bg->addChild(UIButton::create(openCarnival), {.at = Vec2{_cx, 62}, .name = "go"});
    go->initSpriteLabel("#saints_btn_normal.png", {.text = "go_task", .size = 48, .color = DarkRed, .offset = {0, 4}});
}
