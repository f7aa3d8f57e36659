#include "game/ui/main/DoubleDropBadge.h"

#include "app/i18n/i18n.h"
#include "engine/NineSlice.h"
#include "game/ui/dialog/Dialog.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Look.h"
#include "varogame/RichLabel.h"
#include "varogame/UIBMLabel.h"

namespace {

constexpr Size ExplanationSize{250, 110};
constexpr const char* Explanation =
    "<div fontcolor=#664c34 >闯关模式扫荡装备掉率<div fontcolor=#ae382f >4</div>倍, "
    "副本装备掉率<div fontcolor=#ae382f >2</div>倍</div>";

class DropExplanation : public Dialog {
public:
    DropExplanation() {
        InitRoot(false);
        RegisterClickSpaceHandler([this] { OnClose(); });
        AddToRoot(ButtonFactory::touchButton(ExplanationSize));
        const auto panel = AddToRoot(NineSlice::create("#main_propinfo_bg.png", ExplanationSize));
        panel->addChild(label("翻倍活动:", {19, {102, 76, 52}, 0}), {.at = Vec2{20, 80}, .anchor = Anchor::Left});
        panel->addChild(RichLabel::create({.text = i18n::text(Explanation), .fontSize = 17, .maxWidth = 210}),
                        {.at = Vec2{20, 45}, .anchor = Anchor::Left});
    }
};

} // namespace

void explainDoubleDrop(UIButton& badge) {
    const auto explanation = std::make_shared<DropExplanation>();
    badge.parent()->addChild(explanation, badge.position());
    explanation->PopUp();
}

std::shared_ptr<UIButton> createDoubleDropBadge() {
    const auto face = Node::create({62, 62});
    face->addChild(Sprite::create("#double_buff_icon.png"), {.at = Vec2{31, 31}, .scale = 0.8f});
    face->addChild(UIBMLabel::Create({.text = i18n::text("翻倍"), .font = "fonts/pb_outline_1.fnt"}),
                   {.at = Vec2{31, 9}, .scale = 0.5f});
    return ButtonFactory::faceButton(face, explainDoubleDrop);
}
