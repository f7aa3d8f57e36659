#include "game/ui/dialog/real/RealNameStep.h"

#include "game/ClientConfig.h"
#include "game/Enums.h"
#include "game/ui/ItemTile.h"
#include "game/ui/dialog/FormField.h"
#include "game/ui/main/MainViewModule.h"

RealNameStep::RealNameStep(const LocalText& title, Size size) {
    InitRoot();
    AddBg(title, size);
}

void RealNameStep::OnClose() {
    MainViewModule::get().SetValidateInProgress(false);
    Dialog::OnClose();
}

void RealNameStep::AddReward(Dialog& dialog, const LocalText& banner) {
    dialog.AddToRoot(NineSlice::create("#pb_black_rounded.png", {540, 48}), {.at = Vec2{0, 106}})->setOpacity(110);
    dialog.AddToRoot(label(banner, Style::Heading.in(Palette::Gold), 520), {.at = Vec2{0, 106}});
    dialog.AddToRoot(createItemTile(ItemType::GOLD, 0, G_ClientConfig::values().ValidateGold), {.at = Vec2{0, 18}});
    dialog.AddToRoot(label("金币", Style::Body), {.at = Vec2{0, -52}});
}
