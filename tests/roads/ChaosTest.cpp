// A player who taps at random, and a server that talks nonsense in well-formed messages. Nothing may crash.
#include <climits>
#include <numeric>

#include "app/manager/EventManager.h"
#include "app/messages_cn/Plausible.h"
#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "app/messages_cn/prepare/PrepareMessages.h"
#include "app/messages_cn/reconnect/ReconnectMessages.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "app/utility/UserInfo.h"
#include "engine/Clock.h"
#include "engine/Log.h"
#include "engine/ui/Control.h"
#include "game/battle/BattleGameModule.h"
#include "game/ui/ViewRoute.h"
#include "tests/roads/Garbler.h"
#include "tests/roads/Journey.h"

using server::Chance;

namespace {

// From this seed on it is the first generation's match.
constexpr int FirstClassic = 1000;

// The seed also decides where the trouble begins, and whether there is a partner.
class Chaos : public Journey, public testing::WithParamInterface<int> {
protected:
    void SetUp() override {
        if (GetParam() >= FirstClassic) return SetUpClassic();
        _inPair = GetParam() / 5 % 2 == 1;
        _toBattle = GetParam() % 5 == 4;
        const std::function<bool()> places[] = {
            [this] { return shown("visitor"); },
            [this] { return isInHub(); },
            [this] { return _falls > 0; },
            [this] { return shown("card0"); },
            [this] { return BattleGameModule::Current() && _autopilot.contender(); },
        };
        start();
        ASSERT_TRUE(travelUntil(places[GetParam() % 5]));
    }

    void SetUpClassic() {
        _inPair = GetParam() / 4 % 2 == 1;
        _toSiege = GetParam() / 8 % 2 == 1;
        const std::function<bool()> places[] = {
            [this] { return isInClassicLobby(); },
            [this] { return isInBattle() && _autopilot.contender(); },
            [this] { return Autopilot::position() && shown("attackStick"); },
            [this] { return _reachedLastRoom; },
        };
        beginInClassicLobby();
        start();
        ASSERT_TRUE(travelUntil(places[GetParam() % 4]));
    }

    Vec2 anywhere() { return {_chance.real(0, Director::size().width), _chance.real(0, Director::size().height)}; }

    Vec2 anyControl() {
        std::vector<Vec2> places{anywhere()};
        for (const Node* node : nodes()) {
            if (dynamic_cast<const Control*>(node) && node->isVisibleAll()) places.push_back(node->worldBox().center());
        }
        return _chance.pick(places);
    }

    void fidget() {
        const int finger = _chance.between(1, 3);
        const int deed = _chance.between(0, 9);
        if (deed < 2) {
            tapAt(anyControl());
        } else if (deed < 5) {
            // Several fingers at once, and let go in the same frame.
            const bool isDown = _fingers.contains(finger);
            if (isDown) Input::touchEnded(finger, _fingers.extract(finger).mapped());
            if (!isDown)
                Input::touchBegan(finger, _fingers[finger] = _chance.happens(0.7f) ? anyControl() : anywhere());
        } else if (deed < 6) {
            if (_fingers.contains(finger)) Input::touchMoved(finger, _fingers[finger] = anywhere());
        } else if (deed < 9) {
            const auto key = static_cast<Key>(_chance.between(0, static_cast<int>(Key::MouseRight)));
            Input::keyChanged({.key = key, .pressed = !Input::isDown(key)});
        } else {
            Input::pointerMoved(anywhere());
            if (Input::isCapturingText()) Input::textTyped("名a1");
        }
        frames(_chance.pick<int>({0, 0, 1, 3, 12}));
    }

    AnyMessage garbled(const AnyMessage& message, float share) { return ::garbled(message, share, _chance); }

    Chance _chance{static_cast<uint32_t>(GetParam())};
    std::map<int, Vec2> _fingers;
};

class Monkey : public Chaos {};

class Nonsense : public Chaos {
protected:
    Nonsense() { Log::setLevel(Log::Level::Off); }

    // These would end the scene before the others have been tried in it.
    static bool endsScene(std::string_view name) {
        return name == GC_PVE_GAME_OVER::Name || name == GC_RECONNECT::Name || name == GC_CHECK_BATTLE_RESULT::Name ||
               name == GC_SWITCH_TO_BATTLE_GROUND::Name || name == GC_BATTLE_KEY::Name || name == GC_GAME_OVER::Name ||
               name == GC_LEAVE_ROOM::Name;
    }

    // Dispatches the message as if it had come over the link.
    static void tell(AnyMessage message) {
        keepPlausible(message);
        EventManager::dispatch(message.name(), message.fields());
    }

    void beforeFrame() override {
        Chaos::beforeFrame();
        if (_echoes.empty() || !_chance.happens(0.3f)) return;
        tell(garbled(std::next(_echoes.begin(), _chance.next() % _echoes.size())->second, 0.12f));
        if (_chance.happens(0.02f)) Director::draw();
    }

    // The server's latest message of each name; garbled copies come again and again.
    std::map<std::string_view, AnyMessage> _echoes;
};

// Random taps and garbled messages in every screen that the lobby's buttons and houses open.
class ScreensOfTheLobby : public Nonsense {
protected:
    void SetUp() override {
        start();
        ASSERT_TRUE(travelUntil([this] { return isInHub(); }));
    }
};

TEST_P(Monkey, LeavesAWayHome) {
    for (int bout = 0; bout < 8; ++bout) {
        for (int i = 0; i < 60; ++i) fidget();
        Input::releaseAll();
        _fingers.clear();
        travelUntil([] { return false; }, 2);
    }
    arrive();
}

TEST_P(Nonsense, InTheServersOwnMessagesCrashesNothing) {
    switches().distort = [this](const AnyMessage& message) {
        if (!endsScene(message.name())) _echoes.insert_or_assign(message.name(), message);
        return _chance.happens(0.2f) ? garbled(message, 0.1f) : message;
    };
    world().rules.monsterCount = world().rules.monsterHp = 1;
    _lastRoom = INT_MAX;
    travelUntil([] { return false; }, 25);
    Director::draw();

    switches().distort = {};
    _echoes.clear();
    _lastRoom = 1;
    restart();
    arrive();
}

TEST_P(Nonsense, OutOfTheBlueCrashesNothing) {
    for (int round = 0; round < 4; ++round) {
        std::vector<const MessageType*> types;
        for (const MessageType& type : MessageType::all()) {
            if (!type.fromClient() && (round == 3 || !endsScene(type.name))) types.push_back(&type);
        }
        _chance.shuffle(types);
        for (const MessageType* type : types) {
            tell(garbled(AnyMessage(*type), 0.8f));
            if (_chance.happens(0.2f)) frames();
        }
        Director::draw();
    }

    restart();
    arrive();
}

TEST_P(ScreensOfTheLobby, OutliveNonsenseAndTaps) {
    constexpr int MessagesEach = 150, TapsEach = 25;
    std::vector<std::string_view> screens{"SettingLayer",      "FriendsLayer", "LevelLayer",         "RankLayer",
                                          "SkinLayer",         "NewShopView",  "BattleCampsiteView", "PayView",
                                          "EquipmentMainView", "PackageLayer", "LuckyTurntableView", "TaskLayer",
                                          "PromotionLayer",    "ShootingView"};
    _chance.shuffle(screens);
    for (const std::string_view screen : screens) {
        SCOPED_TRACE(screen);
        if (!isInHub()) {
            restart();
            ASSERT_TRUE(travelUntil([this] { return isInHub(); }));
        }
        ViewRoute::current().GoTo(screen);
        wait(0.5f);
        for (int i = 0; i < MessagesEach; ++i) {
            const MessageType& type = MessageType::all()[_chance.next() % MessageType::all().size()];
            if (!type.fromClient() && !endsScene(type.name)) tell(garbled(AnyMessage(type), 0.7f));
            if (i % 8 == 0) frames();
        }
        for (int i = 0; i < TapsEach; ++i) fidget();
        Input::releaseAll();
        _fingers.clear();
        Director::draw();
    }

    restart();
    arrive();
}

auto seeds(std::vector<int> chosen) {
    if (isSweep()) {
        chosen.resize(200);
        std::iota(chosen.begin(), chosen.begin() + 100, 1);
        std::iota(chosen.begin() + 100, chosen.end(), FirstClassic);
    }
    return testing::ValuesIn(chosen);
}

const auto BySeed = testing::PrintToStringParamName();

INSTANTIATE_TEST_SUITE_P(Abuse, Monkey, seeds({1, 2, 4, FirstClassic + 2}), BySeed);
INSTANTIATE_TEST_SUITE_P(Abuse, Nonsense, seeds({6, 9, FirstClassic + 1}), BySeed);
INSTANTIATE_TEST_SUITE_P(Abuse, ScreensOfTheLobby, seeds({1}), BySeed);

} // namespace
