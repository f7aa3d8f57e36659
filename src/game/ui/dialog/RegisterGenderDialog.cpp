#include "game/ui/dialog/RegisterGenderDialog.h"

#include "game/ui/dialog/FormField.h"
#include "varogame/ButtonFactory.h"

namespace {
float columnOf(int gender) { return gender == RegisterGenderDialog::Boy ? -140 : 140; }
Vec2 boxOf(int gender) { return {columnOf(gender) - 52, -92}; }
} // namespace

RegisterGenderDialog::RegisterGenderDialog() {
    InitRoot();
    AddBg("选择性别", {698, 580});
    _AddFigure(Boy, "boy", "男");
    _AddFigure(Girl, "girl", "女");
    _mark = AddToRoot(Sprite::create("#privacy_cross.png"), {.scale = 1.3f});
    _Select(Boy);
    AddAgreeButton("确认");
    setKeyHandler({}); // the back key must not create an account
    _OnShowEnd();
}

void RegisterGenderDialog::_AddFigure(int gender, std::string_view name, const LocalText& caption) {
    const Placement figure{.at = Vec2{columnOf(gender), 58}};
    AddToRoot(Sprite::create(fmt::format("#login_{}.png", name)), figure);
    _selected[gender] = AddToRoot(Sprite::create(fmt::format("#login_{}_selected.png", name)), figure);
    const auto box = AddToRoot(ButtonFactory::pictureButton("#privacy_bg.png", [this, gender] { _Select(gender); }),
                               {.at = boxOf(gender), .name = name});
    box->setNodeScale(1.3f);
    box->setButtonSize(120, 70);
    AddToRoot(label(caption, Style::Heading), {.at = boxOf(gender) + Vec2{28, 0}, .anchor = Anchor::Left});
}

void RegisterGenderDialog::_Select(int gender) {
    _gender = gender;
    _selected[Boy]->setVisible(gender == Boy);
    _selected[Girl]->setVisible(gender == Girl);
    _mark->setPosition(boxOf(gender));
}

void RegisterGenderDialog::_OnClickAgree() {
    if (!_selectHandler) return;
    _selectHandler(_gender);
    OnClose();
}
