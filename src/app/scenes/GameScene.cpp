#include "app/scenes/GameScene.h"

#include "app/dialog/DisconnectDialog.h"
#include "app/events/BattleEvents.h"
#include "app/events/ClassicMapEvents.h"
#include "app/events/ClassicPlayerEvents.h"
#include "app/events/LinkEvents.h"
#include "app/events/LobbyEvents.h"
#include "app/events/SocialEvents.h"
#include "app/game/GameWorld.h"
#include "app/layer/chat/ChatList.h"
#include "app/layer/chat/PlayerChatLayer.h"
#include "app/layer/fight/controls/RockerLayer.h"
#include "app/layer/fight/info/FightInfoLayer.h"
#include "app/layer/fight/minimap/MiniMapLayer.h"
#include "app/layer/map/MapLayer.h"
#include "app/layer/spectate/SpectateFightLayer.h"
#include "app/manager/DialogManager.h"
#include "app/manager/NetworkManager.h"
#include "app/manager/data/DataManager.h"
#include "app/messages_cn/prepare/PrepareMessages.h"
#include "app/messages_cn/reconnect/ReconnectMessages.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "app/messages_cn/replicateitem/ReplicateitemMessages.h"
#include "app/model/player/Player.h"
#include "app/model/player/PlayerGear.h"
#include "app/model/player/PlayerMovement.h"
#include "app/scenes/MainScene.h"
#include "app/ui/Layout.h"
#include "app/utility/UserInfo.h"
#include "engine/Audio.h"
#include "engine/Director.h"
#include "engine/Pictures.h"
#include "engine/Sprite.h"
#include "engine/ui/ControlButton.h"
#include "game/tables/Prices.h"
#include "game/ui/fight/DesktopKeys.h"
#include "varogame/ButtonFactory.h"

namespace classic {
namespace {

constexpr int WaitingArea = 1, Field = 2; // scene states
constexpr int JumpButtonZ = 10001;
constexpr int RevivalZ = 2008; // over the minimap

// The map's zoom for a player at that height: all the way out in the airplane, and 1 on the ground.
float zoomAt(float height) {
    const float slope = GameManager::PlayerHeight / (1 / GameManager::getMapMinScale() - 1);
    return GameManager::getMapMaxScale() / (height / slope + 1);
}

} // namespace

GameScene::GameScene() {
    setName("GameScene");
    _rockerLayer = addChild(std::make_shared<RockerLayer>(this));
    _fightInfoLayer = addChild(std::make_shared<FightInfoLayer>());
    addChild(_fightInfoLayer->Revival(), RevivalZ);
    addChatButton();
    setLayerState();
    GameManager::setSpectateing(false);
}

GameScene::~GameScene() = default;

void GameScene::onEnterTransitionFinish() {
    MatchScene::onEnterTransitionFinish();
    pushEventListener<CHAT_UNREAD_RED>([this](const CHAT_UNREAD_RED& unread) {
        if (_chatRedDot) _chatRedDot->setVisible(unread.visible);
    });
    pushEventListener<GC_START_BATTLE>(this, &GameScene::receiveStartBattle);
    pushEventListener<GC_PLAYER_JUMP>([this](const GC_PLAYER_JUMP& jump) { receiveJump(jump.player); });
    pushEventListener<GC_PLAYER_FALLING_DOWN>([this](const GC_PLAYER_FALLING_DOWN& landing) {
        const Player* player = receiveFallingDown(landing);
        if (player && player->IsSelf()) Pictures::removeSheet("plist/ui_prepare");
    });
    pushEventListener<GC_ADD_ROLE>(this, &GameScene::receiveAddRole);
    pushEventListener<GC_SYN_PLAYER>(this, &GameScene::receiveSynPlayer);
    pushEventListener<GC_SYN_EQUIP>(this, &GameScene::receiveSynEquip);
    pushEventListener<GC_KILL_PLAYER>(this, &GameScene::receiveKill);
    pushEventListener<GC_RESPAWN>([this](const GC_RESPAWN& respawn) { receiveRespawn(respawn); });
    pushEventListener<GC_EQUIP_ITEM>([](const GC_EQUIP_ITEM& equip) {
        if (const Player* player = GameManager::getPlayer(equip.userId)) {
            player->Gear().equipItem(equip.item, true, true);
        }
    });
    pushEventListener<GC_GAME_OVER>(this, &GameScene::receiveGameOver);
    pushEventListener<GAME_DISCONNECT>(this, &GameScene::receiveDisconnect);
    pushEventListener<EXIT_OBSERVE>(this, &GameScene::exitObserveCallback);
    pushEventListener<ENTER_OBSERVE>(this, &GameScene::enterObserve);
}

void GameScene::onExit() {
    MatchScene::onExit();
    NetworkManager::closeBattleConnect();
}

void GameScene::update(float dt) {
    MatchScene::update(dt);
    NetworkManager::sendHeartBeat();
    updateJumpButton();
    UpdateSyncItemState();
    _gameWorld->OnUpdate(dt);
    _fightInfoLayer->OnUpdate(dt, _mapLayer->scaleX());
}

void GameScene::setLayerState(const GC_PLANE_POSITION* flight) {
    if (GameManager::getSceneState() != WaitingArea) return setFightState(flight);
    _fightInfoLayer->setPrepare();
    _rockerLayer->setPrepare();
    _mapLayer->setPrepare();
    addSfPlayer();
    AddCollision();
}

void GameScene::setFightState(const GC_PLANE_POSITION* flight) {
    _fightInfoLayer->GameStart();
    if (_chatRoot) {
        GetChatListInstance().Clear();
        std::exchange(_chatRoot, nullptr)->removeFromParent();
    }
    _mapLayer->setFight();
    AddCollision();
    addMiniMap();

    _fightInfoLayer->setJump();
    _rockerLayer->setJump();
    if (UserInfo::getUserData().height != GameManager::PlayerHeight) return addSfPlayer();
    _rockerLayer->setVisible(false);
    if (flight) {
        _mapLayer->addPlane(*flight);
    } else {
        SendCG_PLANE_POSITION();
    }
}

void GameScene::addSfPlayer() {
    receiveNews(UserInfo::getUserData());
    if (GameManager::IsDungeonDouble()) EventManager::dispatchEvent(ADD_KILL_NUMBER{.userId = UserInfo::getUserId()});
}

void GameScene::addChatButton() {
    if (GameManager::getSceneState() != WaitingArea) return;
    _chatRoot = addChild(Node::create());
    const auto handle = _chatRoot->addChild(Sprite::create("#pb_chat_fold_btn.png"),
                                            Vec2{safeMargin().left + 25, Director::center().y});
    const auto face = Node::create({49, 100});
    face->addChild(Sprite::create("#pb_chat_fold_arrow.png"), {.at = face->size().center() - Vec2{3, 0}, .scale = -1});
    _chatRedDot = face->addChild(Sprite::create("#main_ui_new.png"), face->size().center() + Vec2{15, 35});
    _chatRedDot->setVisible(false);
    const auto openChat = [this] {
        _chatRedDot->setVisible(false);
        _chatRoot->addChild(PlayerChatLayer::Create())->Show();
    };
    handle->addChild(ButtonFactory::faceButton(face, openChat), Vec2{25, 50});
}

void GameScene::updateJumpButton() {
    if (_jumpBtn || !_mapLayer->IsCanJump()) return;
    const auto button = ControlButton::create({.normal = "#btn_jump.png"}, {167, 156});
    const auto jump = [button = Weak<ControlButton>(button)] {
        if (!button->isEnabled()) return;
        button->setEnabled(false);
        SendCG_PLAYER_JUMP();
    };
    button->setHandler(ControlButton::Event::TouchUpInside, jump);
    DesktopKeys::AddShortcut(*button, Key::Space, {button->width() / 2, 8}, jump);
    addChild(button, {.at = Vec2{Director::size().width - 200, 200}, .z = JumpButtonZ, .name = "jump"});
    _jumpBtn = button;
}

void GameScene::removeJumpButton() {
    if (_jumpBtn) _jumpBtn->removeFromParent();
    _jumpBtn.reset();
}

void GameScene::UpdateSyncItemState() {
    if (keepInStep() && GameManager::getSceneState() == Field)
        SendCG_ITEM_STATE({.itemState = static_cast<int16_t>(GameManager::getItemState())});
}

bool GameScene::isOver() const { return MatchScene::isOver() || _isResultShown; }

void GameScene::receiveStartBattle(const GC_START_BATTLE& start) {
    if (GameManager::getSceneState() != WaitingArea) return;
    Audio::stopAllEffects();
    GameManager::setSceneState(Field);
    std::set<int64_t> aboard;
    for (const auto& [id, player] : GameManager::getPlayers()) aboard.insert(id);
    GameManager::setAboard(std::move(aboard));
    auto self = UserInfo::getUserData();
    self.height = static_cast<int16_t>(GameManager::PlayerHeight);
    UserInfo::setUserData(self);
    const GC_PLANE_POSITION flight{.curPointX = start.curPointX,
                                   .curPointY = start.curPointY,
                                   .startPointX = start.curPointX,
                                   .startPointY = start.curPointY,
                                   .targetPointX = start.targetPointX,
                                   .targetPointY = start.targetPointY,
                                   .planeSpeed = start.planeSpeed};
    setLayerState(&flight);
    GameManager::GameStart();
    clearBlindness();
    startWorld();
    GameManager::InitMapItem();
}

void GameScene::receiveJump(const record::PlayerCombatInfo& info) {
    const Player* player = receiveArrival(info);
    if (player && player->IsSelf()) player->Movement().addCloud();
}

void GameScene::receiveAddRole(const GC_ADD_ROLE& roles) {
    const bool isDungeon = GameManager::IsDungeon();
    if (isDungeon) _fightInfoLayer->UpdateDungeonInfo(roles);
    const bool isWaiting = isDungeon && GameManager::IsGameStart() == false;
    for (const record::PlayerCombatInfo& info : roles.playerInfos) {
        if (isWaiting) {
            GameManager::changePlayerState();
        } else {
            receiveArrival(info);
        }
    }
}

void GameScene::receiveKill(const GC_KILL_PLAYER& kill) {
    if (GameManager::IsDungeonDouble() && GameManager::getPartnerInfo(kill.userId)) {
        EventManager::dispatchEvent(ADD_KILL_NUMBER{.userId = kill.userId});
    }
    if (kill.deadUserId != UserInfo::getUserId()) return;
    _fightInfoLayer->ShowRespawnTips({kill.maxReLives, kill.useReLives, kill.costGems});
    DataManager::setDeadDamage(std::abs(kill.damage));
    const Player* killer = GameManager::getPlayer(kill.userId);
    DataManager::setDeadData(kill, killer ? killer->data.nickname : "");
}

void GameScene::receiveSynPlayer(const GC_SYN_PLAYER& sync) {
    if (sync.curState == GameManager::getPlayerState()) return;
    synAboard(sync);
    std::set<int64_t> present;
    for (const record::PlayerCombatInfo& info : sync.playerInfos) {
        present.insert(info.userId);
        if (!isAboard(info)) synPlayer(info);
    }
    // A copy, since removing players changes the list.
    const auto players = GameManager::getPlayers();
    for (const auto& [id, player] : players) {
        if (!present.contains(id)) GameManager::removePlayer(id, false);
    }
    // A player who reconnects while dead watches the partner, who is known only from now on.
    const Player* self = GameManager::getPlayer(UserInfo::getUserId());
    if (self && self->IsDead() && GameManager::IsDungeon()) GameManager::setObserving(true);
    if (GameManager::getPlayerState() == 0) NetworkManager::sendGameStates();
    GameManager::changePlayerState(sync.curState);
}

Player* GameScene::synPlayer(const record::PlayerCombatInfo& info, int64_t godTime) {
    using Shown = std::optional<std::pair<bool, bool>>;
    const auto shown = [&info] {
        const Player* player = GameManager::getPlayer(info.userId);
        return player ? Shown({player->IsAlive(), player->IsDown()}) : Shown();
    };
    const Shown before = shown();
    Player* player = MatchScene::synPlayer(info, godTime);
    if (!player || !player->IsSelf() || _isResultShown || before == shown()) return player;
    if (player->IsAlive()) {
        showOwnState(*player);
    } else {
        offerRevival(player->data);
    }
    return player;
}

void GameScene::showOwnState(const Player& self) {
    if (GameManager::getSceneState() != Field) return;
    _rockerLayer->setVisible(true);
    _mapLayer->removePlane();
    removeJumpButton();
    EventManager::dispatchEvent(
        CHANGE_MAPSCALE{.scale = zoomAt(static_cast<float>(self.data.height)), .isAction = false});
    if (!self.IsDown()) return;
    _rockerLayer->setFight();
    _fightInfoLayer->setFight();
}

// The message of the player's death would have made this offer, but it came while the link was down.
void GameScene::offerRevival(const record::PlayerCombatInfo& info) {
    _fightInfoLayer->ShowRespawnTips(
        {.maxReLives = Prices::Revivals, .useReLives = info.reLiveTimes, .costGems = Prices::Revival});
}

void GameScene::receiveSynEquip(const GC_SYN_EQUIP& sync) {
    if (sync.curState == GameManager::getEquipState()) return;
    for (const record::PlayerEquipmentInfo& equipment : sync.playerEquips) {
        const Player* player = GameManager::getPlayer(equipment.userId);
        if (!player) continue;
        for (const record::MapItem& item : equipment.items) player->Gear().equipItem(item);
        if (player->IsSelf()) player->Gear().KeepOnly(equipment.items);
    }
    GameManager::changeEquipState(sync.curState);
}

void GameScene::receiveDisconnect() {
    if (DataManager::isGameOver() || _isResultShown) return;
    MainScene::AskForMatch(); // it may still run, if only the link was silent
    DialogManager::openDialog<DisconnectDialog>({.type = DisconnectType::gameover});
}

void GameScene::enterObserve() {
    if (_isResultShown || _watchLayer) return;
    _fightInfoLayer->setVisible(false);
    GameManager::setSpectateing(true);
    _watchLayer = addChild(SpectateFightLayer::Create());
    _rockerLayer->setVisible(false);
}

} // namespace classic
