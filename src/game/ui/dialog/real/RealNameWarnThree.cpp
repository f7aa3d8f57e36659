#include "game/ui/dialog/real/RealNameWarnThree.h"

#include "app/i18n/i18n.h"
#include "varogame/RichLabel.h"

RealNameWarnThree::RealNameWarnThree() : RealNameStep("提示") {
    AddToRoot(
        RichLabel::create({.text = i18n::text("您当前实名信息多次填写有误，已无法手动提交。请关注"
                                              "<div fontcolor=#5aff46>【星火乱斗】</div>微信公众号，在后台留言反馈。"),
                           .fontSize = 30,
                           .maxWidth = 510,
                           .outline = {Colors::Black, 2}}),
        {.at = Vec2{-255, 110}, .anchor = Anchor::TopLeft});
}
