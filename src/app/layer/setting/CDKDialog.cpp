#include "app/layer/setting/CDKDialog.h"

#include "app/messages_cn/items/ItemsMessages.h"
#include "engine/NineSlice.h"
#include "engine/text/Utf8.h"
#include "engine/ui/Arrange.h"
#include "varogame/Look.h"

namespace {
constexpr Size CodeField{345, 66};
constexpr Vec2 CodePlace{0, 28};
constexpr size_t LongestCode = 20;

// Keeps only the beginning of a text that is too long for the field.
std::string shownCode(const std::string& typed) {
    constexpr size_t WidestCode = 21, KeptWidth = 18;
    const auto widthOf = [](const std::string& character) { return character.size() == 1 ? 1 : 2; };
    size_t whole = 0;
    std::string kept;
    for (const std::string& character : Utf8::characters(typed)) {
        if (whole < KeptWidth) kept += character;
        whole += widthOf(character);
    }
    return Utf8::length(typed) >= WidestCode && whole > WidestCode ? kept + "..." : typed;
}

bool isPlain(const std::string& code) {
    return std::ranges::all_of(code, [](unsigned char c) { return c < 0x80 && (std::isprint(c) || std::isspace(c)); });
}
} // namespace

CDKDialog::CDKDialog() {
    InitRoot();
    AddBg("礼包码兑换");
    AddClose();
    const auto tip = AddToRoot(NineSlice::create("#pb_black_rounded.png", {570, 44}), {.at = Vec2{0, 104}});
    tip->setOpacity(120);
    AddToRoot(label("关注 “星火乱斗” 公众号，领取礼包码!", {20, Palette::Gold}, 550), {.at = Vec2{0, 104}});
    AddField();
    AddAgreeButton("领取", [this](Dialog&) { Claim(); });
}

void CDKDialog::AddField() {
    _box = AddToRoot(EditBox::create({.size = CodeField,
                                      .background = "#pb_white_rounded.png",
                                      .fontSize = 30,
                                      .color = Palette::Ink,
                                      .returnKey = EditBox::ReturnKey::Send,
                                      .onEvent = [this](EditBox::Event event) { OnEdit(event); }}),
                     {.at = CodePlace, .name = "code"});
    const TextStyle plain{26, Palette::Ink, 0};
    _hint = AddToRoot(label("请输入礼包码", plain.in(Palette::Slate), CodeField.width - 24), {.at = CodePlace});
    _code = AddToRoot(label({}, plain, CodeField.width - 24), {.at = CodePlace, .name = "shownCode"});
    _errorBar = AddToRoot(NineSlice::create("#pb_black_rounded.png", {470, 34}), {.at = Vec2{0, -34}});
    _error = _errorBar->addChild(label({}, {18, Palette::Coral}, 450), _errorBar->size().center());
    _errorBar->setVisible(false);
}

void CDKDialog::ShowError(const LocalText& text) {
    _error->setStringByKey(text);
    _errorBar->setVisible(true);
}

// Every edit begins with an empty field, and replaces the code as a whole.
void CDKDialog::OnEdit(EditBox::Event event) {
    if (event == EditBox::Event::Began) {
        for (const std::shared_ptr<Node>& node : Nodes{_hint, _code, _errorBar}) node->setVisible(false);
        _box->setText("");
    } else if (event == EditBox::Event::Ended) {
        _code->setMyString(shownCode(_box->text()));
        _code->setVisible(true);
        _hint->setVisible(_box->text().empty());
        _box->setText("");
    }
}

void CDKDialog::Claim() {
    const std::string code = _code->getString();
    if (code.empty() || !isPlain(code)) return ShowError("礼包码不存在");
    if (Utf8::length(code) > LongestCode) return ShowError("超出限制，请重新输入");
    SendCG_CDK_EXCHANGE({.cdKCode = code});
}
