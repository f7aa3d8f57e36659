#include "game/prefab/brawler/BrawlerPrefab.h"

#include "app/utility/Sound.h"
#include "engine/Log.h"
#include "game/esc/G_SlotUtility.h"
#include "game/esc/components/Timers.h"

namespace {

// The components that let a player walk, report the position to others, and lead the camera.
constexpr G_COMPONENT_TYPES Following[] = {G_COMPONENT_TYPES::SEND_POSITION, G_COMPONENT_TYPES::MOVE,
                                           G_COMPONENT_TYPES::FOLLOW_TARGET};

const std::vector<G_ELEMENT_TYPES>& brawlerSlots() {
    using enum G_ELEMENT_TYPES;
    static const std::vector slots{
        Brawler,         Touch,       BrawlerInfo,       BrawlerBattleInfo, BrawlerStateEvent,
        Abilities,       Skills,      BuffEffect,        BuffBar,           Gun,
        HpBar,           NickName,    GainEffect,        GrassEffect,       RoomEffect,
        InjuredEffect,   TriggerBody, MonsterCreate,     SendEffect,        BrawlerMessage,
        BrawlerHelpArea, BrawlerDead, BrawlerSkillRange, BrawlerGuideArrow, Clip,
        Expression,      GuideIcon,   LoadingBullet,     EquipProperty,     PersonalBarrage,
        MainGun};
    return slots;
}

} // namespace

BrawlerPrefab::BrawlerPrefab() : BaseBrawlerPrefab("BrawlerPrefab", brawlerSlots()) { AddComponent<component::Buff>(); }

void BrawlerPrefab::InitData(const BrawlerSource& info) {
    _brawlerC->userId = info.userId;
    BrawlerData::Create()->InitData(info, *_brawlerC, Entity());
    if (auto* autoAttackC = GetComponent<component::AutoAttack>()) autoAttackC->attackCallFunc = [this] { Shoot(); };
    ResetPoint(info.x, info.y);
    _Place();
    if (Data().IsDead()) OnDead();
}

void BrawlerPrefab::SynData(const BrawlerSource& info) {
    Data().SynData(info);
    if (Data().IsDead()) return OnDead();
    ResetPoint(info.x, info.y);
}

// Forced, because a room can begin before the last one's flash has cleared the state.
void BrawlerPrefab::PlayInit() {
    EnableFollow();
    PushTempState(AllStateIndex::FadeIn, true);
}

void BrawlerPrefab::PlayFadeOut() {
    PushTempState(AllStateIndex::FadeOut);
    _DisableFollow();
}

void BrawlerPrefab::EnableFollow() {
    for (const G_COMPONENT_TYPES type : Following) {
        if (Component* component = Entity().Get(type)) component->Enable();
    }
}

void BrawlerPrefab::_DisableFollow() {
    for (const G_COMPONENT_TYPES type : Following) {
        if (Component* component = Entity().Get(type)) component->Disable();
    }
    _moveC->speed = 0;
    if (auto* walkC = GetComponent<component::MoveToLine>()) walkC->array.clear();
}

void BrawlerPrefab::Shoot() {
    if (auto* everyTimeC = GetComponent<component::AttackEveryTime>()) {
        if (!everyTimeC->isReady || !Data().CanAttack()) return;
        everyTimeC->isShooting = true;
        everyTimeC->isReady = false;
    }
    PushTempState(AllStateIndex::Attack, true);
}

void BrawlerPrefab::Injured(int /*subHp*/, int curHp) {
    Data().SetHp(curHp);
    if (Data().IsDead()) return OnDead();
    PushTempState(AllStateIndex::Injured);
}

void BrawlerPrefab::OnDead() {
    PlayDeadMusic();
    PushTempState(AllStateIndex::Dead);
    RemoveComponent<component::ControlTarget>();
    RemoveComponent<component::FollowTarget>();
}

void BrawlerPrefab::PlayDeadMusic() const {
    playEffect(fmt::format("music/battle/effect_death_{}.wav", VoiceOf(Data().HeroId())));
}

void BrawlerPrefab::PlayInjuredMusic() const {
    playEffect(fmt::format("music/battle/effect_hurt_{}.wav", VoiceOf(Data().HeroId())));
}

void BrawlerPrefab::OnUpdate(float tick, float dt) {
    if (_brawlerC->data) _UpdateMove();
    G_SlotUtility::EachUpdate(Slot(), tick, dt);
}

void BrawlerPrefab::_UpdateMove() {
    if (!_moveC->IsEnable() || Data().IsDead() || Data().Point() == Point().Get()) return;
    _Place();
}

// Guns aim at the point in the data, so that point must be right from the first frame.
void BrawlerPrefab::_Place() {
    _MoveToPoint();
    Data().SetPoint(Point().Get());
}
