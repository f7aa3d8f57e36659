#include "game/ui/main/TouchBrawlerMenu.h"

#include "app/i18n/i18n.h"
#include "app/layer/Toast.h"
#include "app/manager/EventManager.h"
#include "app/manager/NetworkManager.h"
#include "app/manager/data/DataManager.h"
#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "app/messages_cn/friends/FriendsMessages.h"
#include "engine/Director.h"
#include "engine/NineSlice.h"
#include "engine/ui/Arrange.h"
#include "game/GameDefined.h"
#include "game/prefab/brawler/data/BrawlerData.h"
#include "game/ui/Popup.h"
#include "game/ui/main/MainViewModule.h"
#include "game/ui/main/ProfileView.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Look.h"

namespace {
constexpr float MenuTextWidth = TouchBrawlerMenu::PlateSize.width - 30;
constexpr Size PlateButton{180, 50};
constexpr Vec2 TeamLineAt{0, -50};
constexpr Vec2 FriendLineAt{0, -104};
} // namespace

TouchBrawlerMenu::TouchBrawlerMenu(const BrawlerData& brawler) {
    InitRoot(false);
    RegisterClickSpaceHandler([this] { OnClose(); });
    AddToRoot(ButtonFactory::touchButton(PlateSize));
    AddToRoot(NineSlice::create("#main_plate.png", PlateSize));
    const Frame head = Pictures::find(fmt::format("#head_{}.png", brawler.HeroId()));
    AddToRoot(fit(Sprite::create(head ? head : Pictures::get("#pb_photos_default.png")), {56, 56}),
              {.at = Vec2{0, 110}});
    AddToRoot(label(ReadyText(brawler.Name()), Style::Body, MenuTextWidth), {.at = Vec2{0, 66}});
    const std::string power = fmt::format("{} {}", i18n::text("combatpower"), brawler.Power());
    AddToRoot(label(ReadyText(power), Style::Note.in(Palette::Gold), MenuTextWidth), {.at = Vec2{0, 42}});
    _AddProfileButton(brawler.Id());
    _AddTeamLine(brawler.Id());
    _AddFriendLine(brawler.Id());
}

void TouchBrawlerMenu::SetPoint(float x, float y) {
    _root->setPosition(Vec2{x, y - PlateSize.height / 2} - Director::center());
}

void TouchBrawlerMenu::_AddProfileButton(int64_t userId) {
    const auto open = [this, userId] {
        OnClose();
        Popup::Enqueue(ProfileView::Create(userId));
    };
    AddToRoot(ButtonFactory::createNormalBlueLabelButton(PlateButton, "profile_record", open, 24),
              {.at = Vec2{0, 4}, .name = "profile"});
}

void TouchBrawlerMenu::_AddTeamLine(int64_t userId) {
    MainTeam& team = MainViewModule::get().Team();
    if (team.GetTeammate()) {
        const bool isPartner = team.IsInTeammate(userId);
        AddToRoot(label(isPartner ? "YourPartner" : "TeamFull", Style::Note.in(Palette::Lime), MenuTextWidth),
                  {.at = TeamLineAt});
        return;
    }
    const auto invite = [this, userId](UIButton& button) {
        NetworkManager::sendEachMessage(
            CG_INVITE_PLAYER_MATCH{.userId = userId, .gameType = G_GameDefined::GameTypes::M_Dungeon});
        button.setVisible(false);
        AddToRoot(label("InvitationSent", Style::Note.in(Palette::Lime), MenuTextWidth), {.at = TeamLineAt});
    };
    const auto close = [this] { OnClose(); };
    keep(team.OnChanged(close));
    listen<GC_ACCEPT_FRIEND_FAIL>(this, close);
    listen<GC_REFUSE_INVITED_MESSAGE>(this, close);
    AddToRoot(ButtonFactory::createNormalGreenLabelButton(PlateButton, "invite", invite, 24),
              {.at = TeamLineAt, .name = "invite"});
}

void TouchBrawlerMenu::_AddFriendLine(int64_t userId) {
    const auto line = AddToRoot(label("friends", Style::Note.in(Palette::Lime), MenuTextWidth), {.at = FriendLineAt});
    if (DataManager::CheckFriendByID(userId)) return;
    line->setVisible(false);
    const auto ask = [userId](UIButton& button) {
        button.setEnabled(false);
        NetworkManager::sendEachMessage(CG_ADD_FRIEND{userId});
    };
    const auto button = AddToRoot(ButtonFactory::createNormalBlueLabelButton(PlateButton, "add_friend", ask, 24),
                                  {.at = FriendLineAt, .name = "addFriend"});
    listen<GC_ADD_FRIEND>(this, [button = button.get(), line = line.get()](const GC_ADD_FRIEND& answer) {
        // Without a message, this is another player's request.
        if (answer.errMsg.empty() || button->isEnabled()) return;
        if (answer.errMsg != "success") {
            button->setEnabled(true);
            return Toast::show(LocalText(answer.errMsg));
        }
        button->setVisible(false);
        line->setStringByKey("InvitedHasBeenSended");
        line->setVisible(true);
    });
}
