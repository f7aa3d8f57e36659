#include "app/layer/debug/DebugLayer.h"

#include "app/layer/debug/DebugEditBox.h"
#include "app/layer/debug/DebugModule.h"
#include "engine/Director.h"
#include "engine/NineSlice.h"
#include "engine/Pictures.h"
#include "varogame/ButtonFactory.h"

namespace {
constexpr std::string_view Dark = "#pb_black_rounded.png";
constexpr int BackdropOpacity = 204;
constexpr Vec2 Margin{24, 24};
constexpr Size TabSize{120, 60};

// Never stored, because a return to the loading scene creates a new one.
DebugModule& choices() { return DebugModule::getInstance(); }

std::shared_ptr<DebugEditBox> changeRow(const char* title, bool (DebugModule::*isOn)() const,
                                        int (DebugModule::*flip)()) {
    return std::make_shared<DebugEditBox>(
        title, [isOn] { return (choices().*isOn)(); }, [flip] { return (choices().*flip)(); });
}

std::shared_ptr<RadioGroup> languageChoice() {
    const ButtonLabel caption{.size = Style::Body.size};
    return RadioGroup::create({.buttons = DebugModule::getLangageRadiosArray(),
                               .buttonSize = TabSize,
                               .normal = {"", caption},
                               .selected = {std::string(Dark), caption},
                               .selectIndex = choices().getLanguageIndex(),
                               .eventHandler = [](int index) { choices().onChangeLanguage(index); }});
}

std::shared_ptr<Node> deathButton() {
    const auto button = UIButton::create([](UIButton& self) {
        choices().onClickDeath();
        self.getLabel()->setColor(choices().isDeath() ? Palette::Red : Colors::White);
    });
    button->initLabel({.text = "死亡", .size = Style::Body.size});
    button->setButtonSize(80, 60);
    return button;
}
} // namespace

DebugLayer::DebugLayer() : _menu(addChild(Node::create())) {
    Pictures::loadSheet("plist/ui_public");
    _openButton = _AddCornerButton("打开debug", &DebugLayer::Open);
    _sendButton = _AddCornerButton("发送debug消息", &DebugLayer::_Send);
    _Close();
}

std::shared_ptr<UIButton> DebugLayer::_AddCornerButton(const char* text, void (DebugLayer::*onTap)()) {
    const auto button = UIButton::create([this, onTap] { (this->*onTap)(); });
    button->initLabel({.text = text, .size = 32});
    return addChild(button, pinTo(Director::safeArea(), Anchor::BottomRight, Margin));
}

void DebugLayer::Open() {
    const Size screen = Director::size();
    _menu->addChild(NineSlice::create(Dark, screen * 1.1f), screen.center())->setOpacity(BackdropOpacity);
    _menu->addChild(ButtonFactory::touchFullScreenButton([this] { _Close(); }), screen.center());

    _exp = changeRow("增加经验: ", &DebugModule::isAddExp, &DebugModule::onClickAddExp);
    _gold = changeRow("增加金币: ", &DebugModule::isAddGold, &DebugModule::onClickAddGold);
    _score = changeRow("增加积分: ", &DebugModule::isAddScore, &DebugModule::onClickAddScore);
    _menu->addChild(column({languageChoice(), deathButton(), _exp, _gold, _score}, 12, Align::Right),
                    pinTo(Director::safeArea(), Anchor::TopRight, Margin));
    _openButton->setVisible(false);
    _sendButton->setVisible(true);
}

void DebugLayer::_Close() {
    _menu->removeAllChildren();
    _openButton->setVisible(true);
    _sendButton->setVisible(false);
    choices().reset();
}

void DebugLayer::_Send() {
    constexpr int NoChange = -1;
    DebugModule& module = choices();
    if (module.isAddExp()) module.setAddExp(_exp->getNumber().value_or(NoChange));
    if (module.isAddGold()) module.setAddGold(_gold->getNumber().value_or(NoChange));
    if (module.isAddScore()) module.setAddScore(_score->getNumber().value_or(NoChange));
    module.sendDebugMsg();
    _Close();
}
