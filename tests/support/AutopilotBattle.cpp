// How the autopilot plays a battle.
#include "engine/Clock.h"
#include "game/battle/BattleGameModule.h"
#include "server/battle/Arms.h"
#include "server/rules/Matches.h"
#include "server/rules/Tables.h"
#include "tests/support/Autopilot.h"
#include "tests/support/Driver.h"
#include "tests/support/LocalGame.h"

using namespace server;

bool Autopilot::jump(float seconds) {
    const auto hasLanded = [this] {
        if (_game.process()) return hasLandedInSight() && position();
        const Contender* self = contender();
        return self && self->place == Contender::Place::Ground && position();
    };
    return repeat(seconds, [&] {
        tapIfShown("jump");
        return hasLanded();
    });
}

bool Autopilot::isInBattle() { return _game.process() ? BattleGameModule::Current() != nullptr : battle() != nullptr; }

Contender* Autopilot::contender() { return battle() ? battle()->contender(_game.player()->id()) : nullptr; }

bool Autopilot::loot(int count, float seconds) {
    if (!contender()) return false;
    const int goal = contender()->itemsTaken + count;
    repeat(seconds, [&] {
        const auto at = position();
        Contender* self = contender();
        return !self || self->itemsTaken >= goal || !at || !stepToLoot(*battle(), *self, *at);
    });
    return contender() && contender()->itemsTaken >= goal;
}

bool Autopilot::fleeGas(float seconds) {
    return battle() && repeat(seconds, [&] {
               const auto at = position();
               return !at || !stepFromGas(*battle(), *at);
           });
}

bool Autopilot::fightBattle(float seconds, const std::function<bool()>& stop) {
    if (_game.process()) {
        return repeat(seconds, [&] {
            const auto at = position();
            const bool isOver = !BattleGameModule::Current() || BattleGameModule::Current()->OverData();
            if (at && !isOver) stepInBattleInSight(*at);
            return isOver || stop();
        });
    }
    // A server that crashes takes the battle along.
    const auto isOver = [this] {
        return !contender() || !contender()->isAlive() || battle()->phase() == Battle::Phase::Over;
    };
    repeat(seconds, [&] {
        const auto at = position();
        if (isOver() || stop()) return true;
        Contender& self = *contender();
        if (!at || !self.stands()) return false;
        if (self.hp * 2 < self.maxHp && self.bandages > 0 && self.healing == 0)
            _usesStick ? tapIfShown("bandage") : _driver.press(Key::F);
        if (stepInFight(*battle(), self, *at)) return false;
        setAttack(false);
        if (stepFromGas(*battle(), *at) || stepToLoot(*battle(), self, *at)) return false;
        const Gas& gas = battle()->gas();
        steer(battle()->floor(), *at, battle()->floor().spotNear(gas.step() < 0 ? *at : gas.safe().center));
        return false;
    });
    return contender() && contender()->isAlive() && battle()->phase() == Battle::Phase::Over;
}

bool Autopilot::stepInFight(Battle& battle, Contender& self, Vec2 at) {
    const Contender* enemy = nullptr;
    for (const Contender& other : battle.contenders()) {
        if (other.team == self.team || !battle.sees(self, other)) continue;
        if (!enemy || at.distanceTo(other.at()) < at.distanceTo(enemy->at())) enemy = &other;
    }
    if (!enemy) return false;
    const float reach = battle.rules().gun(self.weapon()).reach;
    const float distance = at.distanceTo(enemy->at());
    setAttack(distance < reach, enemy->at());
    const Vec2 aside = (at - enemy->at()).normalized().rotated(0.5f * _turn) * (self.gun ? reach * 0.6f : 40);
    const Vec2 goal = enemy->at() + aside;
    const Vec2 step = at + (goal - at).normalized() * 50;
    if (!battle.floor().canWalk(at, step)) _turn = -_turn;
    steer(battle.floor(), at, battle.floor().canWalk(at, step) ? step : enemy->at());
    return true;
}

bool Autopilot::stepFromGas(Battle& battle, Vec2 at) {
    const Gas& gas = battle.gas();
    if (gas.step() < 0 || gas.safe().center.distanceTo(at) < gas.safe().radius * 0.9f) return false;
    const Vec2 inwards = (at - gas.safe().center).normalized() * (gas.safe().radius * 0.7f);
    steer(battle.floor(), at, battle.floor().spotNear(gas.safe().center + inwards));
    return true;
}

bool Autopilot::stepToLoot(Battle& battle, Contender& self, Vec2 at) {
    constexpr double Patience = 12;
    const auto isWanted = [&](const FieldItem& item) {
        const int type = battle.rules().thing(item.id).type;
        if (type == BattleGameDefined::ItemTypes::Gun) return self.gun == 0;
        return type != BattleGameDefined::ItemTypes::Box && type != BattleGameDefined::ItemTypes::AirBox &&
               Battle::wants(self, item.id);
    };
    const FieldItem* wanted = battle.item(_wantedKey);
    if (wanted && Clock::now() - _wantedSince > Patience) _givenUp.insert(std::exchange(_wantedKey, 0));
    if (!battle.item(_wantedKey) || !isWanted(*wanted)) {
        wanted = nullptr;
        for (const auto& [key, item] : battle.items()) {
            const bool isSafe = battle.gas().step() < 0 || battle.gas().safe().holds(item.at);
            if (!isWanted(item) || !isSafe || _givenUp.contains(key)) continue;
            if (!wanted || at.distanceTo(item.at) < at.distanceTo(wanted->at)) wanted = &item;
        }
        if (!wanted) return false;
        _wantedKey = wanted->key;
        _wantedSince = Clock::now();
    }
    steer(battle.floor(), at, wanted->at);
    return true;
}

void Autopilot::tapIfShown(std::string_view what) {
    if (_driver.shown(what)) _driver.tap(what);
}
