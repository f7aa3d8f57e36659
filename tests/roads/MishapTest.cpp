// One thing goes wrong at one moment of a journey. The player must get home, and pay for nothing twice.
#include "game/tables/Prices.h"
#include "server/rules/Tables.h"
#include "tests/roads/MishapJourney.h"

namespace {

using Kind = MishapKind;

enum class Trip {
    Login,
    Alone,
    Pair,
    Potion,
    Far,
    WayHome,
    Battle,
    BattlePair,
    Classic,
    ClassicPair,
    Siege,
    SiegePair
};
constexpr const char* TripNames[] = {"Login",  "Alone",      "Pair",    "Potion",      "Far",   "WayHome",
                                     "Battle", "BattlePair", "Classic", "ClassicPair", "Siege", "SiegePair"};
constexpr Trip TripsInPairs[] = {Trip::Pair, Trip::BattlePair, Trip::ClassicPair, Trip::SiegePair};

struct Case {
    Kind kind;
    // The mishap happens at the first message of this name; for `WayHome`, once the last room is reached.
    std::string message;
    Trip trip = Trip::Alone;
};

class Mishap : public MishapJourney, public testing::WithParamInterface<Case> {};

TEST_P(Mishap, ThePlayerGetsHomeAndPaysOnce) {
    constexpr int Gems = 30, Potions = 2, ExtraPick = 5;
    const Trip trip = GetParam().trip;
    _inPair = std::ranges::find(TripsInPairs, trip) != std::end(TripsInPairs);
    if (trip >= Trip::Classic) beginInClassicLobby();
    _toSiege = trip == Trip::Siege || trip == Trip::SiegePair;
    _toBattle = trip == Trip::Battle || trip == Trip::BattlePair;
    if (trip == Trip::Potion) _revive = "potion";
    if (trip == Trip::Far) _lastRoom = 6;
    start();
    if (trip == Trip::WayHome) {
        ASSERT_TRUE(travelUntil([this] { return _reachedLastRoom; }));
    }
    arm(GetParam().kind, GetParam().message);

    ASSERT_NO_FATAL_FAILURE(arrive());
    EXPECT_FALSE(isArmed()) << "the message never came";
    const int due =
        _toSiege ? Prices::Revival : server::tables().respawnPrice + (trip == Trip::Far ? ExtraPick * _runs : 0);
    EXPECT_GE(player()->account.info.gems, Gems - due);
    EXPECT_GE(player()->account.info.relivePot, Potions - 1);
    if (trip >= Trip::Classic) arriveAgain();
}

class LostResult : public Journey, public testing::WithParamInterface<bool> {};

// The result gets lost, however often the server repeats it.
TEST_P(LostResult, LeavesAWayHome) {
    constexpr int Tellings = 50;
    beginInClassicLobby();
    _winsBattle = GetParam();
    for (int i = 0; i < Tellings; ++i) switches().lose("GC_GAME_OVER");
    start();
    arrive();
}
INSTANTIATE_TEST_SUITE_P(Abuse, LostResult, testing::Bool(),
                         [](const auto& info) { return info.param ? "OfAVictory" : "OfAFall"; });

std::vector<Case> sweep() {
    using enum Trip;
    struct Stage {
        std::vector<Trip> trips;
        // Every kind is tried at `moments`; at `others`, only the kinds that affect a single message.
        std::vector<std::string> moments, others;
    };
    const Stage stages[] = {
        {{Login},
         {"CG_REQUEST_LOGIN", "GC_REQUEST_LOGIN", "GC_FRIEND_LIST"},
         {"GC_NEED_REGISTER", "CG_REGISTER", "GC_REGISTER_SUCCESS", "GC_ACCEPT_FRIEND_INFO", "GC_ADD_PLAYER_SCENE",
          "GC_GET_USER_EQUIP_LIST"}},
        {{Alone},
         {"GC_HAS_NO_MATCHING", "CG_MATCH_MAKING", "GC_YOU_ARE_MATCHING", "CG_NEWWATCH_SOLO_GEMS_REVIVE",
          "GC_NEWWATCH_SOLO_GEMS_REVIVE"},
         {"CG_CHECK_BATTLE_KEY", "CG_LEAVE_SCENE", "CG_REAL_ADD_TO_BATTLE", "GC_MOVE_TO_GIVEN_AREA", "CG_PLAYER_HIT",
          "GC_ADD_PVE_BUFF", "GC_REMOVE_PVE_BUFF", "CG_PVE_BATTLE_BUFF"}},
        {{Alone, Pair},
         {"GC_BATTLE_KEY", "GC_SWITCH_TO_BATTLE_GROUND", "GC_ADD_PVE_ROLE", "GC_CHANGE_HP", "GC_RESPAWN",
          "GC_PVE_BATTLE_BUFF", "CG_CHOICE_BUFF", "GC_CHOICE_BUFF", "GC_NEXT_LEVEL", "CG_FINISH_NOW",
          "GC_PVE_GAME_OVER"},
         {"CG_MOVE_TO_GIVEN_AREA", "CG_NEXT_LEVEL"}},
        {{Pair}, {"GC_SUPPORT_PARTNER"}, {}},
        {{Potion}, {"GC_NEWWATCH_SOLO_REVIVE"}, {"CG_NEWWATCH_SOLO_REVIVE"}},
        {{Far}, {"GC_COST_ADV_ADD_BUFF"}, {"CG_COST_ADV_ADD_BUFF"}},
        {{Battle, BattlePair},
         {"GC_SWITCH_TO_BATTLE_GROUND", "GC_START_BATTLE", "GC_ADD_ITEMS", "GC_EQUIP_ITEM", "GC_KILL_PLAYER",
          "GC_PVP_GAME_OVER"},
         {"GC_BATTLE_KEY", "CG_PLAYER_JUMP", "CG_PICK_UP_ITEM", "GC_REMOVE_ITEM", "GC_SYN_PVP_PLAYER"}},
        {{BattlePair},
         {"GC_MATCH_TEAM_SUCCESS", "GC_PVP_SUPPORT_PARTNER"},
         {"CG_MATCH_TEAM", "CG_CHANGE_MATCH_MODLE", "GC_YOU_ARE_MATCHING"}},
        {{Classic, ClassicPair, Siege, SiegePair},
         {"GC_SWITCH_TO_BATTLE_GROUND", "GC_START_BATTLE", "GC_KILL_PLAYER", "GC_GAME_OVER", "CG_LEAVE_ROOM"},
         {"GC_BATTLE_KEY", "CG_REAL_ADD_TO_BATTLE", "CG_PLAYER_JUMP", "GC_PLAYER_JUMP", "GC_PLAYER_FALLING_DOWN",
          "GC_LEAVE_ROOM"}},
        {{Classic}, {"GC_YOU_ARE_MATCHING", "GC_PLAYER_INFO"}, {"CG_MATCH_MAKING"}},
        {{Classic}, {"GC_ADD_ITEMS", "GC_EQUIP_ITEM"}, {"CG_PICK_UP_ITEM", "GC_REMOVE_ITEM"}},
        {{Siege, SiegePair}, {"GC_RESPAWN"}, {"CG_RESPAWN", "GC_ADD_ROLE"}},
        {{Siege}, {}, {"CG_FINISH_NOW"}},
        {{WayHome}, {"CG_LEAVE_ROOM", "GC_ADD_PLAYER_SCENE"}, {"GC_LEAVE_ROOM", "GC_ACCEPT_FRIEND_INFO"}},
    };
    std::vector<Case> cases;
    const auto add = [&](const std::string& message, Trip trip, Kind last) {
        for (int kind = 0; kind <= static_cast<int>(last); ++kind) {
            if (Kind(kind) == Kind::Late && message.starts_with("CG_")) continue;
            // The login waits for its answers as long as the link lives, and a living logic link loses nothing.
            if (Kind(kind) == Kind::Lost && trip == Login) continue;
            // The news of a fall can't arrive after later messages of its link, here those of the partner's help.
            if (Kind(kind) == Kind::Late && trip == Pair && message == "GC_CHANGE_HP") continue;
            cases.push_back({Kind(kind), message, trip});
        }
    };
    for (const Stage& stage : stages) {
        for (const Trip trip : stage.trips) {
            for (const std::string& message : stage.moments) add(message, trip, Kind::OtherLogin);
            for (const std::string& message : stage.others) add(message, trip, Kind::Late);
        }
    }
    return cases;
}

const std::vector<Case> Chosen{
    {Kind::LogicCut, "GC_REQUEST_LOGIN", Trip::Login},
    {Kind::LogicCut, "GC_YOU_ARE_MATCHING"},
    {Kind::Lost, "GC_SWITCH_TO_BATTLE_GROUND"},
    {Kind::Lost, "GC_BATTLE_KEY"},
    {Kind::Late, "GC_CHANGE_HP"},
    {Kind::Doubled, "CG_NEWWATCH_SOLO_GEMS_REVIVE"},
    {Kind::Silence, "GC_RESPAWN", Trip::Pair},
    {Kind::ClientCrash, "GC_SUPPORT_PARTNER", Trip::Pair},
    {Kind::BattleCut, "GC_CHOICE_BUFF"},
    {Kind::ServerCrash, "GC_NEXT_LEVEL"},
    {Kind::Doubled, "GC_PVE_GAME_OVER"},
    {Kind::OtherLogin, "CG_LEAVE_ROOM", Trip::WayHome},
    {Kind::Lost, "GC_BATTLE_KEY", Trip::Battle},
    {Kind::Lost, "GC_START_BATTLE", Trip::Battle},
    {Kind::BattleCut, "GC_EQUIP_ITEM", Trip::Battle},
    {Kind::ClientCrash, "GC_ADD_ITEMS", Trip::Battle},
    {Kind::ServerCrash, "GC_KILL_PLAYER", Trip::Battle},
    {Kind::Lost, "GC_PVP_GAME_OVER", Trip::Battle},
    {Kind::BattleCut, "GC_PLAYER_JUMP", Trip::Classic},
    {Kind::ClientCrash, "GC_EQUIP_ITEM", Trip::Classic},
    {Kind::BattleCut, "GC_GAME_OVER", Trip::Classic},
    {Kind::Lost, "GC_BATTLE_KEY", Trip::Classic},
    {Kind::Silence, "CG_LEAVE_ROOM", Trip::Classic},
    {Kind::Lost, "CG_REAL_ADD_TO_BATTLE", Trip::Siege},
    {Kind::ServerCrash, "GC_KILL_PLAYER", Trip::ClassicPair},
    {Kind::Lost, "GC_RESPAWN", Trip::Siege},
    {Kind::ServerCrash, "GC_MATCH_TEAM_SUCCESS", Trip::BattlePair},
    {Kind::BattleCut, "GC_PVP_SUPPORT_PARTNER", Trip::BattlePair},
    {Kind::Lost, "GC_SWITCH_TO_BATTLE_GROUND", Trip::ClassicPair},
    {Kind::ClientCrash, "GC_RESPAWN", Trip::SiegePair},
    {Kind::BattleCut, "GC_SWITCH_TO_BATTLE_GROUND", Trip::SiegePair},
};

std::string nameOf(const testing::TestParamInfo<Case>& info) {
    const auto& [kind, message, trip] = info.param;
    return fmt::format("{}_{}_{}", nameOf(kind), message, TripNames[static_cast<int>(trip)]);
}

INSTANTIATE_TEST_SUITE_P(Abuse, Mishap, testing::ValuesIn(isSweep() ? sweep() : Chosen), nameOf);

} // namespace
