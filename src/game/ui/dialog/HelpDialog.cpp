#include "game/ui/dialog/HelpDialog.h"

#include "app/i18n/i18n.h"
#include "varogame/RichLabel.h"
#include "varogame/UIScrollView.h"

namespace {
constexpr Size BoxSize{588, 300};
constexpr float TextWidth = 558;
constexpr float FontSize = 24;

std::shared_ptr<Node> createBody(HelpDialog::Body body) {
    const std::string help = i18n::text("LuckeHelpInfo");
    const bool markup = body == HelpDialog::Body::Markup;
    std::shared_ptr<Node> text;
    if (markup) {
        text = RichLabel::create({.text = help, .fontSize = FontSize, .maxWidth = TextWidth});
    } else {
        text = Label::create({.text = help, .size = FontSize, .dimensions = {TextWidth, 0}});
    }
    auto content = Node::create({BoxSize.width, text->height() + (markup ? 40 : 0)});
    content->addChild(text,
                      {.at = Vec2{(BoxSize.width - TextWidth) / 2, content->height()}, .anchor = Anchor::TopLeft});
    return content;
}
} // namespace

std::shared_ptr<HelpDialog> HelpDialog::Create(Body body) { return std::make_shared<HelpDialog>(body); }

HelpDialog::HelpDialog(Body body) {
    InitRoot();
    AddCompactBg("rewardsInfo", {698, 494});
    AddToRoot(UIScrollView::create(BoxSize), {.at = Vec2{0, -13}, .anchor = Anchor::Center})
        ->addContent(createBody(body));
    AddClose();
}
