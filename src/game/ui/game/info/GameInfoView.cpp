#include "game/ui/game/info/GameInfoView.h"

#include "app/events/GameEvents.h"
#include "app/ui/Layout.h"
#include "app/utility/Sound.h"
#include "app/utility/UserInfo.h"
#include "engine/Actions.h"
#include "engine/ColorRect.h"
#include "engine/Director.h"
#include "engine/NineSlice.h"
#include "game/dungeon/GameGuideModule.h"
#include "game/dungeon/GameModule.h"
#include "game/prefab/brawler/BrawlerTeam.h"
#include "game/prefab/brawler/data/BrawlerData.h"
#include "game/prefab/map/exp/MapAllExp.h"
#include "game/tables/GameData.h"
#include "game/ui/Popup.h"
#include "game/ui/dialog/Question.h"
#include "game/ui/fight/DesktopKeys.h"
#include "game/ui/game/DungeonLook.h"
#include "game/ui/game/info/BossBar.h"
#include "game/ui/game/info/ExpBar.h"
#include "game/ui/game/info/GuideHints.h"
#include "game/ui/game/info/TeamHead.h"
#include "varogame/BackKey.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Look.h"

namespace {
constexpr float TopRow = 47; // below the screen's top, where the experience balls arrive
constexpr float HeadSpacing = 68;
constexpr int CurtainZ = 1;
} // namespace

using namespace Actions;
using G_GameDefined::CleanTaskTypes;

void GameInfoView::OnEnterContext(const ViewArgs& args) {
    ViewContext::OnEnterContext(args);
    _game = GameModule::Current();
    if (!_game) return;

    const Vec2 top{Director::center().x, Director::size().height};
    _AddHurtFlash();
    _AddRoomPlate();
    _AddLeaveButton();
    _exp = Add(std::make_shared<ExpBar>(_game->MapAllExp().Exp()), {.at = top - Vec2{0, TopRow}});
    _boss = Add(std::make_shared<BossBar>(*_exp), {.at = top - Vec2{0, TopRow}});
    _heads = Add(Node::create(), {.at = Vec2{safeMargin().left + 50, top.y - 126}});
    if (_game->Guide().IsGuide()) Add(std::make_shared<GuideHints>(*_game));
    _game->Guide().SetRoot(Add(Node::create(), {.at = Director::center()}).get());

    Listen<GameAddBrawlerPhoto>([this](const GameAddBrawlerPhoto& event) { _AddHead(*event.data); });
    Listen<GameBrawlerExit>([this](const GameBrawlerExit& event) {
        if (auto* head = static_cast<TeamHead*>(_heads->childByName(std::to_string(event.userId)))) head->OnLeave();
    });
    Listen<GameWaitAtDoor>([this] {
        for (const auto& head : _heads->children()) {
            if (head->name() != std::to_string(UserInfo::getUserId())) static_cast<TeamHead&>(*head).OnAwaited();
        }
    });
    Listen<GameAddBossPhoto>([this](const GameAddBossPhoto& event) { _boss->Watch(*event.data); });
    Listen<GameRefreshExp>([this] { _exp->Set(_game->MapAllExp().Exp()); });
    Listen<GameCleanTask>(this, &GameInfoView::_OnCleanTask);
    Listen<GameOpenDoor>([this] { _Announce("DungeonDoorOpen", Colors::White); });
    Listen<GameLoadNextFinish>(this, &GameInfoView::_OnRoomBegins);
    _OnRoomBegins();
}

void GameInfoView::_AddHurtFlash() {
    Sprite* edges = Add(Sprite::create("#game_hurt.png"), {.at = Director::center(), .name = "hurt"}).get();
    edges->setSize(Director::size());
    edges->setOpacity(0);
    Listen<GamePlayRedEffect>([this, edges] {
        edges->stopAllActions();
        edges->setOpacity(255);
        edges->runAction(fadeOut(0.45f));
        _game->ShockScreen();
    });
}

void GameInfoView::_AddRoomPlate() {
    const Size size{190, 46};
    const Vec2 place{Director::size().width - safeMargin().right - 112, Director::size().height - TopRow};
    const auto plate = Add(NineSlice::create("#game_well.png", size), {.at = place});
    auto* room = plate->addChild(label({}, Style::Body), size.center()).get();
    room->shrinkToWidth(size.width - 20);
    auto* wave = Add(label({}, Style::Note.in(Palette::Gold)), {.at = place - Vec2{0, 42}}).get();

    const auto show = [game = _game, room, wave](int) {
        room->setStringByKey(DungeonLook::roomText(game->RaidsId(), game->Level()));
        wave->setStringByKey("DungeonWave", {game->Group(), game->MaxGroup()});
        wave->setVisible(game->Group() > 0 && game->MaxGroup() > 1 &&
                         G_Utility::LvIsShowGroup(game->RaidsId(), game->Level()));
    };
    Keep(_game->level.watch(show));
    Keep(_game->nowGroup.bind(show));
    Keep(_game->maxGroup.bind(show));
}

void GameInfoView::_AddLeaveButton() {
    const Vec2 place{safeMargin().left + 50, Director::size().height - TopRow};
    const auto button = Add(ButtonFactory::pictureButton("#game_leave.png", [this] { _AskToLeave(); }),
                            {.at = place, .name = "leaveRun"});
    DesktopKeys::AddCap(*button, Key::Back, {button->width() + 30, button->height() / 2});
    DesktopKeys::LeaveClicks(*button);
    onBackKey(*Root(), [this] { _AskToLeave(); });
}

void GameInfoView::_AskToLeave() {
    if (!_game->IsRuning() || _game->OverData() || Popup::Count() > 0) return;
    askPlayer({.text = _game->GetTeam().Count() > 1 ? "ExitGameTips" : "DungeonLeaveText",
               .onYes = [game = _game] { game->SendFinishNow(); },
               .title = "DungeonLeaveTitle",
               .yes = "leave",
               .no = "DungeonStay",
               .name = LeaveDialog});
}

// A player who is revived, or refreshed by the server, is announced again.
void GameInfoView::_AddHead(BrawlerData& player) {
    _RemoveHead(player.Id());
    const float y = player.Id() == UserInfo::getUserId() ? 0 : -HeadSpacing;
    _heads->addChild(std::make_shared<TeamHead>(player), {.at = Vec2{0, y}, .name = std::to_string(player.Id())});
}

void GameInfoView::_RemoveHead(int64_t userId) { _heads->removeChildByName(std::to_string(userId)); }

void GameInfoView::_OnRoomBegins() {
    Add(ColorRect::create(Palette::Midnight), CurtainZ)->runAction(sequence({fadeOut(0.35f), removeSelf()}));
    _boss->Clear();
    _exp->Set(_game->MapAllExp().Exp());
    if (_game->BossRoom()) return _Announce("DungeonBossRoom", Palette::Red);
    _Announce(DungeonLook::roomText(_game->RaidsId(), _game->Level()), Colors::White);
}

void GameInfoView::_OnCleanTask(const GameCleanTask& event) {
    if (event.taskType == CleanTaskTypes::Clean && _game->MaxGroup() > 0) {
        _boss->Clear();
        _Announce("DungeonCleared", Palette::Gold);
        playEffect("music/room_cleared.wav");
    }
    if (event.taskType != CleanTaskTypes::PickUpExp) return;
    // A partner may have taken the door meanwhile; a choice opened now would break off the loading.
    _exp->GrowTo(event.exp, [game = _game] {
        if (game->IsRuning()) game->Flow(CleanTaskTypes::ExpAdd);
    });
}

void GameInfoView::_Announce(const LocalText& text, Color color) {
    if (_announcement) _announcement->removeFromParent();
    _announcement = Add(Sprite::create("#game_strip.png"),
                        {.at = Vec2{Director::center().x, 560}, .scale = 0.8f, .name = "announcement"});
    DungeonLook::popIn(*_announcement->addChild(label(text, Style::Banner.in(color)), _announcement->size().center()));
    _announcement->cascadeOpacityThroughout();
    _announcement->runAction(sequence({delay(1.1f), fadeOut(0.3f), removeSelf()}));
}
