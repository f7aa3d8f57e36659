#include "app/manager/GameManager.h"

#include <cmath>
#include <map>

#include "app/manager/NetworkManager.h"
#include "app/manager/data/DataManager.h"
#include "app/manager/data/LobbyRecords.h"
#include "app/manager/match/BuffManager.h"
#include "app/manager/match/BulletManager.h"
#include "app/manager/match/DynamicManager.h"
#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "app/model/player/Player.h"
#include "app/model/player/PlayerEffects.h"
#include "app/utility/UserInfo.h"
#include "engine/Animation.h"
#include "engine/Audio.h"
#include "engine/Log.h"
#include "engine/Modules.h"
#include "host/Device.h"

namespace {
constexpr int MaxAnimationFrames = 20;

struct Counters {
    int player = 0;
    int gas = 0;
    int item = 0;
    int equip = 0;
    int bombZone = 0;
};

struct State {
    GAME_STATE gameState = GAME_STATE_MAIN;
    HeartMode heartMode = HeartMode::tcp;
    int sceneState = 0;
    bool busyForInvite = false;
    bool liveStream = false;
    int roomId = 0;
    int mapId = 1004;
    float speed = 0;
    float powerPercent = 1;
    Counters counters;
    double time = 0;
    int frame = 0;
    std::map<std::string, Animation, std::less<>> animations;
};

State& state() { return Modules::get<State>(); }

void change(int& counter, std::optional<int> value) { counter = value ? *value : counter + 1; }
} // namespace

void GameManager::setGameState(GAME_STATE gameState) {
    state().gameState = gameState;
    state().time = 0;
    state().frame = 0;
    resetRoster(gameState == GAME_STATE_FIGHT);
    if (gameState == GAME_STATE_MAIN) {
        cleanDamageRecord();
        cleanAnimationCatch();
        setHeartMode(HeartMode::tcp);
        Audio::stopAllEffects();
        classic::BulletManager::unloadBullet();
        classic::DynamicManager::unloadDynamic();
    } else {
        setHeartMode(HeartMode::udp);
        state().counters = {};
        setPowerPercent(1);
        classic::BuffManager::resetData();
        classic::BulletManager::preloadBullet();
        classic::DynamicManager::preloadDynamic();
    }
}

void GameManager::Battle(const GC_SWITCH_TO_BATTLE_GROUND& data) {
    DataManager::gameModeData().isMatching = false;
    setRoomId(data.roomId);
    setMapId(data.mapId);
    setItemSeed();
    setBombSeed();
    setGameMode(data.gameType);
    setPartnersInfo(data.partnerInfos);
    setSceneState(data.sceneState);
    if (data.sceneState == 1) {
        GameAwait();
    } else {
        GameStart();
    }
    DataManager::setMapItemData(data.createItems);
    setSpeed(data.playerInfo.speed);
    UserInfo::setUserData(data.playerInfo);
    UserInfo::setDances({data.dances.begin(), data.dances.end()});
    NetworkManager::setUdpKey(data.battleKey);
    DataManager::teamMembersInfo().clear();
}

GAME_STATE GameManager::getGameState() { return state().gameState; }
void GameManager::setHeartMode(HeartMode mode) { state().heartMode = mode; }
HeartMode GameManager::getHeartMode() { return state().heartMode; }
void GameManager::setSceneState(int sceneState) { state().sceneState = sceneState; }
int GameManager::getSceneState() { return state().sceneState; }
void GameManager::setBusyForInvite(bool busy) { state().busyForInvite = busy; }
bool GameManager::isBusyForInvite() { return state().busyForInvite; }
void GameManager::setLiveStream(bool live) { state().liveStream = live; }
bool GameManager::isLiveStream() { return state().liveStream; }
void GameManager::setRoomId(int id) { state().roomId = id; }
int GameManager::getRoomId() { return state().roomId; }
void GameManager::setMapId(int id) { state().mapId = id; }
int GameManager::getMapId() { return state().mapId; }
void GameManager::setSpeed(float speed) { state().speed = speed; }
float GameManager::getSpeed() { return state().speed; }
void GameManager::setPowerPercent(float percent) { state().powerPercent = percent; }
float GameManager::getPowerPercent() { return state().powerPercent; }
std::vector<int> GameManager::getBuffIds() {
    const classic::Player* player = getPlayer(UserInfo::getUserId());
    return player ? player->Effects().getBuffIds() : std::vector<int>{};
}

void GameManager::changePlayerState(std::optional<int> value) { change(state().counters.player, value); }
void GameManager::changeGasState(std::optional<int> value) { change(state().counters.gas, value); }
void GameManager::changeItemState(std::optional<int> value) { change(state().counters.item, value); }
void GameManager::changeEquipState(std::optional<int> value) { change(state().counters.equip, value); }
void GameManager::changeBombZoneState(std::optional<int> value) { change(state().counters.bombZone, value); }
int GameManager::getPlayerState() { return state().counters.player; }
int GameManager::getGasState() { return state().counters.gas; }
int GameManager::getItemState() { return state().counters.item; }
int GameManager::getEquipState() { return state().counters.equip; }
int GameManager::getBombZoneState() { return state().counters.bombZone; }

void GameManager::frameBegan(float dt) {
    updateTime(dt);
    findControlPlayer();
    findDisplayPlayer();
}

void GameManager::SpectateUpdate(float dt) {
    updateTime(dt);
    FindSpectatePlayer();
}

void GameManager::updateTime(float dt) {
    addTime(dt);
    ++state().frame;
}

void GameManager::addTime(float dt) { state().time += dt; }
double GameManager::getTime() { return state().time; }
int GameManager::getFrame() { return state().frame; }

int GameManager::getZorder(float y) { return 1000 - static_cast<int>(std::floor(y / getZorderSpace())); }

const Animation* GameManager::getAnimationByName(std::string_view name, float interval, bool fromZero) {
    auto& animations = state().animations;
    if (const auto found = animations.find(name); found != animations.end()) return &found->second;
    Animation animation{.frames = {}, .frameTime = interval};
    for (int index = 0; index < MaxAnimationFrames; ++index) {
        auto frame = Pictures::find(fmt::format("#{}_{}.png", name, fromZero ? index : index + 1));
        if (!frame) break;
        animation.frames.push_back(std::move(frame));
    }
    if (animation.frames.size() < 2) return nullptr;
    return &animations.emplace(name, std::move(animation)).first->second;
}

void GameManager::cleanAnimationCatch() { state().animations.clear(); }

std::string GameManager::getChannelId() { return Host::device().getChannelId(); }
