// The fixture for the server's rules: a World whose links are queues in memory, and callers and bots on them.
#pragma once

#include <gtest/gtest.h>

#include <list>

#include "server/Bot.h"
#include "server/rules/Matches.h"
#include "tests/support/Sandbox.h"

class RulesTest : public testing::Test, private server::Wire {
protected:
    RulesTest();

    // Begins again with the same accounts; every link and bot is gone.
    void restartServer();
    server::World& world() { return *_world; }

    // A caller with an open link, who isn't logged in.
    server::Caller& stranger();
    // A caller who is logged in, with an empty inbox.
    server::Caller& visitor(const std::string& device);
    server::Bot& bot(server::Bot::Character character);
    server::Player& playerOf(const server::Caller& caller) { return *_world->player(caller.userId()); }

    void wait(double seconds = 0.2);
    bool waitUntil(const std::function<bool()>& condition, double seconds);

    // Sends the request, and returns the only answer of this type.
    template <class Answer>
    Answer ask(server::Caller& caller, const AnyMessage& request) {
        caller.inbox.clear();
        caller.send(request);
        wait();
        return only<Answer>(caller);
    }
    template <class Message>
    Message only(const server::Caller& caller) {
        const std::vector<Message> all = caller.heard<Message>();
        EXPECT_EQ(all.size(), 1u) << Message::Name;
        return all.empty() ? Message{} : all.back();
    }

private:
    class End;

    void send(server::Peer peer, const AnyMessage& message) override;
    void close(server::Peer peer) override;
    void allowBattleKey(const std::string& key, bool allowed) override;
    int battlePort() const override { return 40000; }

    Sandbox _sandbox;
    std::optional<server::World> _world;
    std::map<server::Peer, End*> _ends;
    server::Peer _lastPeer = 0;
    std::set<std::string> _battleKeys;
    std::list<server::Caller> _callers;
    std::list<server::Bot> _bots;
};
