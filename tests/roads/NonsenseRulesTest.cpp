// Players who send requests full of nonsense. The server goes on, and nobody owes anything for it.
#include "app/messages_cn/login/LoginMessages.h"
#include "app/messages_cn/reconnect/ReconnectMessages.h"
#include "tests/roads/Garbler.h"
#include "tests/roads/RulesTest.h"

using namespace server;

namespace {

class NonsenseRules : public RulesTest, public testing::WithParamInterface<int> {};

TEST_P(NonsenseRules, EveryRequestIsOutlived) {
    Chance chance(static_cast<uint32_t>(GetParam()));
    std::vector<const MessageType*> types;
    for (const MessageType& type : MessageType::all()) {
        if (type.fromClient()) types.push_back(&type);
    }
    for (int round = 0; round < 4; ++round) {
        Caller& caller = visitor("vandal");
        Caller& other = visitor("bystander");
        chance.shuffle(types);
        for (const MessageType* type : types) {
            SCOPED_TRACE(type->name);
            chance.pick<Caller*>({&caller, &other})->send(garbled(AnyMessage(*type), chance.real(0, 1), chance));
            if (chance.happens(0.3f)) wait();
        }
        wait(5);
    }
    restartServer();
    for (const char* device : {"vandal", "bystander"}) {
        const Account& account = playerOf(visitor(device)).account;
        EXPECT_GE(account.info.gold, 0);
        EXPECT_GE(account.info.gems, 0);
        EXPECT_GE(account.info.fungible, 0);
        EXPECT_GE(account.ore, 0);
    }
}

INSTANTIATE_TEST_SUITE_P(Seeds, NonsenseRules, testing::Range(1, 9), testing::PrintToStringParamName());

} // namespace
