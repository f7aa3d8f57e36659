#include "game/ui/main/MainMenu.h"

#include "app/events/PlayerEvents.h"
#include "app/i18n/i18n.h"
#include "app/layer/Toast.h"
#include "app/manager/EventManager.h"
#include "app/manager/GameManager.h"
#include "app/manager/NetworkManager.h"
#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "app/utility/UserInfo.h"
#include "engine/Director.h"
#include "engine/NineSlice.h"
#include "engine/ui/Arrange.h"
#include "engine/ui/Progress.h"
#include "game/ui/Announcements.h"
#include "game/ui/Popup.h"
#include "game/ui/dialog/Question.h"
#include "game/ui/main/InvitationDialog.h"
#include "game/ui/main/MainViewModule.h"
#include "game/ui/main/MenuButtons.h"
#include "game/ui/main/ProfileView.h"
#include "game/ui/photo/PhotoCache.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Look.h"

namespace {

constexpr Size CardSize{310, 76};
constexpr float CardPitch = 84;
constexpr float TextX = 84;
constexpr float LowerLine = 22;
constexpr int Kicked = 1;

std::shared_ptr<Node> createCard(const std::string& photo, const std::string& name) {
    const auto card = NineSlice::create("#main_plate.png", CardSize);
    card->addChild(G_PhotoCache::CreateHead(photo, CardSize.height), Vec2{CardSize.height / 2, CardSize.height / 2});
    card->addChild(label(ReadyText(name), Style::Body, CardSize.width - TextX - 12),
                   {.at = Vec2{TextX, 57}, .anchor = Anchor::Left});
    return card;
}

void addLowerLine(Node& card, const LocalText& text, Color color) {
    card.addChild(label(text, Style::Note.in(color)), {.at = Vec2{TextX, LowerLine}, .anchor = Anchor::Left});
}

std::shared_ptr<Node> createOwnCard() {
    const auto card = createCard(UserInfo::getPhoto(), UserInfo::getUserName());
    addLowerLine(*card, ReadyText(i18n::text("Level") + " " + std::to_string(std::max(1, UserInfo::getLevel()))),
                 Palette::Gold);
    const Vec2 barPlace{CardSize.width - 77, LowerLine};
    card->addChild(Sprite::create("#main_exp_track.png"), barPlace);
    card->addChild(ProgressBar::create("#main_exp_bar.png"), barPlace)
        ->setPercent(100.f * static_cast<float>(UserInfo::getExp()) /
                     static_cast<float>(std::max(1, UserInfo::getMaxExp())));
    const auto button =
        ButtonFactory::faceButton(card, [] { Popup::Enqueue(ProfileView::Create(UserInfo::getUserId())); });
    button->setName("ownCard");
    return button;
}

std::shared_ptr<Node> createPartnerCard(const MainTeammate& partner) {
    using Presence = MainTeammate::Presence;
    const auto card = createCard(partner.Photo(), partner.Name());
    card->setName("partner");
    const Presence where = partner.Where();
    addLowerLine(*card,
                 where == Presence::Free      ? "YourPartner"
                 : where == Presence::InMatch ? "InGame"
                                              : "Offline",
                 where == Presence::Free ? Palette::Lime : Palette::Silver);
    const auto leave = [] {
        askPlayer({"LeaveTeamQuestion", [] { NetworkManager::sendAsyncMessage(CG_LEAVE_TEAM_STATE{}); }});
    };
    card->addChild(ButtonFactory::createNormalRedLabelButton(Size{100, 44}, "leave", leave, 20),
                   {.at = Vec2{CardSize.width - 54, LowerLine}, .name = "leaveTeam"});
    return card;
}

} // namespace

MainMenu::MainMenu() {
    const Rect screen{Director::safeArea().x, 0, Director::safeArea().width, Director::size().height};
    _cards = addChild(Node::create(), pinTo(screen, Anchor::TopLeft, {12, 10}));
    _ShowCards();

    addChild(std::make_shared<MenuButtons>());

    const auto logOut = [] { askPlayer({"LogOutQuestion", [] { GameManager::logout(1); }}); };
    addChild(ButtonFactory::pictureButton("#main_logout.png", logOut),
             {.at = Vec2{screen.right() - 46, screen.top() - 44}, .name = "logOut"});

    const auto refresh = [this] { _ShowCards(); };
    keep(MainViewModule::get().Team().OnChanged(refresh));
    listen<CHANGE_NAME>(this, refresh);
    listen<CHANGE_EXP>(this, refresh);
    listen<UPDATE_PHOTO>(this, refresh);
    listen<GC_LEAVE_TEAM_STATE>(this, &MainMenu::_OnLeaveTeam);
    listen<GC_RECEIVE_INVITE_FRIEND_MATCH>(this, &MainMenu::onInvited);
    listen<GC_ACCEPT_FRIEND_FAIL>(this, [](const auto& refusal) { Toast::show(LocalText(refusal.errMsg)); });
    listen<GC_REFUSE_INVITED_MESSAGE>(this, [](const auto& refusal) { Toast::show(LocalText(refusal.errMsg)); });
}

void MainMenu::_ShowCards() {
    _cards->removeAllChildren();
    _cards->addChild(createOwnCard(), {.anchor = Anchor::TopLeft});
    if (const MainTeammate* partner = MainViewModule::get().Team().GetTeammate())
        _cards->addChild(createPartnerCard(*partner), {.at = Vec2{0, -CardPitch}, .anchor = Anchor::TopLeft});
}

// After a duel that led into a match, the invitation is out of date.
void MainMenu::onInvited(const GC_RECEIVE_INVITE_FRIEND_MATCH& invitation) {
    Announcements::showInLobby([menu = Weak<MainMenu>(this), invitation] {
        const bool isDone = !menu || MainViewModule::get().Team().IsInTeammate(invitation.userId);
        if (!isDone) Popup::Enqueue(InvitationDialog::Create(invitation));
    });
}

void MainMenu::_OnLeaveTeam(const GC_LEAVE_TEAM_STATE& message) {
    const bool kicked = message.reason == Kicked;
    if (message.userId != UserInfo::getUserId()) {
        Toast::show({kicked ? "other_kicked_out" : "PartnerLeftTeam", {message.nickname}});
    } else if (kicked) {
        Toast::show("you_kicked_out");
    }
}
