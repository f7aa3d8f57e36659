#include "game/ui/barrage/BarrageMenu.h"

#include "app/i18n/i18n.h"
#include "app/layer/Toast.h"
#include "app/manager/NetworkManager.h"
#include "app/messages_cn/barrage/BarrageMessages.h"
#include "engine/Director.h"
#include "engine/text/Utf8.h"
#include "game/ui/main/MainViewModule.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Plate.h"

namespace {

constexpr Size InputSize{454, 65};
constexpr float SwitchSide = 65;
constexpr Vec2 SwitchPlace{271, 4}, SendPlace{390, 4};
constexpr Color BarRim{44, 116, 58};
// The server's texts can't hold characters beyond this one.
constexpr char32_t LastCharacter = 0xFFFF;

std::shared_ptr<UIButton> createBarButton(Size size, const LocalText& text, TapHandler onTap) {
    auto button = UIButton::create(std::move(onTap));
    button->init9SpriteLabel("#barragebtn_bg.png", size, {.text = text, .size = 30, .outline = {BarRim, 3}});
    return button;
}

// Why the text can't be sent; null if it can.
const char* complaintAbout(const std::string& text) {
    const std::u32string characters = Utf8::decode(text);
    if (characters.empty()) return "ContentNoEmpty";
    if (std::ranges::any_of(characters, [](char32_t character) { return character > LastCharacter; }))
        return "SignatureDontUseEmoji";
    return characters.size() > BarrageMenu::LongestText ? "bbTooLongTip" : nullptr;
}

} // namespace

BarrageMenu::BarrageMenu() {
    const auto root = addChild(Node::create(), Vec2{Director::center().x - 115, 56});
    _AddInput(*root);
    _AddSwitch(*root);
    root->addChild(createBarButton({167, SwitchSide}, "send", [this] { _Send(); }), {.at = SendPlace, .name = "send"});
}

void BarrageMenu::_AddInput(Node& root) {
    root.addChild(ButtonFactory::touchButton(InputSize));
    root.addChild(plate(InputSize, Palette::shade(0.6f)));
    _input = root.addChild(EditBox::create({.size = InputSize,
                                            .placeholder = i18n::text("Vomit"),
                                            .placeholderColor = Palette::Silver,
                                            .returnKey = EditBox::ReturnKey::Send,
                                            .onEvent =
                                                [this](EditBox::Event event) {
                                                    if (event == EditBox::Event::Return) _Send();
                                                }}),
                           {.name = "comment"});
}

void BarrageMenu::_AddSwitch(Node& root) {
    BarrageFeed& feed = MainViewModule::get().Barrage();
    const auto turn = [this, &feed](bool isOn) {
        _ShowSwitch(isOn);
        isOn ? feed.On() : feed.Off();
    };
    _on = root.addChild(createBarButton({SwitchSide, SwitchSide}, "on", [=] { turn(false); }),
                        {.at = SwitchPlace, .name = "commentsOn"});
    _off = root.addChild(createBarButton({SwitchSide, SwitchSide}, "off", [=] { turn(true); }),
                         {.at = SwitchPlace, .name = "commentsOff"});
    _off->addChild(Sprite::create("#barragebtn_off.png"), Vec2{SwitchSide / 2, SwitchSide / 2});
    _ShowSwitch(feed.IsOn());
}

void BarrageMenu::_ShowSwitch(bool isOn) {
    _on->setVisible(isOn);
    _off->setVisible(!isOn);
}

void BarrageMenu::setEnabled(bool enabled) {
    _on->setEnabled(enabled);
    _off->setEnabled(enabled);
}

void BarrageMenu::_Send() {
    const std::string text = _input->text();
    if (const char* complaint = complaintAbout(text)) return Toast::show(complaint);
    NetworkManager::sendEachMessage(CG_SEND_BARRAGE{text});
    _input->setText("");
}
