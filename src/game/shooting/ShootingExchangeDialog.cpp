#include "game/shooting/ShootingExchangeDialog.h"

#include "app/events/ShopEvents.h"
#include "app/layer/Toast.h"
#include "app/manager/EventManager.h"
#include "engine/ui/Arrange.h"
#include "engine/ui/EditBox.h"
#include "game/shooting/ShootingShopModule.h"
#include "varogame/BackKey.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Plate.h"

namespace {
constexpr Size EntryBox{330, 47};
constexpr float EntryX = 5;
constexpr Size ContactButton{230, 82};
constexpr float ContactButtonScale = 0.853f;

struct ContactKind {
    const char* field;
    const char* icon;
    const char* name;
};
constexpr ContactKind ContactKinds[] = {{"phone", "#shooting_phone_icon.png", "手机"},
                                        {"qq", "#shooting_qq_icon.png", "QQ"},
                                        {"wechat", "#shooting_wechat_icon.png", "微信"}};

// Eleven digits, of which the first are 13 to 19.
bool isPhoneNumber(std::string_view text) {
    constexpr size_t Length = 11;
    const auto isDigit = [](char letter) { return letter >= '0' && letter <= '9'; };
    return text.size() == Length && std::ranges::all_of(text, isDigit) && text[0] == '1' && text[1] >= '3';
}

std::shared_ptr<Node> scaled(std::shared_ptr<UIButton> button, std::string_view name) {
    button->setScale(ContactButtonScale);
    button->setName(name);
    return button;
}
} // namespace

ShootingExchangeDialog::ShootingExchangeDialog(const Item& item) : SheetDialog("确认兑换"), _item(item) {
    constexpr float FirstRow = 76, RowPitch = 55;
    using namespace ButtonFactory;
    const auto close = [this] { removeFromParent(); };
    AddClose(close);
    onBackKey(*this, close);

    _editPage =
        _AddPage("请填写您的联系方式：", Colors::White,
                 scaled(createNormalYellowLabelButton(ContactButton, "重置", [this] { _OnClickReset(); }), "reset"),
                 scaled(createNormalGreenLabelButton(ContactButton, "提交", [this] { _OnClickSubmit(); }), "submit"));
    _commitPage =
        _AddPage("请再次核对您填写的信息，点击确认后无法更改！", {255, 180, 0},
                 scaled(createNormalYellowLabelButton(ContactButton, "修改", [this] { SetEditMode(); }), "change"),
                 scaled(createNormalGreenLabelButton(ContactButton, "确定", [this] { _OnClickSure(); }), "sure"));
    _commitPage->addChild(plate({660, 3 * RowPitch + 8}, {12, 44, 120}), Vec2{0, FirstRow - RowPitch});
    for (size_t i = 0; i < _contacts.size(); ++i) _AddContact(i, FirstRow - i * RowPitch);
    _phoneError = _editPage->addChild(label("格式错误", {22, {200, 0, 0}, 2, Colors::White}, 160),
                                      {.at = Vec2{EntryX + EntryBox.width / 2 + 10, FirstRow}, .anchor = Anchor::Left});
    _phoneError->setVisible(false);
    panel().addChild(paragraph("提交成功后，客服将会在三个工作日内联系您进行发放，请注意查收，感谢您的参与。",
                               Style::Note, {640, 50}, Align::Center),
                     Vec2{0, -92});
    SetEditMode();
    listen<CLOSE_EXCHANGE>(this, close);
}

std::shared_ptr<Node> ShootingExchangeDialog::_AddPage(const char* heading, Color color, std::shared_ptr<Node> left,
                                                       std::shared_ptr<Node> right) {
    const auto page = panel().addChild(Node::create());
    page->addChild(label(heading, {24, color}, 640), Vec2{0, 130});
    page->addChild(row({std::move(left), std::move(right)}, 60), Vec2{0, -158});
    return page;
}

void ShootingExchangeDialog::_AddContact(size_t index, float y) {
    const auto& [field, icon, name] = ContactKinds[index];
    Contact& contact = _contacts[index];
    contact.box = _editPage->addChild(EditBox::create({.size = EntryBox,
                                                       .background = "#pb_white_rounded.png",
                                                       .fontSize = 30,
                                                       .color = Palette::Ink,
                                                       .placeholder = LocalText("点击输入").resolve()}),
                                      {.at = Vec2{EntryX, y}, .name = field});
    contact.check = _commitPage->addChild(label("", Style::Heading, EntryBox.width),
                                          {.at = Vec2{EntryX - EntryBox.width / 2, y}, .anchor = Anchor::Left});
    panel().addChild(fit(Sprite::create(icon), {42, 42}), Vec2{-300, y});
    panel().addChild(label(name, Style::Body, 100), {.at = Vec2{-270, y}, .anchor = Anchor::Left});
}

void ShootingExchangeDialog::_ShowPage(bool isCommit) {
    _editPage->setVisible(!isCommit);
    _commitPage->setVisible(isCommit);
}

void ShootingExchangeDialog::SetCommitMode() {
    for (Contact& contact : _contacts) contact.check->setMyString(ReadyText(contact.box->text()));
    _ShowPage(true);
}

void ShootingExchangeDialog::_OnClickReset() {
    for (Contact& contact : _contacts) contact.box->setText("");
}

void ShootingExchangeDialog::_OnClickSubmit() {
    for (Contact& contact : _contacts) contact.text = contact.box->text();
    const std::string& phone = _contacts[0].text;
    const bool isWrong = !phone.empty() && !isPhoneNumber(phone);
    _phoneError->setVisible(isWrong);
    if (isWrong) return;
    if (std::ranges::all_of(_contacts, &std::string::empty, &Contact::text)) return Toast::show("至少填写一种联系方式");
    SetCommitMode();
}

void ShootingExchangeDialog::_OnClickSure() {
    _item->BuyVirtual(_contacts[0].text, _contacts[1].text, _contacts[2].text);
}
