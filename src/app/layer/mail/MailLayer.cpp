#include "app/layer/mail/MailLayer.h"

#include "app/events/SocialEvents.h"
#include "app/layer/Toast.h"
#include "app/layer/mail/MailCell.h"
#include "app/layer/mail/MailText.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "app/sdk/EventDataStatistics.h"
#include "app/utility/AskServer.h"
#include "app/utility/UserInfo.h"
#include "engine/Director.h"
#include "engine/Find.h"
#include "engine/NineSlice.h"
#include "engine/ui/Arrange.h"
#include "game/Enums.h"
#include "game/ui/Popup.h"
#include "game/ui/dialog/Dialog.h"
#include "game/ui/equipment/data/EquipModule.h"
#include "game/ui/main/ViewManager.h"
#include "varogame/BackKey.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Globe.h"
#include "varogame/Plate.h"

namespace {
// Relative to the middle of the board.
constexpr Size MailBoard{1090, 650};
constexpr Rect ListField{-517, -212, 296, 432};
constexpr Rect TextField{-205, -290, MailText::Room.width, 510};
constexpr Rect WholeField{-517, -290, 1024, 510};
constexpr Vec2 DeletePlace{ListField.center().x, -252};
constexpr Color MailFieldColor{112, 90, 70};

const record::Mail* findMail(int id) {
    const auto& mails = UserInfo::getMailList();
    return findIn(mails, id, &record::Mail::id);
}

void setReadState(int id, int readState) {
    std::vector<record::Mail> mails = UserInfo::getMailList();
    for (record::Mail& mail : mails) {
        if (mail.id == id) mail.readState = readState;
    }
    UserInfo::setMailList(std::move(mails), true);
}

std::shared_ptr<Node> createField(const Rect& area) {
    const auto field = plate(area.size(), MailFieldColor);
    field->setPosition(area.center());
    return field;
}

// An envelope in the middle of a field, with a text or without.
std::shared_ptr<Node> createNotice(const Rect& area, const LocalText& text) {
    const auto field = createField(area);
    const auto icon = fit(Sprite::create("#main_btn_mail.png"), {120, 120});
    icon->setOpacity(150);
    field->addChild(column({icon, text.empty() ? nullptr : label(text, Style::Heading, 600)}, 16),
                    pinTo(*field, Anchor::Center));
    return field;
}
} // namespace

MailLayer::MailLayer() {
    setVisible(false);
    keep(G_ViewManager::HoldController());
    addChild(ButtonFactory::shade(), Director::center());
    AddBoard();
    onBackKey(*this, [this] { _OnClickClose(); });
    EventDataStatistics::event("clickMail");
}

void MailLayer::AddBoard() {
    const Rect area = Director::safeArea();
    const float scale = std::min({1.f, area.width / (MailBoard.width + 20), area.height / (MailBoard.height + 40)});
    _content = addChild(Node::create(), {.at = area.center(), .scale = scale});
    _content->addChild(NineSlice::create("#dialog_bg1.png", MailBoard))->setRotation(-1);
    _content->addChild(NineSlice::create("#dialog_bg2.png", MailBoard));
    const float top = MailBoard.height / 2;
    _content->addChild(NineSlice::create("#dialog_title_bg1.png", {470, 99}, {69, 33, 28, 13}), Vec2{0, top - 42});
    _content->addChild(row({fit(Sprite::create("#main_btn_mail.png"), {44, 44}), label("mail", Style::Heading)}, 10),
                       {.at = Vec2{0, top - 30}, .anchor = Anchor::Center});
    _content->addChild(ButtonFactory::pictureButton("#pb_close.png", [this] { _OnClickClose(); }),
                       {.at = Vec2{MailBoard.width / 2 - 30, top - 34}, .name = "close"});
}

void MailLayer::show() {
    initMailList();
    setVisible(true);
}

void MailLayer::initMailList() {
    _emptyPanel = _content->addChild(createNotice(WholeField, "mailEmpty"));
    _leftSide = _content->addChild(Node::create());
    AddLeftSide();
    _text = _content->addChild(std::make_shared<MailText>([this] { _OnClickGet(); }),
                               {.at = Vec2{TextField.x, TextField.y}, .name = "mailText"});
    updateView();
}

void MailLayer::AddLeftSide() {
    _leftSide->addChild(createField(ListField));
    _leftSide->addChild(createField(TextField));
    _placeholder = _leftSide->addChild(createNotice(TextField, {}));
    _table = BindTableView<record::Mail, MailCell>::create(
        {.viewSize = {ListField.width, ListField.height - 16}, .cellSize = MailCell::Room, .space = 10});
    _leftSide->addChild(_table, Vec2{ListField.x, ListField.y + 8});
    Sort();
    _table->init(
        _mailArray, [this] { return std::make_shared<MailCell>([this](int mailId) { _OnClickRead(mailId); }); },
        [this](MailCell& cell, const record::Mail& mail, CellPlace) { cell.UpdateCell(mail, mail.id == _selectID); });
    _leftSide->addChild(ButtonFactory::createNormalBlueLabelButton(
                            {MailCell::Room.width, 70}, "DeleteReadMails", [this] { _OnClickDelete(); }, 26),
                        {.at = DeletePlace, .name = "delete"});
}

void MailLayer::onEnterTransitionFinish() {
    BaseLayer::onEnterTransitionFinish();
    pushEventListener<UPDATA_MAIL_LIST>(this, &MailLayer::_RefreshMailList);
    pushEventListener<CHANGE_MAIL_STATE>(this, &MailLayer::_RefreshUpdateMailCellState);
    pushEventListener<GC_REMOVE_MAIL_READ>(this, &MailLayer::_RefreshDeleteMailRead);
}

void MailLayer::Sort() {
    constexpr int64_t StateWeight = 100000;
    _mailArray = BindArray(UserInfo::getMailList());
    _mailArray.sort([](const record::Mail& a, const record::Mail& b) {
        const auto key = [](const record::Mail& mail) { return (3 - mail.readState) * StateWeight + mail.id; };
        return key(a) > key(b);
    });
    _table->setDataSource(_mailArray);
}

void MailLayer::updateView() {
    const bool isEmpty = UserInfo::getMailList().empty();
    _emptyPanel->setVisible(isEmpty);
    _leftSide->setVisible(!isEmpty);
}

// --- The player's choices.

void MailLayer::_OnClickRead(int mailId) {
    if (!findMail(mailId)) return;
    SendCG_READ_MAIL({.mailId = mailId});
    _Select(mailId);
}

void MailLayer::_Select(int mailId) {
    _selectID = mailId;
    _text->initMailTextByData(*findMail(mailId));
    _placeholder->setVisible(false);
    _ShowStates();
}

// The rows keep their order, or the mail that has just been read would leave from under the finger.
void MailLayer::_ShowStates() {
    for (int place = 1; place <= _mailArray.length(); ++place) {
        record::Mail& shown = _mailArray.at(place);
        if (const record::Mail* mail = findMail(shown.id)) shown = *mail;
    }
    _table->reloadData();
}

void MailLayer::_Unselect() {
    _selectID.reset();
    _text->removeAllChildren();
    _placeholder->setVisible(true);
}

void MailLayer::_OnClickGet() {
    const record::Mail* mail = _selectID ? findMail(*_selectID) : nullptr;
    if (!mail || mail->readState != 0) return;
    const auto pieces = std::ranges::count(mail->items, ItemType::EQUIP, &record::MailItem::itemType);
    const auto* equipment = Globe::get<EquipModule>();
    if (pieces > 0 && equipment && equipment->FreeCount() < pieces) return Toast::show("您的背包已满");
    const int mailId = mail->id;
    // The main view shows the items of a claim.
    const auto onReply = [mailId](const GC_GET_REWARD& reply) {
        if (reply.boxType != 0 || reply.success != 0) return;
        setReadState(mailId, 0);
        EventManager::dispatchEvent(UPDATA_MAIL_LIST{});
    };
    if (!askServer<GC_GET_REWARD>(CG_RECEIVE_MAIL_ITEM{mailId}, onReply)) return;
    setReadState(mailId, 1);
    EventManager::dispatchEvent(NO_READ_MAIL{});
}

void MailLayer::_OnClickDelete() {
    if (!UserInfo::ckeckHaveReadedMail()) return Toast::show("isEmptyMail");
    const auto question = Dialog::Create("Tips", "AreYouSureTips1");
    question->AddAgreeButton("Confirm", [](Dialog& dialog) {
        dialog.OnClose();
        askServer<GC_REMOVE_MAIL_READ>(CG_REMOVE_MAIL_READ{}, [] {}); // `_RefreshDeleteMailRead` handles the reply
    });
    question->AddClose();
    Popup::Enqueue(question);
}

void MailLayer::_OnClickClose() { removeFromParent(); }

// --- The server's news.

void MailLayer::_RefreshMailList() {
    if (!_table) return;
    if (_selectID && !findMail(*_selectID)) _Unselect();
    Sort();
    if (_selectID) _OnClickRead(*_selectID);
    updateView();
}

void MailLayer::_RefreshDeleteMailRead(const GC_REMOVE_MAIL_READ& reply) {
    if (!_table) return;
    std::vector<record::Mail> mails = UserInfo::getMailList();
    std::erase_if(mails, [&](const record::Mail& mail) { return std::ranges::count(reply.mailId, mail.id) > 0; });
    UserInfo::setMailList(std::move(mails), true);
    if (_selectID && !findMail(*_selectID)) _Unselect();
    Sort();
    updateView();
}

// Doesn't read the mail again, because the server would answer with a new state, and so on without end. The player may
// have gone on to another mail meanwhile.
void MailLayer::_RefreshUpdateMailCellState(const CHANGE_MAIL_STATE& change) {
    const int mailId = static_cast<int>(change.mailId);
    if (!_table || !findMail(mailId)) return;
    _selectID.value_or(mailId) == mailId ? _Select(mailId) : _ShowStates();
}
