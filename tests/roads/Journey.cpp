#include "tests/roads/Journey.h"

#include "app/utility/UserInfo.h"
#include "engine/Clock.h"
#include "game/GameModule.h"
#include "game/GameSceneDeprecated.h"
#include "game/battle/BattleGameModule.h"
#include "game/ui/Popup.h"
#include "server/battle/Battle.h"
#include "server/rules/Hub.h"
#include "server/rules/Matches.h"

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

int Journey::room() const { return GameModule::Current() ? GameModule::Current()->Level() : 0; }

bool Journey::travelUntil(const std::function<bool()>& condition, double seconds) {
    for (const double end = Clock::now() + seconds; !condition(); takeStep()) {
        if (Clock::now() > end) return false;
    }
    return true;
}

void Journey::arrive() {
    // The server sees the hero where the screen has it only if the session works.
    const auto isHome = [this] {
        if (!_reachedLastRoom || !isInHub() || !player()) return false;
        const Vec2 goal = Hub::Entrance + Vec2{120, 0};
        if (!_autopilot.walkTo(Hub::Entrance, 2) || !_autopilot.walkTo(goal, 2)) return false;
        wait(0.5);
        const auto place = player() ? world().hub().placeOf(*player()) : std::nullopt;
        return place && place->distanceTo(goal) < 80;
    };
    const double began = Clock::now();
    if (!travelUntil(isHome)) {
        picture("stuck");
        FAIL() << "stuck in " << scene().name() << ", room " << room() << "; the screen shows: " << screenTexts();
    }
    RecordProperty("seconds", static_cast<int>(Clock::now() - began));
    const record::UserInfo& account = player()->account.info;
    EXPECT_EQ(UserInfo::getUserGold(), account.gold);
    if (_missesReceipt) return;
    EXPECT_EQ(UserInfo::getUserGem(), account.gems);
    EXPECT_EQ(UserInfo::getMedicine(), account.relivePot);
}

void Journey::takeStep() {
    if (!std::exchange(_wasInRun, room() > 0) && _wasInRun) ++_runs;
    if (room() >= _lastRoom) _reachedLastRoom = true;
    if (room() == 0 || (player() && player()->battle)) _linkedAt = Clock::now();
    if (!answerScreen()) {
        if (isInHub()) stepInHub();
        if (room() > 0) stepInRun();
        if (BattleGameModule::Current()) stepInBattle();
    }
    wait(Glance);
}

// Taps the frontmost button that leads on. What has none is left by the back key.
bool Journey::answerScreen() {
    const std::set<std::string_view> ways{"agree", "close",   "visitor", "backToTown",  "card0",
                                          "take",  "payGems", "potion",  "stopWatching"};
    for (const Node* node : nodes()) {
        if (!ways.contains(node->name()) || find(node->name()) != node) continue;
        const bool isReviveOffer = shown("giveUp");
        if (node->name() == "potion" && !isReviveOffer) continue;
        const bool canPay = UserInfo::getUserGem() >= 5;
        if (isReviveOffer && (node->name() == "potion" || node->name() == "payGems")) {
            tap(canPay && shown(_revive) ? _revive : "giveUp");
        } else if (node->name() == "payGems" && !canPay) {
            tap("decline");
        } else {
            tap(*node);
        }
        return true;
    }
    if (Popup::Count() == 0) return false;
    press(Key::Back);
    return true;
}

void Journey::stepInHub() {
    if (shown("matchingBox")) {
        if (Clock::now() - _searchingSince > SearchPatience && shown("cancelSearch")) tap("cancelSearch");
        return;
    }
    _searchingSince = Clock::now();
    if (shown("back") && (_reachedLastRoom || !shown("dungeon1"))) return tap("back");
    if (_reachedLastRoom) return;
    if (!shown("dungeon1")) {
        const Rect portal = Hub::areaOf(_toBattle ? Hub::BattlePortal : Hub::DungeonPortal);
        const auto at = Autopilot::position();
        _autopilot.walkTo(at && portal.contains(*at) ? Hub::Entrance : portal.center(), 4);
        return;
    }
    tap("dungeon1");
    // The partner stays in the run that was lost.
    const bool wantsPartner = _inPair && _runs == 0;
    if (wantsPartner && gameServer().isRunning() && !switches().silent) gameServer().offerCompany();
    if (shown("duo")) tap(wantsPartner || !shown("solo") ? "duo" : "solo");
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
    } else {
        _autopilot.battle()->hurt(*hero, hero->hp, {});
        _reachedLastRoom = true;
    }
}
