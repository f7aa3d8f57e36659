#include "game/prefab/brawler/BrawlerManager.h"

#include "app/events/GameEvents.h"
#include "app/manager/EventManager.h"
#include "app/messages_cn/reconnect/ReconnectMessages.h"
#include "app/utility/UserInfo.h"
#include "engine/Find.h"
#include "engine/Log.h"
#include "game/dungeon/DungeonGame.h"
#include "game/dungeon/GameGuideModule.h"
#include "game/prefab/brawler/BrawlerFactory.h"
#include "game/prefab/brawler/overhead/BattleHpEffectManager.h"
#include "game/utility/SceneRoots.h"

namespace {

// Seconds between two creations.
constexpr float DtDealyTime = 0.06f;

void setFollowed(BrawlerPrefab* brawler, bool followed) {
    if (!brawler) return;
    if (followed) {
        EntityManager::GetOrAddComponent<component::FollowTarget>(brawler->Entity());
    } else {
        brawler->RemoveComponent<component::FollowTarget>();
    }
}

// A walking brawler is shown a little behind, so a refresh moves only one that is far behind. It never moves the local
// player, whose steps this client decides.
bool hasMissedSteps(const BrawlerPrefab& shown, const BrawlerSource& info) {
    constexpr float Behind = 200;
    return info.userId != UserInfo::getUserId() && shown.Point().Get().distanceTo({info.x, info.y}) > Behind;
}

std::vector<BrawlerPrefab*> between(BrawlerManager::Brawlers::const_iterator first,
                                    BrawlerManager::Brawlers::const_iterator last) {
    std::vector<BrawlerPrefab*> found;
    for (; first != last; ++first) {
        if (first->second) found.push_back(first->second.get());
    }
    return found;
}

} // namespace

BrawlerManager::BrawlerManager(DungeonGame& game)
    : _game(game), _hpEffectManager(std::make_unique<BattleHpEffectManager>()), _dtTimer(DtDealyTime) {}

BrawlerManager::~BrawlerManager() = default;

void BrawlerManager::Start() {
    _runing = true;
    _isOpen = false;
    _deadPointArray.clear();
    for (BrawlerPrefab* player : _Players()) player->PlayInit();
    _UpdateFllowTarget();
    Stop();
    _Listen();
    _OnCheckOpenDoor();
}

void BrawlerManager::OnExitLevel() {
    if (!_runing) return;
    Stop();
    for (BrawlerPrefab* player : _Players()) player->PlayFadeOut();
    _hpEffectManager->Clean();
    CleanAllMonsters();
    _runing = false;
}

void BrawlerManager::ExitGame() {
    Stop(); // otherwise the brawlers removed below could count as a cleared room
    _cacheBrawlerArray.clear();
    _brawlerBuffer.clear();
    _synCounter = 0;
    _leftMonster = 0;
    for (const auto& [userId, brawler] : std::exchange(_brawlers, {})) {
        if (brawler) brawler->Destroy();
    }
}

void BrawlerManager::OnUpdate(float dt) {
    if (!_runing || _brawlerBuffer.empty()) return;
    if (_dtTimer > 0) {
        _dtTimer -= dt;
        return;
    }
    _dtTimer = DtDealyTime;
    UpdateCreateBrawler();
}

bool BrawlerManager::UpdateCreateBrawler() {
    if (_brawlerBuffer.empty()) return false;
    const BrawlerSource info = std::move(_brawlerBuffer.back());
    _brawlerBuffer.pop_back();
    if (!_AddBrawler(info) && info.IsMonster()) --_leftMonster;
    // For a dead brawler the door is checked once its body is gone.
    if (_runing && info.IsLiving()) _OnCheckOpenDoor();
    return true;
}

void BrawlerManager::LoadBrawlersToCache(const std::vector<record::PvePlayerCombatInfo>& array,
                                         std::optional<int> synCounter) {
    if (!synCounter) {
        _synCounter += static_cast<int>(array.size());
        _cacheBrawlerArray.insert(_cacheBrawlerArray.end(), array.begin(), array.end());
    } else if (*synCounter == _synCounter) {
        logInfo("[BrawlerManager] 加载人物到缓存(丢弃 同步过来的) synCounter: {}, synCounter: {}", _synCounter,
                *synCounter);
    } else {
        _synCounter = *synCounter;
        _cacheBrawlerArray = array;
        logInfo("[BrawlerManager] 加载人物到缓存(同步过来的) synCounter: {}", _synCounter);
    }
}

void BrawlerManager::_AddCacheBrawlers() {
    for (const record::PvePlayerCombatInfo& cached : std::exchange(_cacheBrawlerArray, {})) {
        _SyncBrawler(BrawlerSource(cached));
    }
}

void BrawlerManager::SetInitPoint(const std::vector<InitPoint>& points) {
    for (const InitPoint& point : points) {
        if (BrawlerPrefab* brawler = Get(point.id)) brawler->ResetPoint(point.x, point.y);
    }
}

void BrawlerManager::UpdateLevel(const record::PlayerCombatInfo& playerInfo) {
    if (BrawlerPrefab* self = Get()) self->ResetPoint(playerInfo.x, playerInfo.y);
}

BrawlerPrefab* BrawlerManager::Get(std::optional<int64_t> userId) const {
    return findIn(_brawlers, userId.value_or(UserInfo::getUserId()));
}

std::optional<Vec2> BrawlerManager::GetDeadPoint(int64_t userId) const {
    const auto point = _deadPointArray.find(userId);
    return point == _deadPointArray.end() ? std::nullopt : std::optional(point->second);
}

std::vector<BrawlerSource> BrawlerManager::PlayerSourceArray() const {
    std::vector<BrawlerSource> sources;
    for (const BrawlerPrefab* player : _Players()) sources.push_back(player->Data().Source());
    return sources;
}

std::vector<record::PlayerBuffStates> BrawlerManager::SynBuffArray() const { return {}; }

bool BrawlerManager::IsCleanAndExit() const {
    if (_leftMonster > 0) {
        logInfo("[BrawlerManager]IsCleanAndExit():false (还有{}个怪)", _leftMonster);
        return false;
    }
    if (!_game.IsEndGroup()) {
        logInfo("[BrawlerManager]IsCleanAndExit():false (不是最后一波)");
        return false;
    }
    if (_runingBrawlerCounter == 0) {
        logInfo("[BrawlerManager]IsCleanAndExit():false (没有存活的单位: {})", _runingBrawlerCounter);
        return false;
    }
    return true;
}

void BrawlerManager::CleanAllMonsters() {
    for (BrawlerPrefab* monster : _Monsters()) monster->OnDead();
    _brawlers.erase(_brawlers.begin(), _brawlers.lower_bound(0));
    _Unqueue(&BrawlerSource::IsMonster);
    _leftMonster = 0;
}

std::vector<BrawlerPrefab*> BrawlerManager::_Players() const {
    return between(_brawlers.upper_bound(0), _brawlers.end());
}

std::vector<BrawlerPrefab*> BrawlerManager::_Monsters() const {
    return between(_brawlers.begin(), _brawlers.lower_bound(0));
}

bool BrawlerManager::_IsWaiting(int64_t userId) const {
    return std::ranges::count(_brawlerBuffer, userId, &BrawlerSource::userId) > 0;
}

void BrawlerManager::_Queue(const BrawlerSource& info) {
    _Unqueue([&](const BrawlerSource& waiting) { return waiting.userId == info.userId; });
    _brawlerBuffer.push_back(info);
    if (info.IsMonster()) ++_leftMonster;
}

void BrawlerManager::_Unqueue(const std::function<bool(const BrawlerSource&)>& matches) {
    for (const BrawlerSource& waiting : _brawlerBuffer) {
        if (waiting.IsMonster() && matches(waiting)) --_leftMonster;
    }
    std::erase_if(_brawlerBuffer, matches);
}

bool BrawlerManager::_AddBrawler(const BrawlerSource& info) {
    logInfo("[BrawlerManager]创建一个人物: {}", info.userId);
    if (Get(info.userId)) {
        logInfo("[BrawlerManager] _PushBrawler fail! ({} is exist)", info.userId);
        return false;
    }
    const auto brawler = info.userId > 0 ? _CreatePlayer(info) : BrawlerFactory::CreateEnemy(info);
    if (!brawler) return false;
    ++_runingBrawlerCounter;
    G_Utility::AddPrefabToRoot(brawler);
    const bool isLiving = !brawler->Data().IsDead();
    if (isLiving) {
        _brawlers[info.userId] = brawler;
    } else if (info.userId == UserInfo::getUserId()) {
        _fallen = info;
    }
    _Announce(*brawler);
    return isLiving;
}

std::shared_ptr<BrawlerPrefab> BrawlerManager::_CreatePlayer(const BrawlerSource& info) {
    // The player's previous body may still be playing its death.
    if (const Entity* corpse = EntityManager::GetBrawlerEntity(info.userId)) {
        if (BasePrefab* prefab = corpse->Prefab()) prefab->Destroy();
    }
    _game.LoadHeroSource(info.heroId, info.gunId);
    return info.userId == UserInfo::getUserId() ? BrawlerFactory::CreateSelf(info)
                                                : BrawlerFactory::CreateComrades(info);
}

void BrawlerManager::_Announce(BrawlerPrefab& brawler) {
    BrawlerData& data = brawler.Data();
    if (data.Id() <= 0) {
        if (data.Source().isBoss == 1) EventManager::dispatchEvent(GameAddBossPhoto{.data = &data});
        _game.Guide().AddMonster();
        return;
    }
    if (data.Id() == UserInfo::getUserId()) {
        _UpdateFllowTarget(); // the camera may have followed the teammate until now
        EventManager::dispatchEvent(GameControllerRefresh{});
    }
    EventManager::dispatchEvent(GameAddBrawlerPhoto{.data = &data});
}

void BrawlerManager::_SyncBrawler(BrawlerSource info) {
    BrawlerPrefab* brawler = Get(info.userId);
    if (!brawler) {
        if (info.IsMonster()) {
            if (info.hp > 0) _Queue(info);
            return;
        }
        logInfo("_SynHero 添加的角色 hp: {}, stay: {}", info.hp, info.stay);
        // Who comes into the room needs the fallen, too: for their portraits, and for the own controls.
        if (info.IsLiving()) {
            _game.StopAdvRevive();
        } else if (_runing) {
            return;
        }
        _Queue(info);
        return;
    }
    if (!hasMissedSteps(*brawler, info)) {
        info.x = brawler->Point().x;
        info.y = brawler->Point().y;
    } else if (auto* walkC = brawler->GetComponent<component::MoveToLine>()) {
        walkC->array.clear();
    }
    brawler->SynData(info);
    info.IsMonster() ? _SynMonster(*brawler, info) : _SynHero(*brawler);
}

void BrawlerManager::_SynMonster(const BrawlerPrefab& monster, const BrawlerSource& info) {
    if (info.hp <= 0) _RemoveDead(monster, true);
}

void BrawlerManager::_SynHero(BrawlerPrefab& brawler) {
    BrawlerData& data = brawler.Data();
    if (data.IsDead()) {
        logInfo("[BrawlerManager] 玩家:{} 死亡", data.Id());
        _RemoveDead(brawler, true);
        _UpdateFllowTarget();
        _CheckPopupRespawn(data.Source());
    }
    EventManager::dispatchEvent(GameAddBrawlerPhoto{.data = &data});
}

void BrawlerManager::_RemoveBrawler(int64_t userId, bool isSyn) {
    if (_brawlers.erase(userId) == 0) {
        logInfo("[BrawlerManager] _RemoveBrawler fail! ({} is nil)", userId);
        return;
    }
    if (userId < 0) --_leftMonster;
    if (isSyn) return;
    _game.Guide().DeadMonster(GetDeadPoint(userId));
    ++_synCounter;
}

void BrawlerManager::_RemoveDead(const BrawlerPrefab& brawler, bool isSyn) {
    _deadPointArray[brawler.Data().Id()] = brawler.Point().Get();
    if (brawler.Data().Id() == UserInfo::getUserId()) _fallen = brawler.Data().Source();
    _RemoveBrawler(brawler.Data().Id(), isSyn);
}

void BrawlerManager::_OnCheckOpenDoor() {
    if (_isOpen) {
        logInfo("[BrawlerManager] _OnCheckOpenDoor() 门已经开了!");
        return;
    }
    if (!IsCleanAndExit()) return;
    _isOpen = true;
    _game.Flow(G_GameDefined::CleanTaskTypes::Clean);
}

void BrawlerManager::_UpdateFllowTarget() {
    BrawlerPrefab* self = Get();
    const bool followSelf = self && !self->Data().IsDead();
    setFollowed(self, followSelf);
    for (BrawlerPrefab* player : _Players()) {
        if (player != self) return setFollowed(player, !followSelf);
    }
}
