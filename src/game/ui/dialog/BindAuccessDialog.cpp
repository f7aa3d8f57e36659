#include "game/ui/dialog/BindAuccessDialog.h"

#include "varogame/UILanguageLabel.h"

BindAuccessDialog::BindAuccessDialog() {
    InitRoot();
    AddBg({}, {517, 401});
    AddTitlePicture("#pb_bindsuccess_text.png");
    AddText("快去【星河乐园App】打榜吧！");
    _label->enableOutline(Colors::Black, 2);
    AddAgreeButton("确定");
}
