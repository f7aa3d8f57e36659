#include "app/layer/mail/MailCell.h"

#include "app/i18n/i18n.h"
#include "app/messages_cn/items/ItemsMessages.h"
#include "engine/Clock.h"
#include "engine/Sprite.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Look.h"

namespace {
constexpr float MailTextX = 32;
constexpr float MailTextWidth = MailCell::Room.width - MailTextX - 14;
} // namespace

MailCell::MailCell(std::function<void(int mailId)> onTap) {
    setSize(Room);
    setAnchor(Anchor::Center);
    _button = addChild(
        ButtonFactory::pictureButton("#mail_button2_p.png", [this, onTap = std::move(onTap)] { onTap(_mailId); }),
        Room.center());
    _button->setSwallowTouches(false);
    _button->setEnableScroll(true);
    _button->enableEffect(false);
    _title = addChild(paragraph({}, {20, Colors::White, 0}, {MailTextWidth, 50}),
                      {.at = Vec2{MailTextX, 62}, .anchor = Anchor::Left});
    _date = addChild(label({}, {18, Colors::White, 0}), {.at = Vec2{MailTextX + 5, 24}, .anchor = Anchor::Left});
    _readMark = addChild(Sprite::create(i18n::getSpriteName("#mail_readed1.png")), Vec2{Room.width - 50, 26});
}

void MailCell::UpdateCell(const record::Mail& mail, bool isSelect) {
    _mailId = mail.id;
    _button->setSpriteFrame(isSelect ? "#mail_button2_n.png" : "#mail_button2_p.png");
    _title->setString(i18n::text("【{1}】", {i18n::text(mail.title)}));
    _date->setString(Clock::format("%Y-%m-%d", mail.sendTime / 1000));
    for (const auto& text : {_title, _date}) text->setColor(isSelect ? Palette::Ink : Palette::Cream);
    _readMark->setVisible(mail.readState == 1);
}
