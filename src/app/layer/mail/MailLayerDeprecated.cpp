#include "app/layer/mail/MailLayerDeprecated.h"

#include "app/events/LobbyEvents.h"
#include "app/events/SocialEvents.h"
#include "app/i18n/i18n.h"
#include "app/messages_cn/items/ItemsMessages.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "app/ui/GeneralButton.h"
#include "app/utility/AskServer.h"
#include "app/utility/UserInfo.h"
#include "engine/Clock.h"
#include "engine/Director.h"
#include "engine/Log.h"
#include "engine/NineSlice.h"
#include "engine/ui/ListView.h"
#include "game/Enums.h"
#include "game/ui/ItemTile.h"
#include "game/ui/PageFrame.h"
#include "game/ui/main/ViewManager.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Plate.h"
#include "varogame/RichLabel.h"

namespace classic {
namespace {

constexpr Size BoardSize{1000, 560};
constexpr Size MailList{300, 522}, MailRow{293, 97}, MailPage{670, 530};
constexpr float MailGap = 5;
constexpr Size MailWords{600, 278};
constexpr float WordsWidth = 580;
constexpr Size PrizeSquare{80, 80};
constexpr float PrizeHeight = 100, PrizeGap = 24, ClaimHeight = 50;

constexpr Color RowColor{176, 212, 245}, ChosenRow{52, 82, 128}, PageColor{208, 225, 243}, WordsColor{27, 72, 94};
constexpr Color SquareColor{110, 135, 165};

// The places of the gifts on the page, by their number.
const std::vector<float> PrizePlaces[] = {
    {}, {335}, {235, 435}, {235, 335, 435}, {160, 280, 390, 510}, {135, 235, 335, 435, 535}};

struct Prize {
    std::shared_ptr<Sprite> icon;
    std::string count;
};

Prize prizeOf(const record::MailItem& item) {
    switch (item.itemType) {
        case ItemType::SKIN:
            return {itemLook(ItemType::SKIN, item.id).icon, i18n::text("role")};
        case ItemType::SKIN_PIECE:
            return {itemLook(ItemType::SKIN, item.id).icon,
                    fmt::format("{} {}", item.count, i18n::text("skins_piece"))};
        case ItemType::WEAPON_TRIAL:
            return {Sprite::create(fmt::format("#prop_icon_{}.png", item.id)), ""};
        case ItemType::SKYDIVING:
            return {itemLook(ItemType::SKYDIVING, item.id).icon, ""};
        default:
            if (const auto icon = itemLook(item.itemType, item.id).icon) return {icon, std::to_string(item.count)};
            logInfo("[MailLayer] itemType: {}, id: {}", item.itemType, item.id);
            return {};
    }
}

} // namespace

MailLayer::MailLayer() {
    const auto frame = addChild(PageFrame::create("mail", &G_ViewManager::Pop));
    frame->setBackdrop("bg_layer.png");
    const Rect body = PageFrame::body();
    _board = fit(Node::create(BoardSize), body.grown(-12).size());
    _board->setScale(std::min(1.f, _board->scale()));
    addChild(_board, {.at = body.center(), .anchor = Anchor::Center});
    _board->addChild(plate({MailList.width + 14, MailPage.height}, PageColor), pinTo(*_board, Anchor::Left));
}

void MailLayer::Show() {
    StackView::Show();
    EventManager::dispatchEvent(TOPBAR_SHOW_LAYOUT{.LayoutType = 1});
    if (listView) listView->jumpToTop();
    const std::vector<record::Mail>& mails = UserInfo::getMailList();
    choose(mails.empty() ? 0 : mails.front().id);
}

void MailLayer::onEnterTransitionFinish() {
    StackView::onEnterTransitionFinish();
    pushEventListener<CHANGE_MAIL_STATE>(this, &MailLayer::initMailList);
    pushEventListener<UPDATA_MAIL_LIST>(this, &MailLayer::initMailList);
}

void MailLayer::initMailList() {
    const float distance = listView ? listView->distance() : 0;
    for (const auto& old : {std::exchange(_emptyTip, nullptr), std::exchange(rightbg, nullptr),
                            std::static_pointer_cast<Node>(std::exchange(listView, nullptr))}) {
        if (old) old->removeFromParent();
    }
    const std::vector<record::Mail>& mails = UserInfo::getMailList();
    if (mails.empty()) {
        const auto tip = label("no_mail_tip", {26, Colors::Black, 0}, 300);
        _emptyTip = _board->addChild(plate({tip->width() + 50, 70}, PageColor), _board->toLocal(Director::center()));
        _emptyTip->addChild(tip, pinTo(*_emptyTip, Anchor::Center));
        return;
    }
    // A new mail comes first, so the chosen one may have moved.
    auto chosen = std::ranges::find(mails, _chosenId, &record::Mail::id);
    if (chosen == mails.end()) chosen = mails.begin();
    _chosenId = chosen->id;
    listView = _board->addChild(ListView::create(MailList, MailGap), pinTo(*_board, Anchor::Left, {7, 0}));
    for (const record::Mail& mail : mails) listView->pushItem(createRow(mail));
    listView->scrollTo(distance);
    initMailTextByData(*chosen);
}

std::shared_ptr<Node> MailLayer::createRow(const record::Mail& mail) {
    const bool isChosen = mail.id == _chosenId, isRead = mail.readState == 1;
    const TextStyle style{22, isChosen ? Colors::White : Colors::Black, 0};
    const auto row = plate(MailRow, isChosen ? ChosenRow : RowColor);
    const auto title = paragraph(ReadyText("[" + i18n::text(mail.title) + "]"), style, {MailRow.width - 30, 50});
    const auto date = label(ReadyText(Clock::format("%Y-%m-%d", mail.sendTime / 1000)), style);
    const auto state = label(isRead ? "read" : "unread", style, 50);
    row->addChild(title, pinTo(*row, Anchor::TopLeft, {15, 10}));
    row->addChild(date, pinTo(*row, Anchor::BottomLeft, {15, 8}));
    row->addChild(state, pinTo(*row, Anchor::BottomRight, {15, 8}));
    if (isRead) {
        for (const auto& text : {title, date, state}) text->setOpacity(100);
    }
    row->addChild(ButtonFactory::faceButton(Node::create(MailRow), [this, id = mail.id] { choose(id); }),
                  row->size().center());
    return row;
}

// Only this function tells the server. The answer calls `initMailList` again, which must not ask once more.
void MailLayer::choose(int mailId) {
    _chosenId = mailId;
    initMailList();
    if (!UserInfo::getMailList().empty()) SendCG_READ_MAIL({.mailId = _chosenId});
}

void MailLayer::initMailTextByData(const record::Mail& mail) {
    rightbg = _board->addChild(plate(MailPage, PageColor), pinTo(*_board, Anchor::Right));
    addText(mail);
    if (mail.items.empty()) return;
    addGifts(mail);
    addClaimButton(mail);
}

void MailLayer::addText(const record::Mail& mail) {
    const auto strip = NineSlice::create("#pb_top_white_rounded.png", {MailPage.width, 60});
    strip->setColor(ChosenRow);
    rightbg->addChild(strip, pinTo(*rightbg, Anchor::Top));
    strip->addChild(label(LocalText(std::string_view(mail.title)), {30, Colors::White, 0}, MailPage.width - 40),
                    pinTo(*strip, Anchor::Center));
    const auto words = RichLabel::create(
        {.text = i18n::text(mail.content), .fontSize = 24, .fontColor = WordsColor, .maxWidth = WordsWidth});
    const auto window = ScrollView::create(MailWords);
    rightbg->addChild(window, pinTo(*rightbg, Anchor::Top, {0, 70}));
    window->setContent(words, 20);
}

void MailLayer::addGifts(const record::Mail& mail) {
    Nodes prizes;
    for (const record::MailItem& item : mail.items) prizes.push_back(getPrizebyData(item));
    const float middle = PrizeHeight + PrizeSquare.height / 2;
    if (prizes.size() < std::size(PrizePlaces)) {
        for (size_t i = 0; i < prizes.size(); ++i)
            rightbg->addChild(prizes[i], Vec2{PrizePlaces[prizes.size()][i], middle});
        return;
    }
    // More gifts than have fixed places can be scrolled.
    const auto shelf = ScrollView::create({WordsWidth, PrizeSquare.height + 20}, Direction::Horizontal);
    rightbg->addChild(shelf, {.at = Vec2{MailPage.width / 2, middle}, .anchor = Anchor::Center});
    shelf->setContent(row(prizes, PrizeGap), PrizeGap / 2);
}

std::shared_ptr<Node> MailLayer::getPrizebyData(const record::MailItem& item) {
    const auto square = plate(PrizeSquare, SquareColor);
    const auto [icon, count] = prizeOf(item);
    if (icon) square->addChild(fit(icon, {64, 64}), square->size().center());
    square->addChild(label(ReadyText(count), {20, Colors::White, 2, Colors::Black}, 96),
                     Vec2{PrizeSquare.width / 2, 2});
    if (item.itemType == ItemType::WEAPON_TRIAL) {
        square->addChild(label("trial", {18, Colors::White, 2, Colors::Black}, 60), Vec2{PrizeSquare.width / 2, 22})
            ->setSkewX(4);
    }
    return square;
}

void MailLayer::addClaimButton(const record::Mail& mail) {
    const bool canClaim = mail.readState == 0;
    const auto claim = [mailId = mail.id] {
        askServer<GC_GET_REWARD>(CG_RECEIVE_MAIL_ITEM{mailId}, [] {}); // the lobby shows the items
    };
    const auto button = getGeneralButton({.text = canClaim ? "fast_get" : "Received",
                                          .buttonSize = {240, 70},
                                          .index = canClaim ? ButtonColour::Blue : ButtonColour::Grey,
                                          .btnType = BUTTON_TYPE::CONTROL_BUTTON,
                                          .size = 26,
                                          .outlineSize = 2,
                                          .clickSelector = claim});
    button->setEnabled(canClaim);
    rightbg->addChild(button, {.at = Vec2{MailPage.width / 2, ClaimHeight}, .name = "claim"});
}

} // namespace classic
