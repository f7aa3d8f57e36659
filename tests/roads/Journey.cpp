#include "tests/roads/Journey.h"

#include "Settings.h"
#include "app/dialog/DisconnectDialog.h"
#include "app/layer/fight/GameResultLayer.h"
#include "app/layer/result/battle/BattleResultLayer.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "app/scenes/GameScene.h"
#include "app/scenes/MainScene.h"
#include "app/utility/UserInfo.h"
#include "engine/Clock.h"
#include "game/battle/BattleGameModule.h"
#include "game/dungeon/GameModule.h"
#include "game/scenes/GameSceneDeprecated.h"
#include "game/ui/Popup.h"
#include "server/battle/Battle.h"
#include "server/rules/Hub.h"
#include "server/rules/Matches.h"
#include "server/rules/Teams.h"
#include "tests/support/AccountView.h"

using server::Hub;

namespace {
constexpr float Glance = 0.3f;
constexpr double SearchPatience = 15;
constexpr double LinkPatience = 30;
} // namespace

bool isSweep() { return std::getenv("SWEEP") != nullptr; }

Journey::Journey() {
    server::Rules& rules = world().rules;
    rules.monsterCount = 0.4f;
    rules.monsterHp = 0.1f;
    rules.monsterDamage = 0.1f;
    rules.rivals = 3;
    rules.waitingTime = 3;
    switches().sparesBots = true;
}

bool Journey::isInHub() const { return dynamic_cast<GameSceneDeprecated*>(Director::runningScene()) != nullptr; }

bool Journey::isInClassicLobby() const {
    return dynamic_cast<classic::MainScene*>(Director::runningScene()) != nullptr;
}

bool Journey::isInBattle() const {
    return BattleGameModule::Current() || dynamic_cast<classic::GameScene*>(Director::runningScene());
}

int Journey::room() const { return GameModule::Current() ? GameModule::Current()->Level() : 0; }

void Journey::beginInClassicLobby() {
    _isClassic = true;
    Settings::current().screen = "classic";
}

bool Journey::travelUntil(const std::function<bool()>& condition, double seconds) {
    for (const double end = Clock::now() + seconds; !condition(); takeStep()) {
        if (Clock::now() > end) return false;
    }
    return true;
}

// The session works if the server has the hero where the screen shows him, or, in the older lobby, if it answers.
bool Journey::isHome() {
    if (!_reachedLastRoom || !player()) return false;
    if (_isClassic) {
        bool isAnswered = false;
        const Connection listening = EventManager::addEventListener<GC_PLAYER_INFO>([&] { isAnswered = true; });
        if (isInClassicLobby()) SendCG_GET_PLAYER_INFO();
        wait(0.5);
        return isInClassicLobby() && isAnswered;
    }
    const Vec2 goal = Hub::Entrance + Vec2{120, 0};
    if (!isInHub() || !_autopilot.walkTo(Hub::Entrance, 2) || !_autopilot.walkTo(goal, 2)) return false;
    wait(0.5);
    const auto place = player() ? world().hub().placeOf(*player()) : std::nullopt;
    return place && place->distanceTo(goal) < 80;
}

void Journey::arrive() {
    const double began = Clock::now();
    // The first generation notices a dead link after 100 seconds.
    if (!travelUntil([this] { return isHome(); }, _isClassic ? 600 : 300)) {
        picture("stuck");
        FAIL() << "stuck in " << scene().name() << ", room " << room() << "; the screen shows: " << screenTexts();
    }
    RecordProperty("seconds", static_cast<int>(Clock::now() - began));
    EXPECT_TRUE(waitUntil([this] { return wrong().empty(); }, 10)) << wrong();
}

std::string Journey::wrong() { return player() ? wrongOnScreen(*player()) : "nobody is logged in"; }

// A match may show its result only once.
void Journey::noteResult() {
    Node* page = findOfType<classic::GameResultLayer>();
    if (!page) page = find("backToTown");
    if (!page || page == _resultPage.get()) return;
    const Node* scene = Director::runningScene();
    EXPECT_NE(_resultScene.get(), scene) << "a second result: " << screenTexts();
    _resultPage = page;
    _resultScene = Director::runningScene();
}

void Journey::arriveAgain() {
    _reachedLastRoom = false;
    arrive();
}

void Journey::takeStep() {
    if (Director::hasEnded()) restart(); // a stray tap has left the game
    noteResult();
    if (!std::exchange(_wasInRun, room() > 0) && _wasInRun) ++_runs;
    if (room() >= _lastRoom) _reachedLastRoom = true;
    if (room() == 0 || (player() && player()->battle)) _linkedAt = Clock::now();
    if (!answerScreen()) {
        if (isInHub()) stepInHub();
        if (isInClassicLobby()) stepInClassicLobby();
        if (room() > 0) stepInRun();
        if (isInBattle()) stepInBattle();
    }
    wait(Glance);
}

// Taps the frontmost button that leads on. A popup without such a button is closed with the back key.
bool Journey::answerScreen() {
    const std::set<std::string_view> ways{"agree", "close",       "visitor",    "backToTown",   "card0",
                                          "take",  "payGems",     "potion",     "stopWatching", "exitObserve",
                                          "sure",  "finishFight", "buyRespawn", "endDuel"};
    // Any tap closes it.
    if (findOfType<classic::BattleResultLayer>()) tapAt({60, 600});
    // The page of gifts covers all but the questions that need an answer.
    if (isInClassicLobby() && shown("day7") && !shown("LoginInAnotherDevice")) return tap("exit"), true;
    // The frontmost node of this name may be the button's own caption, whose text has the same key.
    const auto isFront = [this](const Node* node) {
        const Node* front = find(node->name());
        while (front && front != node) front = front->parent();
        return front != nullptr;
    };
    for (const Node* node : nodes()) {
        if (!ways.contains(node->name()) || !isFront(node)) continue;
        const bool isReviveOffer = shown("giveUp");
        if (node->name() == "potion" && !isReviveOffer) continue;
        if (node->name() == "buyRespawn" && !std::exchange(_buysRevival, false)) continue;
        if (node->name() == "finishFight" && std::exchange(_buysRevival, false)) return tap("buyRespawn"), true;
        // A search beside this dialog may have a button of the same name.
        const bool isQuestion = shown("cancel") && !findOfType<DisconnectDialog>();
        if (node->name() == "sure" && isQuestion) return tap("cancel"), true;
        const bool canPay = UserInfo::getUserGem() >= 5;
        if (isReviveOffer && (node->name() == "potion" || node->name() == "payGems")) {
            tap(canPay && shown(_revive) ? _revive : "giveUp");
        } else if (node->name() == "payGems" && !canPay) {
            tap("decline");
        } else {
            tapOrLeave(*node);
        }
        return true;
    }
    if (Popup::Count() == 0) return false;
    press(Key::Back);
    return true;
}

// A button that doesn't react to taps is covered, or needs more than a tap.
void Journey::tapOrLeave(const Node& button) {
    constexpr int Patience = 5;
    _taps = _tapped == &button ? _taps + 1 : 1;
    _tapped = &button;
    _taps % Patience == 0 ? press(Key::Back) : tap(button);
}

void Journey::stepInHub() {
    if (shown("matchingBox")) {
        if (Clock::now() - _searchingSince > SearchPatience && shown("cancelSearch")) tap("cancelSearch");
        return;
    }
    _searchingSince = Clock::now();
    if (shown("back") && (_reachedLastRoom || !shown("dungeon1"))) return tapOrLeave(*find("back"));
    if (_reachedLastRoom || (_toBattle && findsPartner())) return;
    if (!shown("dungeon1")) {
        const Rect portal = Hub::areaOf(_toBattle ? Hub::BattlePortal : Hub::DungeonPortal);
        const auto at = Autopilot::position();
        _autopilot.walkTo(at && portal.contains(*at) ? Hub::Entrance : portal.center(), 4);
        return;
    }
    tap("dungeon1");
    // A partner stays in the run that the player has lost, so the next run is played alone.
    const bool wantsPartner = _inPair && _runs == 0;
    if (wantsPartner && gameServer().isRunning() && !switches().silent) gameServer().offerCompany();
    if (shown("duo")) tap(wantsPartner || !shown("solo") ? "duo" : "solo");
}

// Partners for a battle meet at the table. True while the player still needs one.
bool Journey::findsPartner() {
    if (!_inPair || !gameServer().isRunning() || switches().silent || !player()) return false;
    if (world().teams().of(*player())) return false;
    gameServer().offerCompany();
    const Rect table = Hub::areaOf(Hub::TeamTable);
    const auto at = Autopilot::position();
    if (!at || !table.contains(*at)) _atTableSince = Clock::now();
    // If nobody comes, the player steps back and tries again.
    const bool isLeftWaiting = Clock::now() - _atTableSince > SearchPatience;
    _autopilot.walkTo(isLeftWaiting ? Hub::Entrance : Hub::seats().front(), 4);
    return true;
}

void Journey::stepInClassicLobby() {
    if (_reachedLastRoom || !player() || shown("findingGameLayer")) return;
    // Without cups the lobby would open the tutorial, and each match would bring a level, whose page covers the lobby.
    if (UserInfo::getCups() == 0) {
        UserInfo::setCups(player()->account.info.cups = 20);
        UserInfo::setMaxExp(player()->account.info.maxExp = 20);
    }
    if (shown("back")) return tapOrLeave(*find("back"));
    if (!shown("开始游戏")) return press(Key::Back);
    if (_toSiege) tap("challenge");
    tap(_inPair ? "duo" : "solo");
    // The match of a search that waited for the link may begin meanwhile.
    if (shown("开始游戏")) tap("开始游戏");
}

void Journey::stepInRun() {
    if (!GameModule::Current()->IsRuning()) return;
    if (_reachedLastRoom || Clock::now() - _linkedAt > LinkPatience) {
        if (shown("leaveRun")) tap("leaveRun");
        return;
    }
    server::Run* run = _autopilot.run();
    if (!run) return;
    if (run->isClear()) {
        _autopilot.goThroughDoor(Autopilot::Door::Onward, 1.5f);
    } else if (run->monsters().empty()) {
        _autopilot.walkTo(run->floor().door() - Vec2{0, 500}, 0.5f);
    } else if (_falls == 0) {
        ++_falls;
        server::Run::Fighter& hero = *run->fighter(player()->id());
        run->hurt(hero, hero.hp, 0);
    } else {
        _autopilot.fight(1.5f);
    }
}

void Journey::stepInBattle() {
    server::Contender* hero = _autopilot.contender();
    if (!hero) {
        // Nobody can begin without a battle link.
        if (Clock::now() - _searchingSince > LinkPatience && shown("quitWaiting")) tap("quitWaiting");
        return;
    }
    if (hero->place != server::Contender::Place::Ground) {
        _autopilot.jump(1.5f);
    } else if (hero->isAlive() && hero->itemsTaken == 0) {
        _autopilot.fightBattle(1.5f);
    } else if (hero->isDown() && _falls < 2) {
        // The first time, he waits for his partner to rescue him.
    } else {
        ++_falls;
        // In the siege, a partner who still stands would bring the hero back.
        for (server::Contender& who : _autopilot.battle()->contenders()) {
            const bool isOwn = _toSiege ? who.team == hero->team : &who == hero;
            const bool falls = _winsBattle ? who.team != hero->team : isOwn;
            if (falls && who.isAlive()) _autopilot.battle()->hurt(who, std::max(who.hp, who.stay), {});
        }
        _reachedLastRoom = true;
    }
}
