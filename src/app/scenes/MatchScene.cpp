#include "app/scenes/MatchScene.h"

#include "app/events/ClassicMapEvents.h"
#include "app/events/ClassicPlayerEvents.h"
#include "app/events/LinkEvents.h"
#include "app/game/GameWorld.h"
#include "app/game/prefab/bullet/BulletFactory.h"
#include "app/game/prefab/map/WallPrefab.h"
#include "app/layer/LoadingSign.h"
#include "app/layer/Toast.h"
#include "app/layer/chat/ChatList.h"
#include "app/layer/fight/GameResultLayer.h"
#include "app/layer/fight/NoticeLayer.h"
#include "app/layer/fight/minimap/MiniMapLayer.h"
#include "app/layer/map/MapLayer.h"
#include "app/layer/map/ShieldLayer.h"
#include "app/manager/NetworkManager.h"
#include "app/manager/data/DataManager.h"
#include "app/manager/data/SceneResources.h"
#include "app/mapinfo/TileMapInfo.h"
#include "app/messages_cn/prepare/PrepareMessages.h"
#include "app/messages_cn/reconnect/ReconnectMessages.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "app/messages_cn/replicateitem/ReplicateitemMessages.h"
#include "app/model/player/Player.h"
#include "app/model/player/PlayerEffects.h"
#include "app/model/player/PlayerMovement.h"
#include "app/scenes/LoadGameScene.h"
#include "app/ui/FrameRuns.h"
#include "app/utility/UserInfo.h"
#include "engine/Actions.h"
#include "engine/Audio.h"
#include "engine/Clock.h"
#include "engine/Director.h"
#include "engine/Random.h"
#include "engine/Sprite.h"
#include "engine/skeleton/Skeleton.h"

namespace classic {
namespace {

using namespace Actions;

constexpr int DigestSeconds = 10;
constexpr int QuietDigests = 6;
constexpr int MapZ = -5, BlindnessZ = -2, ShieldZ = 2003, MiniMapZ = 2006, ResultZ = 2010, NoticeZ = 9999;

template <class Wall>
void addWalls(Node& root, const std::vector<Rect>& boxes) {
    int tag = 0;
    for (const Rect& box : boxes) root.addChild(Wall::Create(box.size()), box.center())->setTag(++tag);
}

// The digests don't count hit points, positions, guns and laid props, so the server must send everything again.
void askForAll() {
    for (const auto change :
         {&GameManager::changePlayerState, &GameManager::changeItemState, &GameManager::changeGasState,
          &GameManager::changeEquipState, &GameManager::changeBombZoneState}) {
        change(NetworkManager::Outdated);
    }
    NetworkManager::sendGameStates();
}

} // namespace

std::vector<std::string> MatchScene::sheets() {
    return {"ui_fight",     "ui_prepare",    "battle_royale",         "ui_photos", "battle_equip",
            "effect_flash", "ui_fightInfo",  "battle_royale_dynamic", "buff_icon", "ui_fight_buffs",
            "battle_bomb",  "battle_prop_1", "ui_fight_effects"};
}

MatchScene::MatchScene() : BaseScene(GAME_STATE_FIGHT) {
    Toast::keepMiddleFree(*this);
    _mapLayer = addChild(std::make_shared<MapLayer>(this), MapZ);
    addLight();
    addChild(std::make_shared<NoticeLayer>());
    _collisionRoot = addChild(Node::create());
}

MatchScene::~MatchScene() = default;

// One quarter of the picture, mirrored to fill the screen, however wide it is.
void MatchScene::addLight() {
    constexpr float Smallest = 2;
    const Size screen = Director::size();
    const Size quarterRoom = screen * 0.5F;
    const auto light = addChild(Node::create(), screen.center());
    light->scheduleUpdate([screen, &light = *light](float) {
        const Size window = Director::window().size();
        light.setScale(window.width / screen.width, window.height / screen.height);
    });
    for (const Vec2 anchor : {Anchor::BottomRight, Anchor::BottomLeft, Anchor::TopRight, Anchor::TopLeft}) {
        const auto quarter = light->addChild(Sprite::create("#ui_light.png"), {.anchor = anchor});
        quarter->setScale(std::max(Smallest, quarterRoom.width / quarter->width()),
                          std::max(Smallest, quarterRoom.height / quarter->height()));
        quarter->setFlippedX(anchor.x == 0);
        quarter->setFlippedY(anchor.y == 1);
    }
}

void MatchScene::addShieldLayer() { addChild(std::make_shared<ShieldLayer>(*_mapLayer), ShieldZ); }

void MatchScene::onEnterTransitionFinish() {
    BaseScene::onEnterTransitionFinish();
    GetChatListInstance();
    pushEventListener<GC_SYN_ITEMS>(this, &MatchScene::receiveSynItems);
    pushEventListener<GC_SYN_GAS>(this, &MatchScene::receiveSynGas);
    pushEventListener<GC_PLANE_POSITION>([this](const GC_PLANE_POSITION& flight) { _mapLayer->addPlane(flight); });
    pushEventListener<GC_LEAVE_ROOM>([this](const GC_LEAVE_ROOM& reply) { receiveLeaveRoom(reply.success == 1); });
    pushEventListener<GC_PLAYER_LEAVE>([](const GC_PLAYER_LEAVE& leave) { GameManager::removePlayer(leave.userId); });
    // Keeps the records up to date, since a landing is shown from them.
    pushEventListener<GC_TEAMMATE_OUTLINE>([](const GC_TEAMMATE_OUTLINE& gone) {
        if (Player* player = GameManager::getPlayer(gone.userId)) player->data.isOutLine = 1;
    });
    pushEventListener<GC_TEAMMATE_RECONNECT>([](const GC_TEAMMATE_RECONNECT& back) {
        if (Player* player = GameManager::getPlayer(back.userId)) player->data.isOutLine = 0;
    });
    pushEventListener<GC_EVENT_BOSS_NOTIFY>(this, &MatchScene::receiveEventBoss);
    pushEventListener<SHOW_NOAUTOAIM>(this, &MatchScene::showBlindness);
    // A lost link: the server asks for the key again, and then says whether the match still runs.
    pushEventListener<GC_TELL_ME_YOUR_KEY>([] { NetworkManager::receiveNeedReconnectToUdp(); });
    pushEventListener<GC_CHECK_BATTLE_RESULT>([this](const GC_CHECK_BATTLE_RESULT& check) {
        _quietDigests = 0;
        NetworkManager::receiveResultReconnectToUdp(check.result);
    });
    pushEventListener<BattleLinkBack>(&askForAll);
    NetworkManager::sendRealToBattle();
    startWorld();
    if (GameManager::getSceneState() == 2) GameManager::InitMapItem();
}

void MatchScene::onExit() {
    BaseScene::onExit();
    NetworkManager::closeTcpHandler();
    Audio::stopAllEffects();
    Audio::stopMusic();
    LoadingSign::close();
    BulletFactory::CleanPlist();
    GetChatListInstance().Clear();
    DataManager::releaseGameSceneResources();
    _gameWorld->Clean();
    GameManager::unloadMap();
}

void MatchScene::replaceMainScene() {
    unscheduleUpdate();
    NetworkManager::setSendUdpHeartBeat(false);
    NetworkManager::closeUdpHandler();
    Director::replaceScene(LoadGameScene::create(LoadGameScene::Target::MainScene));
}

bool MatchScene::keepInStep() {
    const double now = Clock::now();
    if (_digestTime == 0) _digestTime = now;
    if (now - _digestTime < DigestSeconds) return false;
    _digestTime = now;
    NetworkManager::sendGameStates();
    checkQuiet();
    return true;
}

bool MatchScene::isOver() const { return DataManager::isGameOver(); }

// If nothing changes any more, the match may be over and its result lost, or the server may not know that the player is
// here, so ask it. If it doesn't answer either, the link is dead. This is reported again and again, as another dialog
// may be open.
void MatchScene::checkQuiet() {
    const std::array counts{GameManager::getPlayerState(), GameManager::getItemState(), GameManager::getGasState(),
                            GameManager::getEquipState(), GameManager::getBombZoneState()};
    _quietDigests = std::exchange(_counts, counts) == counts ? _quietDigests + 1 : 0;
    if (_quietDigests < QuietDigests || isOver()) return;
    if (_quietDigests >= 2 * QuietDigests) {
        if (isPlaying()) NetworkManager::receiveResultReconnectToUdp(0);
        return;
    }
    NetworkManager::sendRealToBattle();
    NetworkManager::receiveNeedReconnectToUdp();
}

void MatchScene::startWorld() {
    if (_gameWorld) _gameWorld->Clean();
    _gameWorld = GameWorld::Create();
    _gameWorld->Start();
}

void MatchScene::AddCollision() {
    _collisionRoot->removeAllChildren();
    const TileMapInfo* map = GameManager::getMapInfo();
    if (!map) return;
    addWalls<WallPrefab>(*_collisionRoot, map->getBoxList());
    addWalls<RiverPrefab>(*_collisionRoot, map->getRiverBoxList());
}

void MatchScene::addMiniMap() { _miniMapLayer = addChild(std::make_shared<MiniMapLayer>(), MiniMapZ); }

Player* MatchScene::synPlayer(const record::PlayerCombatInfo& info, int64_t godTime) {
    const bool isAlive = info.isAlive == 1;
    const bool isOwnSide = info.userId == UserInfo::getUserId() || GameManager::isPartner(info.userId);
    const bool isSeen = isAlive || isOwnSide || GameManager::getPlayer(info.userId);
    Player* player = isSeen ? GameManager::addPlayer(info, _mapLayer.get()) : nullptr;
    if (!player) return nullptr;
    if (isAlive && (player->IsDead() || godTime > 0)) {
        GameManager::Respawn(info, godTime, *_collisionRoot);
    } else {
        player->setData(info);
        player->BodyAddTo(*_collisionRoot);
    }
    if (isOwnSide && info.maxHp > 0) {
        const float share = static_cast<float>(player->data.hp) / static_cast<float>(info.maxHp);
        EventManager::dispatchEvent(CHANGE_PARTNER_HP{.userId = info.userId, .percent = share * 100});
    }
    return player;
}

bool MatchScene::isAboard(const record::PlayerCombatInfo& info) { return info.height >= GameManager::PlayerHeight; }

void MatchScene::synAboard(const GC_SYN_PLAYER& sync) {
    std::set<int64_t> aboard;
    for (const record::PlayerCombatInfo& info : sync.playerInfos) {
        if (isAboard(info)) aboard.insert(info.userId);
    }
    GameManager::setAboard(std::move(aboard));
}

Player* MatchScene::receiveNews(const record::PlayerCombatInfo& info, int64_t godTime) {
    const int before = GameManager::getPlayerState();
    Player* player = synPlayer(info, godTime);
    GameManager::changePlayerState(before + 1);
    return player;
}

Player* MatchScene::receiveArrival(const record::PlayerCombatInfo& info) {
    return GameManager::getPlayer(info.userId) ? nullptr : receiveNews(info);
}

Player* MatchScene::receiveRespawn(const GC_RESPAWN& respawn) {
    const record::PlayerCombatInfo& info = respawn.player.playerCombatInfo;
    if (info.userId == 0) return nullptr; // refused
    const Player* player = GameManager::getPlayer(info.userId);
    const bool isKnown = player && player->IsAlive() && player->Effects().IsGod();
    return isKnown ? nullptr : receiveNews(info, respawn.repTime);
}

Player* MatchScene::receiveFallingDown(const GC_PLAYER_FALLING_DOWN& landing) {
    Player* player = GameManager::getPlayer(landing.userId);
    if (!player) GameManager::changePlayerState();
    if (!player || player->IsDown()) return nullptr;
    record::PlayerCombatInfo info = player->data;
    info.height = 0;
    info.x = landing.x;
    info.y = landing.y;
    if (landing.speed > 0) info.speed = landing.speed;
    receiveNews(info);
    player->Movement().downToGround();
    return player;
}

void MatchScene::receiveSynItems(const GC_SYN_ITEMS& items) {
    if (items.curState == GameManager::getItemState()) return;
    EventManager::dispatchEvent(GC_ADD_ITEMS{.item = items.addedItems});
    for (const int key : items.removedItems) EventManager::dispatchEvent(GC_REMOVE_ITEM{.key = key});
    EventManager::dispatchEvent(UPDATE_AIRDROP_TIP{});
    GameManager::changeItemState(items.curState);
}

void MatchScene::receiveSynGas(const GC_SYN_GAS& gas) {
    if (gas.curState == GameManager::getGasState()) return;
    _mapLayer->receiveGasMove({.spreadTotalTime = gas.spreadTotalTime,
                               .index = gas.index,
                               .lastCenterX = gas.gasCenterX,
                               .lastCenterY = gas.gasCenterY,
                               .lastRadius = gas.gasRadius,
                               .curCenterX = gas.safeCenterX,
                               .curCenterY = gas.safeCenterY,
                               .curRadius = gas.safeRadius},
                              gas.countDown);
    GameManager::changeGasState(gas.curState);
}

void MatchScene::receiveLeaveRoom(bool success) {
    if (!success) return Toast::show("leave_team_error");
    replaceMainScene();
    GetChatListInstance().Clear();
}

void MatchScene::receiveEventBoss(const GC_EVENT_BOSS_NOTIFY& area) {
    EventManager::dispatchEvent(ADD_CHICKEN_AREA{static_cast<float>(area.x), static_cast<float>(area.y),
                                                 static_cast<float>(area.width), static_cast<float>(area.height)});
    const auto notice = addChild(
        Sprite::create("#event_chicken.png"),
        {.at = Vec2{224, Director::size().height - 10}, .anchor = Anchor::TopLeft, .scale = 0.9F, .z = NoticeZ});
    const auto boss = notice->addChild(Skeleton::create("spine/player/200002"), Vec2{180, 60});
    boss->play("run", true);
    notice->cascadeOpacityThroughout();
    notice->runAction(sequence({delay(3), fadeOut(2), removeSelf()}));
}

void MatchScene::showBlindness(const SHOW_NOAUTOAIM& effect) {
    if (!_noAutoAimNode) _noAutoAimNode = addChild(Node::create(), BlindnessZ);
    if (effect.id == 1) showFlash(effect.time);
    if (effect.id == 2) showSplashes();
}

void MatchScene::clearBlindness() {
    if (_noAutoAimNode) std::exchange(_noAutoAimNode, nullptr)->removeFromParent();
}

void MatchScene::showFlash(float time) {
    constexpr float Scale = 8;
    if (!_flashBg) {
        _flashBg = _noAutoAimNode->addChild(Sprite::create("#flashbang_bg.png"), Director::center());
        _flashCenter = _noAutoAimNode->addChild(Sprite::create("#flashbang_center.png"), Director::center());
    }
    for (Node* sprite : {_flashBg.get(), _flashCenter.get()}) {
        sprite->stopAllActions();
        sprite->setScale(Scale);
        sprite->setOpacity(255);
        sprite->setVisible(true);
    }
    _flashBg->setScale(std::max(Scale, Director::size().width / _flashBg->width()));
    const float pulses = time - time / 5;
    const auto beat = [&](Action first, Action second) {
        return sequence({repeat(sequence({std::move(first), delay(0.05F), std::move(second), delay(0.3F)}),
                                static_cast<int>(pulses)),
                         fadeOut(pulses), hide()});
    };
    _flashBg->runAction(beat(fadeTo(0.3F, 2), fadeTo(0.3F, 8)));
    _flashCenter->runAction(beat(scaleTo(0.3F, Scale * 1.3F), scaleTo(0.3F, Scale)));
}

void MatchScene::showSplashes() {
    struct Span {
        float from, to;
    };
    constexpr Span Left{0.2F, 0.45F}, Right{0.55F, 0.85F}, Low{0.2F, 0.45F}, High{0.6F, 0.8F};
    const auto add = [&](Vec2 point) { addBurst(*_noAutoAimNode, "buff_effect_7_3", 0.1F, {.at = point, .scale = 2}); };
    const Size screen = Director::size();
    for (const auto& [x, y] : {std::pair{Left, Low}, {Left, High}, {Right, Low}, {Right, High}}) {
        add({Random::real(x.from, x.to) * screen.width, Random::real(y.from, y.to) * screen.height});
    }
    add(Director::center());
}

bool MatchScene::showResultPage() {
    const GC_GAME_OVER* result = DataManager::getResultData();
    if (!result) return false;
    if (_miniMapLayer) _miniMapLayer->setVisible(false); // the result's title takes its place
    addChild(GameResultLayer::Create(), ResultZ)->SetData(*result);
    DataManager::cleanResultData();
    return true;
}

} // namespace classic
