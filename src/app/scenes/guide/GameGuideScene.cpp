#include "app/scenes/guide/GameGuideScene.h"

#include "app/events/ClassicGuideEvents.h"
#include "app/events/ClassicPlayerEvents.h"
#include "app/events/LinkEvents.h"
#include "app/game/GameWorld.h"
#include "app/game/prefab/bullet/BulletFactory.h"
#include "app/game/prefab/map/WallPrefab.h"
#include "app/layer/Toast.h"
#include "app/layer/fight/controls/CancelZone.h"
#include "app/layer/fight/controls/JoystickAttack.h"
#include "app/layer/fight/controls/JoystickButton.h"
#include "app/layer/fight/controls/RockerLayer.h"
#include "app/layer/fight/controls/Slot.h"
#include "app/layer/fight/info/FightInfoClip.h"
#include "app/layer/fight/info/FightInfoLayer.h"
#include "app/layer/map/MapLayer.h"
#include "app/manager/NetworkManager.h"
#include "app/manager/data/DataManager.h"
#include "app/manager/data/LobbyRecords.h"
#include "app/manager/data/SceneResources.h"
#include "app/mapinfo/TileMapInfo.h"
#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "app/messages_cn/prepare/PrepareMessages.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "app/messages_cn/replicateitem/ReplicateitemMessages.h"
#include "app/model/player/Player.h"
#include "app/model/player/PlayerGear.h"
#include "app/model/player/PlayerMovement.h"
#include "app/scenes/LoadGameScene.h"
#include "app/scenes/MainScene.h"
#include "app/scenes/MatchingBanner.h"
#include "app/scenes/guide/GameGuideModule.h"
#include "app/scenes/guide/GameGuidePage.h"
#include "app/utility/GameMarks.h"
#include "app/utility/Sound.h"
#include "app/utility/UserInfo.h"
#include "engine/Actions.h"
#include "engine/Animation.h"
#include "engine/Audio.h"
#include "engine/Director.h"
#include "engine/Log.h"
#include "engine/Platform.h"
#include "engine/Sprite.h"
#include "game/guide/GameGuideNPC.h"
#include "game/scenes/MatchEntry.h"
#include "game/ui/fight/DesktopKeys.h"

namespace classic {
namespace {

using namespace Actions;
using namespace GameGuideDefined;

constexpr int MapZ = -5, PageZ = 10, BannerZ = 20;
constexpr int SoloMatch = 3;
constexpr int OnlyDance = 9002; // the first of the dances
constexpr int EnoughDamage = 420;
constexpr int NearlyHealed = 70; // hit points that may be missing
constexpr float ReadingTime = 2; // seconds, for the text that ends a step
constexpr float MatchPatience = 20;
constexpr Vec2 HandOffset{40, -36};
constexpr float BannerFromTop = 122;

std::shared_ptr<Sprite> createHand() {
    const auto hand = Sprite::create("#guide_hand_01.png");
    hand->runAction(forever(Actions::animate(Animation::numbered("guide_hand_0%d.png", 1, 2, 0.4F))));
    return hand;
}

void fadeAway(const Weak<Node>& node) {
    if (node) node->runAction(sequence({delay(0.05F), fadeOut(0.2F), removeSelf()}));
}

} // namespace

GameGuideScene::GameGuideScene() : BaseScene(GAME_STATE_FIGHT) {
    setName("GameGuideScene");
    GameManager::setHeartMode(HeartMode::tcp); // there is no battle link
    GameManager::setGameMode(SoloMatch);
    GameManager::setSpectateing(false);
    _mapLayer = addChild(std::make_shared<MapLayer>(this), MapZ);
    UserInfo::setDances({OnlyDance});
    _fight = addChild(std::make_shared<FightInfoLayer>());
    _rocker = addChild(std::make_shared<RockerLayer>(this));
    _fight->setPrepare();
    _rocker->setPrepare();
    _mapLayer->setPrepare();
    _fight->setGuide();
    addWalls();
    _tips = addChild(GameGuideNPC::Create(), Vec2{120, Director::size().height - 140});
    _tips->setVisible(false);
}

GameGuideScene::~GameGuideScene() = default;

void GameGuideScene::addWalls() {
    _collisionRoot = addChild(Node::create());
    const TileMapInfo* map = GameManager::getMapInfo();
    if (!map) return;
    for (const Rect& box : map->getBoxList()) _collisionRoot->addChild(WallPrefab::Create(box.size()), box.center());
}

void GameGuideScene::onEnterTransitionFinish() {
    BaseScene::onEnterTransitionFinish();
    listen();
    _gameWorld = GameWorld::Create();
    _gameWorld->Start();
    playMusic(localSound("music_background_main"), true);
    after(0.1F, [this] {
        GetGameGuideInstance().Start();
        openPage();
    });
}

void GameGuideScene::listen() {
    pushEventListener<GGS_ADD_PLAYER>(this, &GameGuideScene::_ReceiveAddPlayer);
    pushEventListener<GGS_ADD_MOVE_TARGET>(this, &GameGuideScene::_ReceiveAddMoveTarget);
    pushEventListener<GGS_ADD_WAY_PATH>(this, &GameGuideScene::_ReceiveAddWayPath);
    pushEventListener<GGS_ADD_HAND>(this, &GameGuideScene::_ReceiveAddHand);
    pushEventListener<GGS_RELOADING>(this, &GameGuideScene::_UpdateClip);
    pushEventListener<GC_CHANGE_HP>(this, &GameGuideScene::_UpdateHealthy);
    pushEventListener<GC_FLASH>(this, &GameGuideScene::_UpdateFlash);
    pushEventListener<CG_PICK_UP_ITEM>(this, &GameGuideScene::_UpdateEquipItems);
    pushEventListener<GC_CREATE_GRENADE_ZONE>(this, &GameGuideScene::RemoveHand);
    pushEventListener<GC_EQUIP_ITEM>([](const GC_EQUIP_ITEM& equip) {
        if (const Player* player = GameManager::getPlayer(equip.userId)) player->Gear().equipItem(equip.item, true);
    });
    pushEventListener<GC_MATCH_TIME_OUT>(this, &GameGuideScene::leaveWithoutMatch);
    pushEventListener<GC_MATCH_OVER_TIME>(this, &GameGuideScene::leaveWithoutMatch);
    pushEventListener<GC_BATTLE_KEY>([this](const GC_BATTLE_KEY& key) {
        if (_search) _search->found();
        MatchEntry::ConnectBattleLink(key);
        after(MatchPatience, [this] { leaveWithoutMatch(); });
    });
    pushEventListener<BATTLE_CONNECT_SUCCESS>([] { NetworkManager::SendCheckBattleKey(); });
    pushEventListener<GC_SWITCH_TO_BATTLE_GROUND>(this, &GameGuideScene::_ReceiveSwitchToBattle);
}

void GameGuideScene::onExit() {
    BaseScene::onExit();
    NetworkManager::closeTcpHandler();
    Audio::stopAllEffects();
    Audio::stopMusic();
    GameManager::cleanPlayer();
    BulletFactory::CleanPlist();
    DataManager::releaseGameSceneResources();
    if (_gameWorld) _gameWorld->Clean();
    GetGameGuideInstance().End();
    GameManager::unloadMap();
}

void GameGuideScene::update(float dt) {
    BaseScene::update(dt);
    NetworkManager::sendHeartBeat();
    GameGuide& guide = GetGameGuideInstance();
    guide.Update();
    _gameWorld->OnUpdate(dt);
    _fight->OnUpdate(dt, _mapLayer->scaleX());
    _rocker->EnableMove(!guide.IsPause());
    if (guide.IsPause() || _isFinish) return;
    if (guide.GuideType() == GuideTypes::Move) _UpdateMoveTarget();
    if (guide.GuideType() == GuideTypes::Shooting) _UpdateShooting();
}

// --- What a step is made of.

void GameGuideScene::openPage() {
    const auto page = GameGuidePage::Create(GetGameGuideInstance().GuideType());
    if (!page) return;
    page->RegisterEndCallFunc([this] { _OnStart(); });
    page->RegisterSkipCallFunc([this] { searchMatch(); });
    addChild(page, Director::center(), PageZ);
}

void GameGuideScene::_OnStart() {
    GameGuide& guide = GetGameGuideInstance();
    guide.UpdateGuideItems();
    _tips->setVisible(true);
    _tips->SetText({GameTip(guide.GuideType()), DesktopKeys::Letters()});
}

void GameGuideScene::_ReceiveAddPlayer(const GGS_ADD_PLAYER& player) {
    Player* added = GameManager::addPlayer(player.data, _mapLayer.get());
    if (!added) return;
    added->BodyAddTo(*_collisionRoot);
    if (added->IsSelf()) return;
    added->Movement().faceTo(Pi); // the start is to the left
    // The mouse fires at the pointer, so the hand points at the trainer.
    if (Platform::isDesktop()) _hand = added->addChild(createHand(), Player::WeaponPos + HandOffset, 1);
}

void GameGuideScene::_ReceiveAddMoveTarget(const GGS_ADD_MOVE_TARGET& target) {
    const auto area = Sprite::create("#ggs_area.png");
    const Vec2 middle = target.box.origin() + area->size().center();
    _target = _mapLayer->FloorLayer().addChild(area, middle);
    _targetArea = {middle - target.box.size().center(), target.box.size()};
}

// The arrows light up one after the other.
void GameGuideScene::_ReceiveAddWayPath(const GGS_ADD_WAY_PATH& path) {
    const auto way = _mapLayer->FloorLayer().addChild(Node::create(), path.point);
    way->setRotation(path.rotation);
    way->setCascadeOpacity(true);
    for (int i = 0; i < 3; ++i) {
        const auto arrow = way->addChild(Sprite::create("#ggs_way.png"), Vec2{35.F * static_cast<float>(i), 0});
        arrow->setOpacity(0);
        const float wait = 0.1F * static_cast<float>(i);
        arrow->runAction(forever(sequence({delay(wait), fadeIn(0.2F), fadeOut(0.2F), delay(0.3F - wait)})));
    }
    _wayPath = way;
}

void GameGuideScene::_ReceiveAddHand(const GGS_ADD_HAND& hand) {
    if (hand.type == HandTypes::Attack && Platform::isDesktop()) return; // on a desktop the hand points at the trainer
    RemoveHand();
    const auto sprite = createHand();
    const Vec2 place = placeOf(hand.type) + HandOffset;
    const float rightmost = Director::size().width - sprite->width() / 2;
    _hand = _rocker->addChild(sprite, Vec2{std::min(place.x, rightmost), place.y}, 1);
    // Shooting would empty the clip, which then reloads by itself. A quick player has reloaded before the hand appears.
    if (hand.type == HandTypes::Clip) _rocker->EnableAttack(_finishClip);
}

Vec2 GameGuideScene::placeOf(HandTypes control) const {
    switch (control) {
        case HandTypes::Attack:
            return _rocker->Attack().position();
        case HandTypes::Treat:
            return _rocker->Treat().position();
        case HandTypes::Flash:
            return _rocker->Skill().position();
        case HandTypes::Grenade:
            return _rocker->Grenade().position();
        case HandTypes::Clip:
            return _fight->Clip().ClipPlace();
        case HandTypes::None:
            break;
    }
    return {};
}

void GameGuideScene::RemoveHand() {
    if (_hand) _hand->removeFromParent();
    _hand.reset();
}

// --- What completes it.

void GameGuideScene::_UpdateMoveTarget() {
    const Player* player = GameManager::getDisplayPlayer();
    if (!player || !_target || !_targetArea.grown(1).contains(player->Movement().CurrPos())) return;
    fadeAway(_target);
    fadeAway(_wayPath);
    complete();
}

void GameGuideScene::_UpdateShooting() {
    if (GetGameGuideInstance().GunOutPutPower() >= EnoughDamage) complete();
}

void GameGuideScene::_UpdateClip() {
    if (GetGameGuideInstance().GuideType() != GuideTypes::LoadingClip || _finishClip) return;
    _finishClip = true;
    _rocker->EnableAttack(true);
    after(ReadingTime, [this] { complete(); });
}

void GameGuideScene::_UpdateHealthy(const GC_CHANGE_HP& change) {
    if (_isFinish) return;
    const GuideTypes step = GetGameGuideInstance().GuideType();
    const bool isHealed = change.hitType == 1 && change.offsetHp > 0 && change.maxHp - change.curHp < NearlyHealed;
    const bool isTrainerHit = change.weaponId == GameGuide::GrenadeId && change.userId == GameGuide::TrainerId;
    if ((step == GuideTypes::Healthy && isHealed) || (step == GuideTypes::Prop && isTrainerHit)) complete();
}

// Between the steps the player is flashed back to the start.
void GameGuideScene::_UpdateFlash() {
    const GameGuide& guide = GetGameGuideInstance();
    if (guide.GuideType() == GuideTypes::Flash && !guide.IsPause() && !_isFinish) complete();
}

void GameGuideScene::_UpdateEquipItems(const CG_PICK_UP_ITEM& request) {
    GameGuide& guide = GetGameGuideInstance();
    if (guide.GuideType() != GuideTypes::Prop) return;
    const auto* item = guide.Item(request.key);
    if (item && item->id == GameGuide::GrenadeId) {
        fadeAway(_wayPath);
        _ReceiveAddHand({HandTypes::Grenade});
    }
    after(0.05F, [key = request.key] { GetGameGuideInstance().PickUp(key); });
}

void GameGuideScene::complete() {
    _isFinish = true;
    const char* done = DoneTip(GetGameGuideInstance().GuideType());
    _tips->SetText(done);
    logInfo("[GameGuideScene] {}", done);
    RemoveHand();
    after(ReadingTime, [this] { nextStep(); });
}

void GameGuideScene::nextStep() {
    GameGuide& guide = GetGameGuideInstance();
    guide.Finish();
    if (guide.GuideType() == GuideTypes::End) {
        _tips->SetText(GameTip(GuideTypes::End));
        guide.Continue();
        return searchMatch();
    }
    _isFinish = false;
    _tips->setVisible(false);
    openPage();
}

// --- The way out.

void GameGuideScene::searchMatch() {
    if (_search || _isLeaving) return;
    GameInfo::setTutorialDone();
    SendCG_MATCH_MAKING({.matchMode = SoloMatch, .aiMode = 0, .matchPartner = 1, .raidsId = 0});
    _search = addChild(std::make_shared<MatchingBanner>([this] { leaveWithoutMatch(); }),
                       Vec2{Director::center().x, Director::size().height - BannerFromTop}, BannerZ);
}

void GameGuideScene::leaveWithoutMatch() {
    if (!_search || std::exchange(_isLeaving, true)) return;
    _search->removeFromParent();
    SendCG_CANCEL_MATCH_MAKING();
    MainScene::AskForMatch(); // the match may be granted at this very moment
    Toast::show("SearchingTimeOut");
    after(ReadingTime, [] { Director::replaceScene(LoadGameScene::create(LoadGameScene::Target::MainScene)); });
}

void GameGuideScene::_ReceiveSwitchToBattle(const GC_SWITCH_TO_BATTLE_GROUND& match) {
    GameManager::Battle(match);
    Director::replaceScene(LoadGameScene::create(LoadGameScene::Target::GameScene));
}

} // namespace classic
