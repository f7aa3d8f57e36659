#include "tests/roads/MishapJourney.h"

#include "app/utility/GameInfo.h"
#include "engine/Clock.h"
#include "engine/Log.h"
#include "tests/support/MatchView.h"

const char* nameOf(MishapKind kind) {
    constexpr const char* Names[] = {"Lost",    "Doubled",     "Late",        "LogicCut",    "BattleCut",
                                     "Silence", "LongSilence", "ServerCrash", "ClientCrash", "OtherLogin"};
    return Names[static_cast<int>(kind)];
}

void MishapJourney::arm(MishapKind kind, const std::string& message) {
    using enum MishapKind;
    const bool onBattleLink = server::linkOf(AnyMessage(*MessageType::find(message))) == MessageChannel::Battle;
    const bool isSpared = kind == OtherLogin || kind == (onBattleLink ? LogicCut : BattleCut);
    if (kind == Doubled) {
        switches().repeat(message);
    } else if (kind == Late || isSpared) {
        switches().delay(message, isSpared ? 0 : 6);
    } else {
        switches().lose(message);
    }
    _kind = kind;
    _isArmed = true;
}

void MishapJourney::beforeFrame() {
    if (_isArmed && switches().areSpent()) {
        _isArmed = false;
        strike();
    }
    if (_recover && Clock::now() >= _recoverAt) std::exchange(_recover, {})();
    Journey::beforeFrame();
    watchMatch();
}

// While its links are up, the client must show the match as the server has it, except for news still on its way.
void MishapJourney::watchMatch() {
    constexpr double Pause = 0.1, Patience = 25;
    const double now = Clock::now();
    if (now < _nextLook) return;
    _nextLook = now + Pause;
    const std::string wrong = isOver() && player() && player()->battle ? wrongInMatch(*player()) : "";
    if (std::exchange(_wrong, wrong) != wrong) logInfo("[Mishap] {:.1f}: {}", now, wrong.empty() ? "agreed" : wrong);
    if (wrong.empty()) _agreedAt = now;
    if (now - _agreedAt < Patience) return;
    _agreedAt = now;
    ADD_FAILURE() << "the match differs for " << Patience << " s:\n" << wrong;
}

void MishapJourney::strike() {
    using enum MishapKind;
    switch (_kind) {
        case LogicCut:
            return world().cut(MessageChannel::Logic, player());
        case BattleCut:
            return world().cut(MessageChannel::Battle, player());
        case Silence:
        case LongSilence:
            switches().silent = true;
            return recoverAfter(_kind == Silence ? 14 : 160, [this] { switches().silent = false; });
        case ServerCrash:
            gameServer().stop();
            return recoverAfter(3, [this] { gameServer().start(); });
        case ClientCrash:
            return restart();
        case OtherLogin:
            _other.emplace(gameServer().newTransport(), gameServer().logicAddress());
            _other->logIn(GameInfo::getDeviceId());
            for (int i = 0; i < 10 && !_other->userId(); ++i) {
                gameServer().settle();
                _other->work();
            }
            return _other->hangUp();
        default:
            return;
    }
}

void MishapJourney::recoverAfter(double seconds, std::function<void()> recover) {
    _recoverAt = Clock::now() + seconds;
    _recover = std::move(recover);
}
