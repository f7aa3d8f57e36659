#include "app/layer/mail/MailText.h"

#include <fmt/format.h>

#include "app/i18n/i18n.h"
#include "app/messages_cn/items/ItemsMessages.h"
#include "engine/NineSlice.h"
#include "engine/ui/ScrollView.h"
#include "game/Enums.h"
#include "game/ui/ItemTile.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Look.h"

namespace {
constexpr Size TextBox{680, 260};
constexpr float TextWidth = 650;
constexpr Size GiftRow{644, 84};
constexpr float GiftSide = 84, GiftGap = 15;
constexpr float GiftIconSide = 58;
constexpr float MiddleX = MailText::Room.width / 2;
constexpr float TitleY = 474, TextBottom = 184, LineY = 176, GiftsBottom = 84, GetY = 42;
} // namespace

MailText::MailText(std::function<void()> onGet) : _onGet(std::move(onGet)) { setSize(Room); }

void MailText::initMailTextByData(const record::Mail& mail) {
    const float read = std::exchange(_mailId, mail.id) == mail.id && _window ? _window->distance() : 0;
    removeAllChildren();
    addChild(NineSlice::create("#dialog_title_bg2.png", {TextBox.width, 46}, {70, 19, 10, 10}), Vec2{MiddleX, TitleY});
    addChild(label({"【{1}】", {i18n::text(mail.title)}}, {26}, TextWidth),
             {.at = Vec2{MiddleX, TitleY}, .name = "mailTitle"});
    _window = addChild(ScrollView::create(TextBox),
                       {.at = Vec2{MiddleX - TextBox.width / 2, TextBottom}, .name = "mailWords"});
    const auto words = paragraph(LocalText(std::string_view(mail.content)), {22, Colors::White, 0}, {TextWidth, 0});
    const auto page = Node::create(); // keeps its width even if the text is short
    page->setSize({TextWidth, words->height()});
    page->addChild(words, {.anchor = Anchor::BottomLeft});
    _window->setContent(page, 6);
    _window->scrollTo(read);
    if (!mail.items.empty()) AddGifts(mail);
}

void MailText::AddGifts(const record::Mail& mail) {
    addChild(NineSlice::create("#mail_line.png", {TextBox.width, 4}), Vec2{MiddleX, LineY});
    Nodes cells;
    for (const record::MailItem& item : mail.items) cells.push_back(RewardItem(item));
    const auto gifts =
        addChild(ScrollView::create(GiftRow, Direction::Horizontal), Vec2{MiddleX - GiftRow.width / 2, GiftsBottom});
    gifts->setContent(row(cells, GiftGap));
    if (mail.readState == 0)
        addChild(ButtonFactory::createNormalYellowLabelButton({220, 70}, "Get", _onGet),
                 {.at = Vec2{MiddleX, GetY}, .name = "get"});
    else
        addChild(Sprite::create(i18n::getSpriteName("#mail_readed2.png")),
                 {.at = Vec2{MiddleX, GetY}, .name = "claimed"});
}

std::shared_ptr<Sprite> MailText::RewardItem(const record::MailItem& item) {
    const auto cell = Sprite::create();
    SetRewardItemData(*cell, item);
    return cell;
}

// An item that the client doesn't know is shown as a parcel.
void MailText::SetRewardItemData(Sprite& cell, const record::MailItem& item) {
    const ItemLook look = itemLook(item.itemType, item.id);
    const bool isEquip = item.itemType == ItemType::EQUIP;
    cell.setPicture(isEquip ? fmt::format("#mail_equip_q{}.png", look.quality) : "#skin_chip_bg.png");
    const auto icon = look.icon ? look.icon : Sprite::create("#main_setting_cdkicon1.png");
    cell.addChild(fit(icon, {GiftIconSide, GiftIconSide}), Vec2{GiftSide / 2, GiftSide / 2 + 2});
    cell.addChild(label(ReadyText(fmt::format("x{}", item.count)), {20}, GiftSide - 5),
                  {.at = Vec2{GiftSide - 4, 3}, .anchor = Anchor::BottomRight});
}
