// The fixture for the rules of both generations' battles: a player in a match, and an onlooker that counts the news for
// her client and reports the counts, as the client does.
#pragma once

#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "app/messages_cn/prepare/PrepareMessages.h"
#include "app/messages_cn/reconnect/ReconnectMessages.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "engine/Clock.h"
#include "server/battle/Arms.h"
#include "tests/roads/RulesTest.h"

class Onlooker {
public:
    Onlooker(server::Caller& caller, const CG_BATTLE_STATE& start) : digest(start), _caller(caller) {}
    virtual ~Onlooker() = default;

    void work() {
        for (; _heard < _caller.inbox.size(); ++_heard) hear(_caller.inbox[_heard]);
        if (Clock::now() < _nextDigest) return;
        _nextDigest = Clock::now() + 3.3;
        _caller.send(digest);
    }

    CG_BATTLE_STATE digest;
    int corrections = 0; // by the server

protected:
    virtual void hear(const AnyMessage& message) = 0;
    bool isOwn(int64_t userId) const { return userId == _caller.userId(); }

private:
    server::Caller& _caller;
    size_t _heard = 0;
    double _nextDigest = 0;
};

// `Client` is the onlooker of that generation.
template <class Client>
class MatchRules : public RulesTest {
protected:
    virtual server::Battle& battle() = 0;

    void enter(int mode = server::SoloBattle) {
        world().rules.waitingTime = 6;
        world().rules.portalSearchTime = 1;
        ann.send(CG_MATCH_MAKING{mode});
        EXPECT_TRUE(waitUntil([&] { return !ann.heard<GC_SWITCH_TO_BATTLE_GROUND>().empty(); }, 6));
        ann.send(CG_REAL_ADD_TO_BATTLE{ann.userId()});
    }
    // For a match in pairs.
    void teamWith(server::Caller& partner) {
        ann.send(CG_INVITE_PLAYER_MATCH{partner.userId()});
        wait();
        partner.send(CG_ACCEPT_INVITED_MATCH{ann.userId()});
        partner.send(CG_MATCH_READY_STATE{1});
        wait();
    }
    // The partner falls silent while the link stays up, as it does for a while.
    void expectToMiss(server::Caller& partner) {
        world().switches.victim = partner.userId();
        world().switches.silent = true;
        play(12);
        expectToHear<GC_TEAMMATE_OUTLINE>(partner);
        forgetNews();
        world().switches.silent = false;
        play(4);
        expectToHear<GC_TEAMMATE_RECONNECT>(partner);
    }
    template <class LinkState>
    void expectToHear(const server::Caller& partner) {
        const auto states = ann.heard<LinkState>();
        ASSERT_FALSE(states.empty()) << LinkState::Name;
        EXPECT_EQ(states.back().userId, partner.userId());
    }
    void forgetNews() {
        ann.inbox.clear();
        onlooker.emplace(ann);
    }
    server::Contender& self() { return *battle().contender(ann.userId()); }
    bool playUntil(const std::function<bool()>& condition, double seconds) {
        return waitUntil(
            [&] {
                onlooker->work();
                return condition();
            },
            seconds);
    }
    void play(double seconds) {
        playUntil([] { return false; }, seconds);
    }
    bool land() {
        return playUntil([&] { return self().place == server::Contender::Place::Ground; }, 60);
    }

    server::Caller& ann = visitor("ann");
    std::optional<Client> onlooker{ann};
};
