#include "app/layer/profile/ProfileInfoPage.h"

#include "app/dialog/NameDialog.h"
#include "app/dialog/SignatureDialog.h"
#include "app/events/PlayerEvents.h"
#include "app/layer/Toast.h"
#include "app/layer/friends/data/FriendsCellData.h"
#include "app/layer/honor/HonorRankMedal.h"
#include "app/layer/profile/OwnedBoard.h"
#include "app/layer/profile/ProfileFormats.h"
#include "app/manager/DialogManager.h"
#include "app/manager/NetworkManager.h"
#include "app/messages_cn/friends/FriendsMessages.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "app/sdk/EventDataStatistics.h"
#include "app/utility/AskServer.h"
#include "app/utility/UserInfo.h"
#include "engine/NineSlice.h"
#include "game/ui/ViewRoute.h"
#include "game/ui/main/ViewManager.h"
#include "game/ui/photo/PhotoCache.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Look.h"
#include "varogame/UIBMLabel.h"

namespace {
constexpr Size CupsBlock{300, ProfilePageHeight};
constexpr Size PersonBlock{OwnedBoard::BoardSize.width, 194};
constexpr float RightColumn = CupsBlock.width + 12;
constexpr float BlockGap = 10;
constexpr Size SignatureRoom{534, 60};
constexpr Color GoldNumber = Color::hex(0xf6cc54);
constexpr int Male = 1, Female = 2;

std::shared_ptr<Node> createBlock(Size size) {
    const auto block = Node::create(size);
    block->addChild(NineSlice::create("#profile_board.png", size), size.center());
    return block;
}

template <class Owned>
std::vector<OwnedItem> ownedOf(const std::vector<Owned>& all, int Owned::*id) {
    std::vector<OwnedItem> items;
    for (const Owned& each : all) {
        if (each.isOwn) items.push_back({each.*id, each.level});
    }
    return items;
}
} // namespace

ProfileInfoPage::ProfileInfoPage(record::UserInfo user) : _user(std::move(user)) {
    setSize({ProfilePageWidth, ProfilePageHeight});
    addCupNode();
    addBoards();
    addPerson();
    listen<CHANGE_NAME>(this, [this] {
        if (_user.identity == Own) _name->setMyString(UserInfo::getUserName());
    });
    listen<CHANGE_SIGNATURE_SUCCESS>(this, [this](const CHANGE_SIGNATURE_SUCCESS& event) {
        if (_user.identity == Own) showSignature(event.signature);
    });
}

void ProfileInfoPage::addCupNode() {
    const auto block = addChild(createBlock(CupsBlock), Vec2{});
    const Vec2 middle{CupsBlock.width / 2, 0.58f * CupsBlock.height};
    if (const auto medal = HonorRankMedal::CreateByCups(_user.cups)) {
        medal->setScale(1.6f);
        block->addChild(medal, middle);
    }
    const auto trophy = fit(Sprite::create("#main_honor_trophy.png"), {54, 54});
    trophy->setRotation(-12);
    const auto cups = UIBMLabel::Create({.text = _user.cups, .font = NumberFont, .color = GoldNumber});
    scaleToFit(*cups, {180, 42});
    block->addChild(row({trophy, cups}, 8), {.at = Vec2{middle.x, 120}, .anchor = Anchor::Center});
}

void ProfileInfoPage::addBoards() {
    const float pitch = OwnedBoard::BoardSize.height + BlockGap;
    addChild(std::make_shared<OwnGunsTableViewBoard>(ownedOf(_user.ownedWeapons, &record::UserOwnWeapon::weaponId)),
             Vec2{RightColumn, pitch});
    addChild(std::make_shared<OwnSkinsTableViewBoard>(ownedOf(_user.ownedHeros, &record::UserOwnHero::heroId)),
             Vec2{RightColumn, 0});
}

void ProfileInfoPage::addPerson() {
    const auto block = addChild(createBlock(PersonBlock), Vec2{RightColumn, ProfilePageHeight - PersonBlock.height});
    block->addChild(G_PhotoCache::CreateHead(_user.photo, 92), Vec2{66, 134});

    _name =
        block->addChild(label(ReadyText(_user.nickName), {24}, 196), {.at = Vec2{124, 158}, .anchor = Anchor::Left});
    _sexButton = block->addChild(ButtonFactory::faceButton(Node::create({46, 46}), [this] { setChangeSexVisible(); }),
                                 {.at = Vec2{146, 114}, .z = 1, .name = "sex"});
    _sexIcon = _sexButton->getNormalNode()->addChild(Sprite::create(), Vec2{23, 23});
    _sexButton->setEnabled(_user.identity == Own);
    updateSex(_user.sex);
    if (!_user.city.empty()) {
        block->addChild(Sprite::create("#oneself_place.png"), Vec2{194, 114});
        block->addChild(label(ReadyText(_user.city), {26}, 90), {.at = Vec2{214, 114}, .anchor = Anchor::Left});
    }
    addPersonButtons(*block);
    addSignature(*block);
}

void ProfileInfoPage::addPersonButtons(Node& block) {
    const Placement place{.at = Vec2{540, 134}};
    if (_user.identity == Own) {
        const auto rename = [] { DialogManager::openDialog<NameDialog>({.type = NameDialogType::changeName}); };
        block.addChild(ButtonFactory::pictureButton("#profile_edit.png", rename),
                       {.at = Vec2{350, 158}, .name = "changeName"});
    } else if (_user.identity == Friend) {
        block
            .addChild(ButtonFactory::createNormalBlueLabelButton(
                          Size{170, 64}, "聊天", [this] { openChat(); }, 26),
                      place)
            ->setName("chat");
    } else if (_user.identity == Stranger) {
        block
            .addChild(ButtonFactory::createNormalGreenLabelButton(
                          Size{170, 64}, "添加好友", [this] { addFriend(); }, 26),
                      place)
            ->setName("addFriend");
    }
}

void ProfileInfoPage::addSignature(Node& block) {
    _signature = block.addChild(paragraph({}, {18}, SignatureRoom), {.at = Vec2{20, 44}, .anchor = Anchor::Left});
    showSignature(_user.signature);
    if (_user.identity != Own) return;
    const auto edit = [] { DialogManager::openDialog<SignatureDialog>(); };
    block.addChild(ButtonFactory::createNormalBlueLabelButton(Size{76, 50}, "更改签名", edit, 20),
                   {.at = Vec2{594, 44}, .name = "changeSignature"});
}

void ProfileInfoPage::showSignature(const std::string& signature) {
    if (signature == "SignatureDefault") {
        _signature->setStringByKey("SignatureDefault");
    } else {
        _signature->setMyString(signature);
    }
}

void ProfileInfoPage::setChangeSexVisible() {
    if (_changeSexLayer) return _changeSexLayer->setVisible(!_changeSexLayer->isVisible());
    constexpr Size Chooser{64, 124};
    _changeSexLayer = _sexButton->parent()->addChild(NineSlice::create("#pb_white_rounded.png", Chooser),
                                                     {.at = _sexButton->position() - Vec2{0, 88}, .z = 2});
    _changeSexLayer->addChild(ButtonFactory::touchButton(Chooser), Chooser.center());
    const auto addButton = [this](int sex, std::string_view picture, std::string_view name, float y) {
        _changeSexLayer->addChild(ButtonFactory::pictureButton(picture, [this, sex] { changeSex(sex); }),
                                  {.at = Vec2{Chooser.width / 2, y}, .name = name});
    };
    addButton(Male, "#oneself_boy_icon.png", "male", 92);
    addButton(Female, "#oneself_girl_icon.png", "female", 34);
}

void ProfileInfoPage::changeSex(int sex) {
    _changeSexLayer->setVisible(false);
    const auto onReply = [page = Weak<ProfileInfoPage>(this)](const GC_RESET_SEX& reply) {
        if (reply.success != 1) return Toast::show(LocalText(reply.errMsg));
        UserInfo::setSex(reply.sex);
        if (page) page->updateSex(reply.sex);
        Toast::show("修改性别成功");
    };
    askServer<GC_RESET_SEX>(CG_RESET_SEX{sex}, onReply);
}

void ProfileInfoPage::updateSex(int sex) {
    _sexIcon->setPicture(sex == Male ? "#oneself_boy_icon.png" : "#oneself_girl_icon.png");
}

void ProfileInfoPage::addFriend() {
    Toast::show("friendReques");
    NetworkManager::sendEachMessage(CG_ADD_FRIEND{_user.userId});
    EventDataStatistics::event("profileLayerAddFriend");
}

void ProfileInfoPage::openChat() {
    constexpr int Free = 3;
    const record::Friend peer{_user.userId, _user.nickName, _user.photo, Free,
                              _user.level,  _user.cups,     _user.sex,   _user.city};
    // The profile covers the route's pages.
    G_ViewManager::Pop();
    ViewRoute::current().GoTo("FriendChatLayer", FriendsCellData::Create(peer));
}
