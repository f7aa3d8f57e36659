#include "game/ui/dialog/BlueDialog.h"

#include "engine/Actions.h"
#include "engine/NineSlice.h"
#include "varogame/ButtonFactory.h"

std::shared_ptr<BlueDialog> BlueDialog::Create() { return std::make_shared<BlueDialog>(); }

BlueDialog::BlueDialog() {
    InitRoot();
    AddBg("提示", {506, 388});
    AddText("钻石余额不足");
    AddAgreeButton("去充值");
    AddClose("#pb_close2.png");
}

std::shared_ptr<Node> BlueDialog::CreateDaZheIcon() {
    using namespace Actions;
    auto badge = Node::create();
    badge->addChild(Sprite::create("#pb_dazhe_bg.png"))->setScaleX(85.f / 65);
    badge->addChild(UILanguageLabel::create({.text = "限时优惠", .size = 18, .outline = {Colors::Black, 1}}));
    const Action rock = sequence({rotateTo(0.1f, 7), rotateTo(0.1f, -7)});
    badge->runAction(forever(sequence({delay(0.6f), repeat(rock, 2), rotateTo(0.1f, 0), delay(2.4f)})));
    return badge;
}

void BlueDialog::setTextString(const LocalText& text) {
    if (!text.empty()) _label->setStringByKey(text);
}

void BlueDialog::AddBg(const LocalText& title, Size size) {
    _AddPanel(size);
    const Vec2 strip{0, size.height / 2 - 44};
    _root->addChild(NineSlice::create("#dialog_title_bg3.png", {size.width + 28, 63}, {10, 28, 14, 22}), strip);
    _root->addChild(UILanguageLabel::create({.text = title, .size = 30, .outline = {Colors::Black, 3}}), strip);
}

void BlueDialog::AddText(const LocalText& text) {
    Dialog::AddText(text);
    if (!_label) return;
    _label->enableOutline(Colors::Black, 3);
    _label->setDimensions({400, 100}); // the field is narrower than the usual dialog's
    _label->setY(32);
}

void BlueDialog::AddAgreeButton(const LocalText& name, Callback callFunc) {
    auto button = ButtonFactory::createNormalYellowLabelButton({213, 80}, name.empty() ? LocalText("确认") : name);
    button->addChild(CreateDaZheIcon(), {.at = button->size().at(Anchor::TopRight) - Vec2{14, 4}, .name = "discount"});
    AddCustomAgreeButton(std::move(button), std::move(callFunc));
}
