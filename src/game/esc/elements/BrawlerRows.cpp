// The classes of what a brawler wears: skins, bars, names, bubbles.
#include "game/esc/ElementFactory.h"
#include "game/esc/elements/BrawlerRecords.h"
#include "game/prefab/body/BrawlerTriggerBody.h"
#include "game/prefab/brawler/BrawlerStateEvent.h"
#include "game/prefab/brawler/model/BattleBrawlerModel.h"
#include "game/prefab/brawler/model/BrawlerDeadEffect.h"
#include "game/prefab/brawler/model/BrawlerFlyModel.h"
#include "game/prefab/brawler/model/BrawlerModelA.h"
#include "game/prefab/brawler/model/BrawlerModelB.h"
#include "game/prefab/brawler/model/BrawlerSendEffect.h"
#include "game/prefab/brawler/model/BrawlerTouch.h"
#include "game/prefab/brawler/model/GrassEffects.h"
#include "game/prefab/brawler/model/MainBrawlerModel.h"
#include "game/prefab/brawler/model/MonsterCreateEffect.h"
#include "game/prefab/brawler/model/RoofEffects.h"
#include "game/prefab/brawler/overhead/BattleBars.h"
#include "game/prefab/brawler/overhead/BattleBrawlerHelpArea.h"
#include "game/prefab/brawler/overhead/BrawlerClipBar.h"
#include "game/prefab/brawler/overhead/BrawlerExpression.h"
#include "game/prefab/brawler/overhead/BrawlerGuideArrow.h"
#include "game/prefab/brawler/overhead/BrawlerGuideIcon.h"
#include "game/prefab/brawler/overhead/BrawlerHelpArea.h"
#include "game/prefab/brawler/overhead/BrawlerHpBar.h"
#include "game/prefab/brawler/overhead/BrawlerInfo.h"
#include "game/prefab/brawler/overhead/BrawlerLoadingBullet.h"
#include "game/prefab/brawler/overhead/BrawlerMessage.h"
#include "game/prefab/brawler/overhead/BrawlerName.h"
#include "game/prefab/brawler/overhead/BrawlerPersonalBarrage.h"
#include "game/prefab/brawler/overhead/BrawlerPickupEquipTextAni.h"
#include "game/prefab/brawler/overhead/BrawlerPropRange.h"
#include "game/prefab/brawler/overhead/BrawlerSkillRange.h"
#include "game/prefab/brawler/overhead/BrawlerSubHpEffect.h"
#include "game/prefab/buff/BattleBuffBar.h"
#include "game/prefab/buff/BattleInvisibilityCloak.h"
#include "game/prefab/buff/BattleShieldEffect.h"
#include "game/prefab/buff/BattleSpeedUpShoes.h"
#include "game/prefab/buff/BattleTransformEffect.h"
#include "game/prefab/buff/BloodSuckingExplodeEffect.h"
#include "game/prefab/buff/BuffBarElement.h"
#include "game/prefab/buff/BuffRootElement.h"
#include "game/prefab/buff/ChargeBuffEffect.h"
#include "game/prefab/buff/FlashEffect.h"
#include "game/prefab/buff/FlashWhiteEffect.h"
#include "game/prefab/buff/GodBuffEffect.h"
#include "game/prefab/buff/OnePunchBuffEffect.h"
#include "game/prefab/buff/RespawnEffect.h"
#include "game/prefab/buff/ShieldBuffEffect.h"
#include "game/prefab/buff/SpotEffects.h"
#include "game/prefab/buff/StatusBuffEffect.h"
#include "game/prefab/buff/StrikeEffects.h"
#include "game/prefab/buff/TrapBuffEffect.h"
#include "game/prefab/buff/WitchBuffEffect.h"
#include "game/prefab/buff/WolfTotemEffect.h"
#include "game/prefab/skills/BearClawSkillElement.h"
#include "game/prefab/skills/BlackHoleSkillElement.h"
#include "game/prefab/skills/CallSlimeSkillElement.h"
#include "game/prefab/skills/CircleRoundElement.h"
#include "game/prefab/skills/CyclicSkillElement.h"
#include "game/prefab/skills/DeerPunchingSkill.h"
#include "game/prefab/skills/DigHoleSkillElement.h"
#include "game/prefab/skills/ExploderSkillElement.h"
#include "game/prefab/skills/GroundFissureElement.h"
#include "game/prefab/skills/IceEncircleSkillElement.h"
#include "game/prefab/skills/IceFlashSkillElement.h"
#include "game/prefab/skills/IceStormSkillElement.h"
#include "game/prefab/skills/InfantrySkillElement.h"
#include "game/prefab/skills/LaserSkillElement.h"
#include "game/prefab/skills/LockLineSkillElement.h"
#include "game/prefab/skills/LockPointSkillElement.h"
#include "game/prefab/skills/MeteoriteFollowSkillElement.h"
#include "game/prefab/skills/MissileFullSkillElement.h"
#include "game/prefab/skills/MissileSkillElement.h"
#include "game/prefab/skills/QueenRecoveryHpSkill.h"
#include "game/prefab/skills/RunSlimeSkillElement.h"
#include "game/prefab/skills/SickleRoundElement.h"
#include "game/prefab/skills/StormSkillElement.h"
#include "game/prefab/skills/YoyoSkillElement.h"

namespace {

std::shared_ptr<BaseElement> makeRespawnEffect(const ElementData& data) {
    switch (data.As<element::GainEffect>()->mode) {
        case element::DungeonMode:
            return MakeElement<RespawnEffect>(data);
        case element::BattleMode:
            return MakeElement<BattleRespawnEffect>(data);
        default:
            return nullptr;
    }
}

} // namespace

std::vector<ElementRow> ElementFactory::BrawlerRows() {
    using Type = G_ELEMENT_TYPES;
    using Hit = element::InjuredEffect;
    using element::Skills;
    return {
        {Type::Brawler, element::Brawler::HeroModel, 1, MakeElement<BrawlerModelA, element::Brawler>},
        {Type::Brawler, element::Brawler::MonsterModel, 1, MakeElement<BrawlerModelB, element::Brawler>},
        {Type::Brawler, element::Brawler::ParachuteModel, 1, MakeElement<BrawlerFlyModel>},
        {Type::Brawler, element::Brawler::BattleModel, 1, MakeElement<BattleBrawlerModel, element::Brawler>},
        {Type::Brawler, MainBrawlerModel::ModelType, 0, MakeElement<MainBrawlerModel, element::Brawler>},
        {Type::BrawlerDead, ElementRow::AnyKind, 0, MakeElement<BrawlerDeadEffect>},
        {Type::MonsterCreate, ElementRow::AnyKind, 0, MakeElement<MonsterCreateEffect>},
        {Type::SendEffect, ElementRow::AnyKind, 2, MakeElement<BrawlerSendEffect>},
        {Type::Touch, ElementRow::AnyKind, 0, MakeElement<BrawlerTouch>},
        {Type::HpBar, element::DungeonMode, 2, MakeElement<BrawlerHpBar>},
        {Type::HpBar, element::BattleMode, 2, MakeElement<BrawlerBattleHpBar>},
        {Type::HpBar, element::HpBar::StaminaMode, 2, MakeElement<BrawlerBattleStaminaBar>},
        {Type::NickName, element::DungeonMode, 0, MakeElement<BrawlerName>},
        {Type::NickName, element::BattleMode, 2, MakeElement<BattleBrawlerName>},
        {Type::Clip, ElementRow::AnyKind, 1, MakeElement<BrawlerClipBar>},
        {Type::LoadingBullet, ElementRow::AnyKind, 0, MakeElement<BrawlerLoadingBullet>},
        {Type::Expression, ElementRow::AnyKind, 2, MakeElement<BrawlerExpression>},
        {Type::BrawlerInfo, ElementRow::AnyKind, 2, MakeElement<BrawlerInfo>},
        {Type::BrawlerBattleInfo, ElementRow::AnyKind, 2, MakeElement<BrawlerBattleInfo>},
        {Type::PersonalBarrage, ElementRow::AnyKind, 0, MakeElement<BrawlerPersonalBarrage>},
        {Type::EquipProperty, ElementRow::AnyKind, 1, MakeElement<BrawlerPickupEquipTextAni>},
        {Type::InjuredEffect, BrawlerSubHpEffect::EffectId, 0, MakeElement<BrawlerSubHpEffect>},
        {Type::BrawlerStateEvent, ElementRow::AnyKind, 0, MakeElement<BrawlerStateEvent>},
        {Type::BrawlerMessage, element::DungeonMode, 0, MakeElement<BrawlerMessage>},
        {Type::BrawlerMessage, element::BattleMode, 1, MakeElement<BattleBrawlerMsg>},
        {Type::BrawlerHelpArea, element::DungeonMode, 0, MakeElement<BrawlerHelpArea>},
        {Type::BrawlerGuideArrow, ElementRow::AnyKind, 0, MakeElement<BrawlerGuideArrow>},
        {Type::GuideIcon, ElementRow::AnyKind, 0, MakeElement<BrawlerGuideIcon>},
        {Type::BrawlerHelpArea, element::BattleMode, 0, MakeElement<BattleBrawlerHelpArea>},
        {Type::GrassEffect, 1, 0, MakeElement<SelfGrassEffect>},
        {Type::GrassEffect, 2, 0, MakeElement<OtherGrassEffect>},
        {Type::RoomEffect, 1, 0, MakeElement<OtherRoofEffect>},
        {Type::RoomEffect, 2, 0, MakeElement<ItemRoofEffect>},
        {Type::BrawlerSkillRange, ElementRow::AnyKind, 0, MakeElement<BrawlerSkillRange>},
        {Type::BrawlerPropRange, ElementRow::AnyKind, 0, MakeElement<BrawlerPropRange>},
        {Type::BuffEffect, element::BuffEffect::Root, 2, MakeElement<BuffRootElement>},
        {Type::BuffEffect, WolfTotemEffect::BuffId, 2, MakeElement<WolfTotemEffect>},
        {Type::BuffEffect, WitchBuffEffect::BuffId, 0, MakeElement<WitchBuffEffect>},
        {Type::BuffEffect, OnePunchBuffEffect::BuffId, 2, MakeElement<OnePunchBuffEffect>},
        {Type::BuffEffect, ShieldBuffEffect::BuffId, 0, MakeElement<ShieldBuffEffect>},
        {Type::BuffEffect, StatusBuffEffect::Cyclone, 2, MakeElement<StatusBuffEffect>},
        {Type::BuffEffect, StatusBuffEffect::Firing, 2, MakeElement<StatusBuffEffect>},
        {Type::BuffEffect, StatusBuffEffect::Frozen, 2, MakeElement<StatusBuffEffect>},
        {Type::BuffEffect, StatusBuffEffect::ElectricCurrent, 2, MakeElement<StatusBuffEffect>},
        {Type::BuffEffect, StatusBuffEffect::Cobweb, 2, MakeElement<StatusBuffEffect>},
        {Type::BuffEffect, GodBuffEffect::BuffId, 2, MakeElement<GodBuffEffect>},
        {Type::BuffEffect, BoarPunchingBuffEffect::BuffId, 2, MakeElement<BoarPunchingBuffEffect>},
        {Type::BuffEffect, DeerPunchingBuffEffect::BuffId, 2, MakeElement<DeerPunchingBuffEffect>},
        {Type::BuffEffect, BugRollingBuffEffect::BuffId, 2, MakeElement<BugRollingBuffEffect>},
        {Type::BuffEffect, TrapBuffEffect::BuffId, 2, MakeElement<TrapBuffEffect>},
        {Type::BuffEffect, FlashWhiteEffect::BuffId, 2, MakeElement<FlashWhiteEffect>},
        {Type::BuffEffect, BattleShieldEffect::BuffId, 2, MakeElement<BattleShieldEffect>},
        {Type::BuffEffect, BattleTransformEffect::BuffId, 1, MakeElement<BattleTransformEffect>},
        {Type::BuffEffect, BattleSpeedUpShoes::BuffId, 0, MakeElement<BattleSpeedUpShoes>},
        {Type::BuffEffect, BattleInvisibilityCloak::BuffId, 2, MakeElement<BattleInvisibilityCloak>},
        {Type::BuffBar, element::BuffBar::Buffs, 2, MakeElement<BuffBarElement>},
        {Type::BuffBar, element::BuffBar::SkillBuffs, 2, MakeElement<SkillBarElement>},
        {Type::BuffBar, element::BuffBar::BattleBuffs, 2, MakeElement<BattleBuffBar>},
        {Type::Flash, LightningFlashEffect::HeroId, 3, MakeElement<LightningFlashEffect>},
        {Type::Flash, BackFlashEffect::HeroId, 3, MakeElement<BackFlashEffect>},
        {Type::Flash, ElementRow::AnyKind, 3, MakeElement<FlashEffect>},
        {Type::InjuredEffect, Hit::Admonition, 0, MakeElement<AdmonitionEffect>},
        {Type::InjuredEffect, Hit::OnePunchKill, 0, MakeElement<OnePunchKillEffect>},
        {Type::InjuredEffect, Hit::OnePunchCri, 0, MakeElement<OnePunchCriEffect>},
        {Type::InjuredEffect, Hit::Cyclone, 3, MakeElement<PropExplosionEffect>},
        {Type::InjuredEffect, Hit::Burn, 3, MakeElement<PropExplosionEffect>},
        {Type::InjuredEffect, Hit::Frozen, 0, MakeElement<PropExplosionEffect>},
        {Type::InjuredEffect, Hit::Electric, 3, MakeElement<PropExplosionEffect>},
        {Type::InjuredEffect, Hit::Lightning, 2, MakeElement<FlashLightedEffect>},
        {Type::GainEffect, GAINS::AddBlood, 3, MakeElement<AddBloodEffect>},
        {Type::GainEffect, GAINS::BloodSucking, 3, MakeElement<BloodSuckingExplodeEffect>},
        {Type::GainEffect, GAINS::Respawn, 3, makeRespawnEffect},
        {Type::Skills, Skills::HeavyGrenade, 0, MakeElement<InfantrySkillElement>},
        {Type::Skills, Skills::Rings, 0, MakeElement<CyclicSkillElement>},
        {Type::Skills, Skills::Missile, 0, MakeElement<MissileSkillElement>},
        {Type::Skills, Skills::Claw, 0, MakeElement<BearClawSkillElement>},
        {Type::Skills, Skills::SelfDestruct, 0, MakeElement<ExploderSkillElement>},
        {Type::Skills, Skills::SpinningStorm, 1, MakeElement<StormSkillElement>},
        {Type::Skills, Skills::ReturningAxe, 0, MakeElement<CircleRoundElement>},
        {Type::Skills, Skills::MissileRain, 0, MakeElement<MissileFullSkillElement>},
        {Type::Skills, Skills::ChasingSlime, 0, MakeElement<RunSlimeSkillElement>},
        {Type::Skills, Skills::Summon, 0, MakeElement<CallSlimeSkillElement>},
        {Type::Skills, Skills::Sickle, 0, MakeElement<SickleRoundElement>},
        {Type::Skills, Skills::Meteors, 0, MakeElement<MeteoriteFollowSkillElement>},
        {Type::Skills, Skills::YoYo, 0, MakeElement<YoyoSkillElement>},
        {Type::Skills, Skills::Charge, 0, MakeElement<DeerPunchingSkill>},
        {Type::Skills, Skills::Healing, 0, MakeElement<QueenRecoveryHpSkill>},
        {Type::Skills, Skills::BlackHole, 0, MakeElement<BlackHoleSkillElement>},
        {Type::Skills, Skills::Burrow, 0, MakeElement<DigHoleSkillElement>},
        {Type::Skills, Skills::GroundSpikes, 0, MakeElement<GroundFissureElement>},
        {Type::Skills, Skills::IceOrbs, 0, MakeElement<IceEncircleSkillElement>},
        {Type::Skills, Skills::Blink, 0, MakeElement<IceFlashSkillElement>},
        {Type::Skills, Skills::PullingStorm, 1, MakeElement<IceStormSkillElement>},
        {Type::Skills, Skills::Laser, 1, MakeElement<LaserSkillElement>},
        {Type::Skills, Skills::LockedBeam, 1, MakeElement<LockLineSkillElement>},
        {Type::Skills, Skills::Strikes, 0, MakeElement<LockPointSkillElement>},
        {Type::TriggerBody, ElementRow::AnyKind, 0, MakeElement<BrawlerTriggerBody>},
    };
}
