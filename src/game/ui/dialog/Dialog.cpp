#include "game/ui/dialog/Dialog.h"

#include "app/utility/ClassName.h"
#include "engine/Actions.h"
#include "engine/ColorRect.h"
#include "engine/Director.h"
#include "engine/NineSlice.h"
#include "game/ui/Popup.h"
#include "varogame/BackKey.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Plate.h"

namespace {
constexpr Size MenuButtonSize{266, 86};
constexpr float MenuButtonX = 157;
constexpr Rect TitleBarCentre{69, 33, 28, 13};
constexpr Color FieldColor{150, 124, 97};
constexpr Color FieldRim{112, 90, 70};
constexpr TextStyle TitleStyle{30, Colors::White, 2, {107, 2, 0}};
} // namespace

std::shared_ptr<Dialog> Dialog::Create(const LocalText& title, const LocalText& text) {
    auto dialog = std::make_shared<Dialog>();
    dialog->InitText(title, text);
    return dialog;
}

std::string Dialog::Name() const { return name().empty() ? className(typeid(*this)) : name(); }

void Dialog::InitText(const LocalText& title, const LocalText& text) {
    InitRoot();
    AddBg(title);
    AddText(text);
}

void Dialog::InitRoot(bool isBlack) {
    _bgSize = DefaultSize;
    _mask = addChild(ButtonFactory::touchFullScreenButton([this] { _OnClickSpace(); }));
    if (isBlack) _black = addChild(ColorRect::create(Palette::shade()), {.anchor = Anchor::Center});
    _root = addChild(Node::create());
    _topMask = addChild(ButtonFactory::touchFullScreenButton(), 1);
    setPosition(Director::center());
    onBackKey(*this, [this] { _OnBackKey(); });
}

void Dialog::_OnBackKey() {
    if (_backButton) return _OnClickBack();
    if (_isClose) return OnClose();
    if (_topMask) return; // still opening: the player can't have read the text
    _agreeButton ? _OnClickAgree() : _OnClickSpace();
}

void Dialog::SetBgOpacity(float fraction) {
    if (_black) _black->setOpacity(static_cast<int>(std::lround(255 * fraction)));
}

void Dialog::_AddBoard(Size size) {
    _bgSize = size;
    _root->addChild(NineSlice::create("#dialog_bg1.png", size))->setRotation(-2);
    _root->addChild(NineSlice::create("#dialog_bg2.png", size));
}

void Dialog::_AddPanel(Size size) {
    _AddBoard(size);
    const auto [w, h] = size;
    _titlePlace = {0, h / 2 - 44};
    _bg3 = AddToRoot(NineSlice::create("#dialog_bg3.png", {w - 66, h - 143}), {.at = Vec2{0, -20}, .name = "bg3"});
    _bg4 = AddToRoot(plate({w - 84, h - 163}, FieldColor), {.at = Vec2{0, -20}, .name = "bg4"});
}

void Dialog::AddBg(const LocalText& title, Size size) {
    _AddPanel(size);
    const auto [w, h] = size;
    _root->addChild(NineSlice::create("#dialog_title_bg1.png", {w + 114, 99}, TitleBarCentre), Vec2{0, h / 2 - 62});
    _root->addChild(NineSlice::create("#dialog_title_bg2.png", {w - 48, 43}, {70, 19, 10, 10}), Vec2{0, h / 2 - 42});
    _AddTitle(title, TitleStyle);
}

void Dialog::AddCompactBg(const LocalText& title, Size size) {
    _AddBoard(size);
    const auto [w, h] = size;
    const Vec2 field{0, -13};
    _root->addChild(plate({w - 66, h - 154}, FieldRim), field);
    _root->addChild(plate({w - 84, h - 174}, FieldColor), field);
    _root->addChild(NineSlice::create("#dialog_title_bg1.png", {w + 114, 99}, TitleBarCentre), Vec2{0, h / 2 - 48});
    _titlePlace = {0, h / 2 - 36};
    _AddTitle(title, Style::Heading);
}

void Dialog::_AddTitle(const LocalText& title, const TextStyle& style) {
    if (!title.empty()) AddToRoot(label(title, style, _bgSize.width - 140), {.at = _titlePlace, .name = "title"});
}

void Dialog::AddTitlePicture(std::string_view picture) {
    AddToRoot(Sprite::create(picture), {.at = _titlePlace, .name = "title"});
}

void Dialog::AddText(const LocalText& text) {
    if (text.empty()) return;
    constexpr Size Box{470, 100};
    constexpr Size RoomyBox{570, 200}; // all that is free between the title and the buttons
    _label =
        AddToRoot(UILanguageLabel::create(
                      {.text = text, .size = 30, .align = Align::Center, .valign = VAlign::Center, .dimensions = Box}),
                  {.at = Vec2{0, 11}});
    if (_label->shownFontSize() < _label->fontSize()) _label->setDimensions(RoomyBox);
}

void Dialog::AddClose(std::string_view spriteName, Callback closeCallFunc) {
    _isClose = true;
    _closeCallFunc = std::move(closeCallFunc);
    AddToRoot(ButtonFactory::pictureButton(spriteName.empty() ? "#pb_close.png" : spriteName, [this] { OnClose(); }),
              {.at = Vec2{_bgSize.width / 2 - 23, _bgSize.height / 2 - 44}, .name = "close"});
}

void Dialog::AddAgreeButton(const LocalText& name, Callback callFunc) {
    AddCustomAgreeButton(
        ButtonFactory::createNormalYellowLabelButton(MenuButtonSize, name.empty() ? LocalText("确认") : name),
        std::move(callFunc));
}

void Dialog::AddCustomAgreeButton(std::shared_ptr<UIButton> button, Callback callFunc) {
    _agreeButton = std::move(button);
    _agreeCallFunc = std::move(callFunc);
    _agreeButton->registerControlEventHandler([this] { _OnClickAgree(); });
    _PlaceButton(_agreeButton, "agree");
}

void Dialog::AddBackButton(const LocalText& name, Callback callFunc) {
    AddCustomBackButton(
        ButtonFactory::createNormalBlueLabelButton(MenuButtonSize, name.empty() ? LocalText("cancel") : name),
        std::move(callFunc));
}

void Dialog::AddCustomBackButton(std::shared_ptr<UIButton> button, Callback callFunc) {
    _backButton = std::move(button);
    _backCallFunc = std::move(callFunc);
    _backButton->registerControlEventHandler([this] { _OnClickBack(); });
    _PlaceButton(_backButton, "back");
}

void Dialog::_PlaceButton(const std::shared_ptr<UIButton>& button, std::string_view name) {
    AddToRoot(button, {.at = Vec2{0, -_bgSize.height / 2 + 104}, .name = name});
    _LayoutMenu();
}

void Dialog::_LayoutMenu() {
    if (!_agreeButton || !_backButton) return;
    _backButton->setX(-MenuButtonX);
    _agreeButton->setX(MenuButtonX);
}

void Dialog::PopUp() {
    using namespace Actions;
    _closed = false;
    _root->setScale(0.3f);
    _root->runAction(
        sequence({scaleTo(0.2f, 1.1f), scaleTo(0.1f, 0.95f), scaleTo(0.1f, 1), call([this] { _OnShowEnd(); })}));
}

void Dialog::_OnShowEnd() {
    if (_topMask) std::exchange(_topMask, nullptr)->removeFromParent();
}

void Dialog::OnClose() {
    if (std::exchange(_closed, true)) return;
    const auto self = shared_from_this();
    if (_closeCallFunc) Callback{_closeCallFunc}(*this);
    Popup::Pop(this);
    removeFromParent();
}

void Dialog::_OnClickAgree() { _CallOrClose(_agreeCallFunc); }

void Dialog::_OnClickBack() { _CallOrClose(_backCallFunc); }

void Dialog::_CallOrClose(Callback callback) {
    if (callback) {
        callback(*this);
    } else {
        OnClose();
    }
}

void Dialog::_OnClickSpace() {
    if (const auto handler = _clickSpaceHandler) handler();
}
