#include "game/ui/main/TouchBrawlerMenu.h"

#include "app/i18n/i18n.h"
#include "app/manager/EventManager.h"
#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "engine/Director.h"
#include "engine/NineSlice.h"
#include "game/GameDefined.h"
#include "game/prefab/brawler/data/BrawlerData.h"
#include "game/ui/Popup.h"
#include "game/ui/main/MainViewModule.h"
#include "game/ui/main/ProfileView.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Look.h"

namespace {
constexpr float MenuTextWidth = TouchBrawlerMenu::PlateSize.width - 30;
constexpr Vec2 TeamLineAt{0, -104};
} // namespace

TouchBrawlerMenu::TouchBrawlerMenu(const BrawlerData& brawler) {
    InitRoot(false);
    RegisterClickSpaceHandler([this] { OnClose(); });
    AddToRoot(ButtonFactory::touchButton(PlateSize));
    AddToRoot(NineSlice::create("#main_plate.png", PlateSize));
    const Frame head = Pictures::find(fmt::format("#head_{}.png", brawler.HeroId()));
    AddToRoot(fit(Sprite::create(head ? head : Pictures::get("#pb_photos_default.png")), {84, 84}),
              {.at = Vec2{0, 92}});
    AddToRoot(label(ReadyText(brawler.Name()), Style::Body, MenuTextWidth), {.at = Vec2{0, 32}});
    const std::string power = fmt::format("{} {}", i18n::text("combatpower"), brawler.Power());
    AddToRoot(label(ReadyText(power), Style::Note.in(Palette::Gold), MenuTextWidth), {.at = Vec2{0, 4}});
    _AddProfileButton(brawler.Id());
    _AddTeamLine(brawler.Id());
}

void TouchBrawlerMenu::SetPoint(float x, float y) {
    _root->setPosition(Vec2{x, y - PlateSize.height / 2} - Director::center());
}

void TouchBrawlerMenu::_AddProfileButton(int64_t userId) {
    const auto open = [this, userId] {
        OnClose();
        Popup::Enqueue(ProfileView::Create(userId));
    };
    AddToRoot(ButtonFactory::createNormalBlueLabelButton(Size{170, 56}, "profile_record", open, 24),
              {.at = Vec2{0, -42}, .name = "profile"});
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
        SendCG_INVITE_PLAYER_MATCH({.userId = userId, .gameType = G_GameDefined::GameTypes::M_Dungeon});
        button.setVisible(false);
        AddToRoot(label("InvitationSent", Style::Note.in(Palette::Lime), MenuTextWidth), {.at = TeamLineAt});
    };
    const auto close = [this] { OnClose(); };
    keep(team.OnChanged(close));
    listen<GC_ACCEPT_FRIEND_FAIL>(this, close);
    listen<GC_REFUSE_INVITED_MESSAGE>(this, close);
    AddToRoot(ButtonFactory::createNormalGreenLabelButton(Size{170, 56}, "invite", invite, 24),
              {.at = TeamLineAt, .name = "invite"});
}
