#include "app/manager/match/MatchRoster.h"

#include "app/events/ClassicPlayerEvents.h"
#include "app/layer/map/MapLayer.h"
#include "app/manager/EventManager.h"
#include "app/manager/GameManager.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "app/model/player/Player.h"
#include "app/model/player/PlayerAttack.h"
#include "app/model/player/PlayerEffects.h"
#include "app/model/player/PlayerGear.h"
#include "app/model/player/PlayerMovement.h"
#include "app/model/player/PlayerSight.h"
#include "app/utility/UserInfo.h"
#include "engine/Find.h"
#include "engine/Modules.h"

namespace classic {
namespace {

constexpr float HearingRange = 1200;

struct State {
    std::string gameMode = "solo";
    std::optional<bool> isGameStart;
    MatchRoster::Players players;
    MatchRoster::Players partners;
    std::set<int64_t> aboard;
    std::map<int64_t, record::PartnerInfo> partnersInfo;
    Weak<Player> controlPlayer;
    Weak<Player> displayPlayer;
    bool isObserving = false;
    int64_t observeUserId = 0; // 0: nobody
    bool isSpectating = false;
    int64_t spectateUserId = 0;
    std::string spectateName;
};
State& state() { return Modules::get<State>(); }

bool isFighter(const Player* player) { return player && player->IsAlive() && !player->IsMonster(); }

// The players who can be watched: everybody in a solo match or for a spectator, otherwise the player's team.
const MatchRoster::Players& observes() {
    return state().gameMode == "solo" || state().isSpectating ? state().players : state().partners;
}

// Ordered by user id, as the map is.
std::vector<Player*> candidates() {
    std::vector<Player*> found;
    for (const auto& [id, player] : observes()) {
        if (isFighter(player.get())) found.push_back(player.get());
    }
    return found;
}

void observe(Player& player) {
    state().observeUserId = player.UserId();
    player.Sight().setBeObserving();
}

void releaseObserved() {
    if (Player* player = findIn(observes(), state().observeUserId)) player->Sight().setNotBeObserving();
}

void tellLink(const record::PlayerCombatInfo& partner) {
    if (partner.isOutLine == 1) {
        EventManager::dispatchEvent(GC_TEAMMATE_OUTLINE{.userId = partner.userId});
    } else {
        EventManager::dispatchEvent(GC_TEAMMATE_RECONNECT{.userId = partner.userId});
    }
}

void discard(MatchRoster::Players& players) {
    // A player who is removed may change the list.
    for (const auto& [id, player] : std::exchange(players, {})) {
        if (!player) continue;
        player->BodyDestory();
        player->removeFromParent();
    }
}

// The nearest enemy within range, by the point that `targetOf` names.
template <class TargetOf>
std::optional<Vec2> nearestTarget(float range, TargetOf targetOf) {
    const Player* self = state().controlPlayer.get();
    if (!self || !self->Attack().isAutoAim()) return {};
    const Vec2 from = self->Movement().CurrPos() + Player::WeaponPos;
    std::optional<Vec2> nearest;
    for (const auto& [id, player] : state().players) {
        if (!player || !player->Attack().isOtherAutoAim()) continue;
        const Vec2 target = targetOf(*player);
        if (const float distance = from.distanceTo(target); distance < range) {
            range = distance;
            nearest = target;
        }
    }
    return nearest;
}

} // namespace

void MatchRoster::setGameMode(int gameType) {
    switch (gameType) {
        case -1:
        case 3:
            state().gameMode = "solo";
            break;
        case 4:
            state().gameMode = "cp";
            break;
        case 5:
            state().gameMode = "DUNGEON_SOLO";
            break;
        case 6:
            state().gameMode = "DUNGEON_DUO";
            break;
        default:
            break;
    }
}

const std::string& MatchRoster::getGameMode() { return state().gameMode; }
bool MatchRoster::IsDungeon() { return IsDungeonSolo() || IsDungeonDouble(); }
bool MatchRoster::IsDungeonSolo() { return state().gameMode == "DUNGEON_SOLO"; }
bool MatchRoster::IsDungeonDouble() { return state().gameMode == "DUNGEON_DUO"; }
bool MatchRoster::IsBrawlSolo() { return state().gameMode == "solo"; }
bool MatchRoster::IsBrawlDouble() { return state().gameMode == "cp"; }
bool MatchRoster::isSingleMode() { return IsBrawlSolo() || IsDungeonSolo(); }

void MatchRoster::GameStart() { state().isGameStart = true; }
void MatchRoster::GameAwait() { state().isGameStart = false; }
std::optional<bool> MatchRoster::IsGameStart() { return state().isGameStart; }

Player* MatchRoster::addPlayer(const record::PlayerCombatInfo& info, MapLayer* mapLayer) {
    if (isPartner(info.userId)) tellLink(info);
    if (!mapLayer) return nullptr;
    if (Player* present = getPlayer(info.userId)) return present;

    state().aboard.erase(info.userId);
    const auto player = std::make_shared<Player>(info, *mapLayer);
    player->EnterLayer();
    state().players[info.userId] = player;
    if (isPartner(info.userId)) state().partners[info.userId] = player;
    EventManager::dispatchEvent(CHANGE_ALIVE_NUMBER{});
    return player.get();
}

void MatchRoster::Respawn(const record::PlayerCombatInfo& info, int64_t godTime, Node& scene) {
    Player* player = getPlayer(info.userId);
    if (!player) return;
    if (player->IsSelf()) {
        // The displays stop showing the player who was watched until now.
        exitObserve();
        state().displayPlayer = player;
        EventManager::dispatchEvent(REMOVE_ALL_BUFF_ICON{});
    }
    player->Respawn(info, godTime);
    player->BodyAddTo(scene);
    if (player->IsSelf()) player->Gear().AddAllBuffs();
    EventManager::dispatchEvent(REMOVE_RESPAWN_TIPS{.userId = info.userId});
    EventManager::dispatchEvent(CHANGE_ALIVE_NUMBER{});
    tellLink(info);
    GameManager::changePlayerState();
}

void MatchRoster::removePlayer(int64_t userId, bool isChange) {
    if (Player* player = getPlayer(userId)) {
        if (isChange) GameManager::changePlayerState();
        if (player->Sight().IsWatched()) {
            setNextObserve();
            EventManager::dispatchEvent(CHANGE_OBSERVE{});
        }
        player->BodyDestory();
        player->removeFromParent();
    }
    state().partnersInfo.erase(userId);
    state().players.erase(userId);
    state().partners.erase(userId);
    state().aboard.erase(userId);
    EventManager::dispatchEvent(CHANGE_ALIVE_NUMBER{});
    EventManager::dispatchEvent(PARTNER_IS_EXIT{.userId = userId});
    EventManager::dispatchEvent(REMOVE_PARTNER_SIGN{.userId = userId});
}

void MatchRoster::playerDead(int64_t userId, int64_t killerUserId) {
    Player* player = getPlayer(userId);
    if (!player || player->IsDead()) return; // the death may be reported twice
    const bool isSelf = player->IsSelf();
    const bool wasWatched = player->Sight().IsWatched();
    player->dead();
    if (isSingleMode()) {
        if (isSelf) {
            if (!IsDungeon()) EventManager::dispatchEvent(ENTER_OBSERVE{});
            setKillerObserve(killerUserId);
        }
        if (wasWatched) {
            setKillerObserve(killerUserId);
            EventManager::dispatchEvent(CHANGE_OBSERVE{});
        }
    }
    // The server counts 2 for a death, but only 1 on the player's side in a dungeon.
    const bool ownSide = isSelf || isPartner(userId);
    const int steps = IsDungeon() && ownSide ? 1 : 2;
    GameManager::changePlayerState(GameManager::getPlayerState() + steps);
    if (steps == 2) EventManager::dispatchEvent(CHANGE_ALIVE_NUMBER{.dead = true});
    if (ownSide) EventManager::dispatchEvent(PARTNER_IS_DEAD{.userId = userId});
}

void MatchRoster::cleanPlayer() { discard(state().players); }
void MatchRoster::cleanPartner() { discard(state().partners); }

const MatchRoster::Players& MatchRoster::getPlayers() { return state().players; }
Player* MatchRoster::getPlayer(int64_t userId) { return findIn(state().players, userId); }

void MatchRoster::setAboard(std::set<int64_t> userIds) {
    state().aboard = std::move(userIds);
    EventManager::dispatchEvent(CHANGE_ALIVE_NUMBER{});
}

int MatchRoster::getAliveNumber() {
    const auto fighters =
        std::ranges::count_if(state().players, [](const auto& entry) { return isFighter(entry.second.get()); });
    return static_cast<int>(fighters) + static_cast<int>(state().aboard.size());
}

bool MatchRoster::IsLeftPartner() {
    const auto& players = state().players;
    const auto first = std::ranges::find_if(players, [](const auto& entry) { return isFighter(entry.second.get()); });
    return first != players.end() && std::ranges::any_of(players, [&](const auto& entry) {
               return isFighter(entry.second.get()) && entry.second->data.teammateId == first->first;
           });
}

void MatchRoster::findControlPlayer() { state().controlPlayer = getPlayer(UserInfo::getUserId()); }
Player* MatchRoster::getControlPlayer() { return state().controlPlayer.get(); }

void MatchRoster::findDisplayPlayer() {
    // Each round finds somebody, moves on to the next, or ends the watching.
    while (state().isObserving) {
        if (state().observeUserId == 0) {
            setNextObserve();
            continue;
        }
        if (Player* player = getPlayer(state().observeUserId); player && player->IsAlive()) {
            if (!player->Sight().IsWatched()) player->Sight().setBeObserving();
            state().displayPlayer = player;
            return;
        }
        state().observeUserId = 0;
    }
    state().displayPlayer = state().controlPlayer;
}

Player* MatchRoster::getDisplayPlayer() { return state().displayPlayer.get(); }

void MatchRoster::setObserving(bool observing) { state().isObserving = observing; }
bool MatchRoster::isObserving() { return state().isObserving; }
void MatchRoster::setObserveUserId(int64_t userId) { state().observeUserId = userId; }
int64_t MatchRoster::getObserveUserId() { return state().observeUserId; }

void MatchRoster::setNextObserve() {
    releaseObserved();
    const std::vector<Player*> players = candidates();
    if (players.empty()) return setObserving(false);
    const auto next =
        std::ranges::find_if(players, [](const Player* player) { return player->UserId() > state().observeUserId; });
    observe(state().observeUserId == 0 || next == players.end() ? *players.front() : **next);
}

void MatchRoster::setPrevObserve() {
    releaseObserved();
    const std::vector<Player*> players = candidates();
    if (players.empty()) return setObserving(false);
    const auto previous = std::find_if(players.rbegin(), players.rend(),
                                       [](const Player* player) { return player->UserId() < state().observeUserId; });
    observe(state().observeUserId == 0 || previous == players.rend() ? *players.back() : **previous);
}

void MatchRoster::setKillerObserve(int64_t userId) {
    if (IsDungeon()) return;
    Player* next = getPlayer(userId);
    if (!isFighter(next)) {
        const auto& players = state().players;
        const auto anybody =
            std::ranges::find_if(players, [](const auto& entry) { return isFighter(entry.second.get()); });
        if (anybody == players.end()) return;
        next = anybody->second.get();
    }
    state().observeUserId = next->UserId();
    if (isObserving()) next->Sight().setBeObserving();
}

void MatchRoster::exitObserve() {
    if (Player* player = getPlayer(state().observeUserId)) player->Sight().setNotBeObserving();
    state().isObserving = false;
    state().observeUserId = 0;
    state().displayPlayer.reset();
}

void MatchRoster::setPartnersInfo(const std::vector<record::PartnerInfo>& list) {
    for (const record::PartnerInfo& info : list) state().partnersInfo[info.userId] = info;
}
const std::map<int64_t, record::PartnerInfo>& MatchRoster::getPartnersInfo() { return state().partnersInfo; }
const record::PartnerInfo* MatchRoster::getPartnerInfo(int64_t userId) { return findIn(state().partnersInfo, userId); }

std::vector<Player*> MatchRoster::getPartnerArray() {
    std::vector<Player*> partners;
    for (const auto& [id, info] : state().partnersInfo) {
        if (Player* player = getPlayer(id)) partners.push_back(player);
    }
    if (partners.empty() && getDisplayPlayer()) partners.push_back(getDisplayPlayer());
    return partners;
}

bool MatchRoster::isPartner(int64_t userId) {
    if (userId == UserInfo::getUserId()) return false;
    return IsDungeon() ? userId > 0 : state().partnersInfo.contains(userId);
}

void MatchRoster::setSpectateing(bool spectating) { state().isSpectating = spectating; }
bool MatchRoster::IsSpectateing() { return state().isSpectating; }
void MatchRoster::SetSpectateUserId(int64_t userId) { state().spectateUserId = userId; }
int64_t MatchRoster::GetSpectateUserId() { return state().spectateUserId; }
void MatchRoster::SetSpectateName(std::string name) { state().spectateName = std::move(name); }
const std::string& MatchRoster::GetSpectateName() { return state().spectateName; }

void MatchRoster::FindSpectatePlayer() {
    if (state().observeUserId == 0) return;
    state().displayPlayer = getPlayer(state().observeUserId);
    if (Player* player = getDisplayPlayer()) player->Sight().setBeObserving();
}

std::optional<Vec2> MatchRoster::getAutoAimPoint(float range) {
    return nearestTarget(range, [](const Player& player) { return player.Movement().CurrPos() + Player::WeaponPos; });
}
std::optional<Vec2> MatchRoster::getAutoThrowPoint(float range) {
    return nearestTarget(range, [](const Player& player) { return player.Movement().CurrPos(); });
}

float MatchRoster::getIsCanMusic(const Player& player) {
    if (player.IsSelf()) return 1;
    Player* listener = getDisplayPlayer();
    if (!listener || !listener->IsDown()) return 0;
    if (player.Gear().IsNoStep() || player.Effects().IsDisappear() || player.Effects().IsCosplay()) return 0;

    const Vec2 away = player.Movement().CurrPos() - listener->Movement().CurrPos();
    const float radiusX = GameManager::getScreenRadiusX();
    const float radiusY = GameManager::getScreenRadiusY();
    if (std::abs(away.x) >= 2 * radiusX || std::abs(away.y) >= 2 * radiusY) return 0;
    const bool offScreen = std::abs(away.x) > radiusX || std::abs(away.y) > radiusY;
    if (offScreen && !isPartner(player.UserId()) && !player.Movement().IsNoSoundHandler() &&
        !listener->Sight().isHasPlayerInMyScreen()) {
        listener->Sight().addSoundSource(player);
    }
    return std::max(0.F, 1 - away.length() / HearingRange);
}

void MatchRoster::resetRoster(bool toFight) {
    State& now = state();
    now.isObserving = false;
    now.observeUserId = 0;
    now.controlPlayer.reset();
    now.displayPlayer.reset();
    now.aboard.clear();
    if (toFight) return;
    now.players.clear();
    now.partners.clear();
    now.partnersInfo.clear();
}

} // namespace classic
