#include "game/esc/system/MainBrawlerSystem.h"

#include <charconv>

#include "app/events/LinkEvents.h"
#include "app/events/LobbyEvents.h"
#include "app/events/PlayerEvents.h"
#include "app/layer/Toast.h"
#include "app/manager/EventManager.h"
#include "app/manager/data/DataManager.h"
#include "app/messages_cn/barrage/BarrageMessages.h"
#include "app/messages_cn/hero/HeroMessages.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "app/messages_cn/weapon/WeaponMessages.h"
#include "app/utility/UserInfo.h"
#include "engine/Find.h"
#include "game/catalogue/GameDebugData.h"
#include "game/esc/G_SlotUtility.h"
#include "game/esc/system/MoveSystemDeprecated.h"
#include "game/prefab/brawler/BrawlerPrefab.h"
#include "game/prefab/brawler/model/BrawlerModelA.h"
#include "game/ui/BattleCampsite/data/BattleCaDataManager.h"
#include "game/ui/main/MainViewModule.h"
#include "game/utility/SceneRoots.h"

namespace {

constexpr int WalkingSpeed = 400;

MainTeam& team() { return MainViewModule::get().Team(); }

BrawlerSource sourceOf(const record::PlayerSceneInfo& info, int heroId) {
    BrawlerSource source;
    source.userId = info.userId;
    source.nickname = info.nickname;
    source.attribute = {{.type = G_GameDefined::BasePropTypes::MS, .value = WalkingSpeed}};
    source.stayDefault = 500;
    source.hp = 100;
    source.x = info.x;
    source.y = info.y;
    source.heroId = heroId;
    source.gunId = info.weaponSkinId;
    source.headImage = info.photo;
    source.force = info.force;
    source.titleId = info.titleId;
    return source;
}

void setGun(BrawlerPrefab& brawler, int gunId) {
    brawler.Data().SetGunId(gunId);
    G_SlotUtility::RemoveElementArray(brawler.Slot(), G_ELEMENT_TYPES::MainGun);
    G_SlotUtility::RemoveElementArray(brawler.Slot(), G_ELEMENT_TYPES::Gun);
    const ElementArray gun = G_GameDebugData::PveGunOf(brawler.Data().HeroId(), gunId);
    if (!gun.empty()) G_SlotUtility::AddElement(gun.front(), brawler.Slot());
}

// The gun is created again as well, because its height depends on the hero's hands.
void setHero(BrawlerPrefab& brawler, int heroId) {
    G_SlotUtility::RemoveElementArray(brawler.Slot(), G_ELEMENT_TYPES::Gun);
    G_SlotUtility::RemoveElementArray(brawler.Slot(), G_ELEMENT_TYPES::Brawler);
    brawler.Data().setHeroId(heroId);
    if (const ModelEntry* hero = G_GameDebugData::GetBrawler(heroId)) {
        for (const ElementData& element : hero->elementArray) {
            if (element.Type() != G_ELEMENT_TYPES::Skills) G_SlotUtility::AddElement(element, brawler.Slot());
        }
    } else {
        logError("CreateSelf fail !(heroModel == nil heroId: {})", heroId);
    }
    setGun(brawler, brawler.Data().GunId());
}

void dress(BrawlerPrefab& brawler, const BrawlerSource& source, uint32_t category, const ElementArray& extras) {
    brawler.InitData(source);
    brawler.SetBodyInfo(BodyDefined::GetBodyInfo(category));
    setHero(brawler, source.heroId);
    G_SlotUtility::AddAllElementByData(extras, brawler.Slot());
}

std::shared_ptr<BrawlerPrefab> createSelf(const record::PlayerSceneInfo& info) {
    auto brawler = BrawlerPrefab::Create();
    brawler->setName("ownBrawler");
    brawler->AddComponent<component::FollowTarget>();
    brawler->AddComponent<component::ControlTarget>();
    brawler->AddComponent<component::MoveContact>();
    dress(*brawler, sourceOf(info, BattleCaDataManager::getInstance().getUsingHeroId()), BodyCategoryTypes::Hero,
          {element::TriggerBody{.id = info.userId}, element::BrawlerInfo{}, G_ELEMENT_TYPES::PersonalBarrage});
    return brawler;
}

std::shared_ptr<BrawlerPrefab> createOther(const record::PlayerSceneInfo& info) {
    auto brawler = BrawlerPrefab::Create();
    brawler->AddComponent<component::MoveToLine>().Disable();
    dress(*brawler, sourceOf(info, info.heroId), BodyCategoryTypes::Enemy,
          {G_ELEMENT_TYPES::Touch, element::BrawlerInfo{.sex = info.sex}, G_ELEMENT_TYPES::PersonalBarrage});
    return brawler;
}

} // namespace

// When a match's scene has taken over the roots, the lobby still exists for the rest of the frame. It must build
// nothing more.
template <class Message>
void MainBrawlerSystem::_Listen(void (MainBrawlerSystem::*handler)(const Message&)) {
    _events += EventManager::addEventListener<Message>([this, handler](const Message& message) {
        if (_root == G_GameDefined::slots().PrefabRoot.get()) (this->*handler)(message);
    });
}

MainBrawlerSystem::MainBrawlerSystem() : BaseSystem("MainBrawlerSystem"), _root(G_GameDefined::slots().PrefabRoot) {
    _Listen(&MainBrawlerSystem::_OnAddPlayers);
    _Listen(&MainBrawlerSystem::_OnMove);
    _Listen(&MainBrawlerSystem::_OnSetWeapon);
    _Listen(&MainBrawlerSystem::_OnSetHero);
    _Listen(&MainBrawlerSystem::_OnExpression);
    _events += EventManager::addEventListener<GC_PLAYER_LEAVE_SCENE>(
        [this](const GC_PLAYER_LEAVE_SCENE& message) { _Remove(message.userId); });
    _events += EventManager::addEventListener<GameReConnect>(this, &MainBrawlerSystem::_EnterAnew);
    _events += EventManager::addEventListener<ForceChange>([this](const ForceChange& change) {
        if (BrawlerPrefab* self = _Self()) self->Data().SetPower(change.newForce);
    });

    if (const GC_ADD_PLAYER_SCENE* cached = DataManager::PlayersCacheData()) _OnAddPlayers(*cached);
    DataManager::CleanPlayersCacheData();
}

BrawlerPrefab* MainBrawlerSystem::_Get(int64_t userId) const { return findIn(_brawlers, userId); }

BrawlerPrefab* MainBrawlerSystem::_Self() const { return _Get(UserInfo::getUserId()); }

BrawlerPrefab* MainBrawlerSystem::_Changed(const Players& players) const {
    return players.size() == 1 ? _Get(players.front().userId) : nullptr;
}

void MainBrawlerSystem::_Remove(int64_t userId) {
    if (BrawlerPrefab* brawler = _Get(userId)) brawler->Destroy();
    _brawlers.erase(userId);
}

void MainBrawlerSystem::AddBrawler(const record::PlayerSceneInfo& info) {
    if (_Get(info.userId)) return;
    const bool isSelf = info.userId == UserInfo::getUserId();
    const auto brawler = isSelf ? createSelf(info) : createOther(info);
    G_Utility::AddPrefabToRoot(brawler, G_Utility::GetZorder(info.y));
    _brawlers[info.userId] = brawler;
    team().UpdatePhoto(info.userId, info.photo);
    if (!isSelf) return team().OnReceivePartnerState(info.userId, MainTeam::OnTheHub);
    // The first picture is drawn before the first update.
    MoveSystemDeprecated::LookAt({info.x, info.y});
    EventManager::dispatchEvent(MAIN_ADD_SELF{});
}

void MainBrawlerSystem::AddBrawlerArray(const Players& players) {
    for (const record::PlayerSceneInfo& info : players) AddBrawler(info);
}

void MainBrawlerSystem::ModelChange(const Players& players) {
    BrawlerPrefab* brawler = _Changed(players);
    if (!brawler) return;
    const record::PlayerSceneInfo& info = players.front();
    if (info.heroId != brawler->Data().HeroId()) {
        setHero(*brawler, info.heroId);
        team().UpdatePhoto(info.userId, info.photo);
    }
    if (info.weaponSkinId != brawler->Data().GunId()) setGun(*brawler, info.weaponSkinId);
}

void MainBrawlerSystem::TitleChange(const Players& players) {
    if (BrawlerPrefab* brawler = _Changed(players)) brawler->Data().SetTitle(players.front().titleId);
}

// The local player's name is skipped: it follows the profile.
void MainBrawlerSystem::NameChange(const Players& players) {
    BrawlerPrefab* brawler = _Changed(players);
    if (!brawler || brawler == _Self()) return;
    const record::PlayerSceneInfo& info = players.front();
    brawler->Data().SetName(info.nickname);
    G_SlotUtility::RemoveElementArray(brawler->Slot(), G_ELEMENT_TYPES::BrawlerInfo);
    G_SlotUtility::AddElement(element::BrawlerInfo{.sex = info.sex}, brawler->Slot());
}

void MainBrawlerSystem::ChangeLobbyGun(int weaponId) {
    BrawlerPrefab* self = _Self();
    if (!self) return;
    G_SlotUtility::RemoveElementArray(self->Slot(), G_ELEMENT_TYPES::Gun);
    G_SlotUtility::RemoveElementArray(self->Slot(), G_ELEMENT_TYPES::MainGun);
    G_SlotUtility::AddElement(element::MainGun{.id = weaponId % 100 + 10000, .skin = weaponId}, self->Slot());
}

void MainBrawlerSystem::_OnAddPlayers(const GC_ADD_PLAYER_SCENE& message) {
    if (message.isAll == 1) {
        for (const auto& [userId, brawler] : decltype(_brawlers)(_brawlers)) {
            if (userId != UserInfo::getUserId()) _Remove(userId);
        }
    } else {
        ModelChange(message.players);
        TitleChange(message.players);
        NameChange(message.players);
    }
    AddBrawlerArray(message.players);
}

// While the link was down, others came, walked and left, and the server may have taken the player out of the hub.
void MainBrawlerSystem::_EnterAnew() {
    BrawlerPrefab* self = _Self();
    if (!self) return;
    const Vec2 at = self->Point().Get();
    SendCG_SCENE_MOVE({.isFirst = 1, .x = at.x, .y = at.y});
    // Whoever enters is put beside those who stand there.
    SendCG_SCENE_MOVE({.isFirst = 0, .x = at.x, .y = at.y});
}

void MainBrawlerSystem::_OnMove(const GC_SCENE_MOVE& message) {
    BrawlerPrefab* brawler = _Get(message.userId);
    auto* lineC = brawler ? brawler->GetComponent<component::MoveToLine>() : nullptr;
    if (!lineC) return;
    if (lineC->Append(brawler->Point().Get(), {message.x, message.y}))
        brawler->GetComponent<component::Move>()->speed = brawler->Data().MoveSpeed();
}

void MainBrawlerSystem::_OnSetWeapon(const GC_SET_USER_WEAPON& reply) {
    if (BrawlerPrefab* self = _Self(); self && reply.errMsg.empty()) setGun(*self, reply.weaponId);
}

void MainBrawlerSystem::_OnSetHero(const GC_SET_USER_HERO& reply) {
    BrawlerPrefab* self = _Self();
    if (!reply.errMsg.empty()) return Toast::show(LocalText(reply.errMsg));
    if (self) setHero(*self, reply.heroId);
    team().UpdatePhoto(UserInfo::getUserId(), UserInfo::getPhoto());
}

void MainBrawlerSystem::_OnExpression(const GC_SEND_EXPRESSION& message) {
    const std::string& text = message.content;
    int danceId = 0;
    const bool isNumber = std::from_chars(text.data(), text.data() + text.size(), danceId).ec == std::errc{};
    BrawlerPrefab* brawler = _Get(message.userId);
    const BrawlerBaseModel* skin = brawler ? BrawlerBaseModel::Of(brawler->Entity()) : nullptr;
    if (!skin || !isNumber) return;
    if (!skin->Spine().hasAnimation(BrawlerModelA::DanceAnimation(danceId)))
        return logInfo("[MainBrawlerSystem] there is no dance {}", danceId);
    brawler->Dance(danceId);
}
