#include "game/shooting/ShootingCloseDialog.h"

#include "game/ui/main/ViewManager.h"
#include "varogame/BackKey.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Look.h"

ShootingCloseDialog::ShootingCloseDialog() : SheetDialog("提示") {
    panel().addChild(label("决斗已结束", Style::Heading, 640), Vec2{0, 20});
    panel().addChild(ButtonFactory::createNormalYellowLabelButton({266, 86}, "确定", [this] { _OnClickClose(); }),
                     {.at = Vec2{0, -143}, .name = "sure"});
    onBackKey(*this, [this] { _OnClickClose(); });
}

void ShootingCloseDialog::_OnClickClose() {
    removeFromParent();
    G_ViewManager::Pop();
}
