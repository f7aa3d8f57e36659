#include "game/prefab/brawler/overhead/BrawlerSkillRange.h"

#include "app/events/GameEvents.h"
#include "app/manager/EventManager.h"
#include "app/utility/Sound.h"
#include "engine/Director.h"
#include "game/dungeon/DungeonGame.h"
#include "game/esc/G_LauncherModule.h"
#include "game/esc/components/Movement.h"
#include "game/prefab/brawler/BrawlerTeam.h"
#include "game/prefab/brawler/data/BaseSkill.h"
#include "game/prefab/brawler/data/BrawlerData.h"
#include "varogame/Joystick.h"

namespace {
constexpr int GrenadeSkill = 1000601;
} // namespace

void BrawlerSkillRange::AddElementCompoent(component::Element& elementC) {
    AimRange::AddElementCompoent(elementC);
    listen<GameSkillRange>(this, [this](const GameSkillRange& event) { _OnStateChange(event); });
}

void BrawlerSkillRange::_OnStateChange(const GameSkillRange& event) {
    setVisible(event.visible);
    if (event.color) Tint(*event.color);
    switch (event.touchType) {
        case Joystick::State::Began:
            return _OnBegan(event.node);
        case Joystick::State::Moved:
            return _MoveSight(skill().SightPoint());
        case Joystick::State::Ended:
            if (skill().IsSight()) Settle();
            return _CheckGainBrawler();
        case Joystick::State::None:
            return;
    }
}

void BrawlerSkillRange::_OnBegan(Node* stick) {
    _circle->setVisible(skill().RangeRadius() > 0);
    _sight->setVisible(skill().IsSight());
    SetRadii(skill().RangeRadius(), skill().SightRadius());
    if (skill().IsSight()) _ThrowAutoSight(stick);
    if (skill().Id() == GrenadeSkill) playEffect("music/skill/skill_show_5.wav");
}

void BrawlerSkillRange::_ThrowAutoSight(Node* stick) {
    const auto& brawlerC = *Owner().Get<component::Brawler>();
    const float range = skill().RangeRadius();
    const component::Brawler* target =
        G_LauncherModule::NearAttackTarget(brawlerC, std::max(range + skill().SightRadius(), Director::size().width));
    AimAt(target ? std::optional(target->data->Point()) : std::nullopt, range, stick);
}

void BrawlerSkillRange::ConverToWordSightPoint(Vec2 offset) {
    _sight->setPosition(offset);
    const Vec2 point = Owner().Get<component::Point>()->Get() + offset;
    skill().SetWorldSightPoint(point.x, point.y);
}

// The first teammate benefits, no matter how far away.
void BrawlerSkillRange::_CheckGainBrawler() {
    const auto* game = GameObject::Current<DungeonGame>();
    if (!game || !skill().IsGainTeam()) return;
    skill().SetGainBrawler(0);
    for (const BrawlerTeam::Member& member : game->GetTeam().GetAll()) {
        if (member.id == Owner().Get<component::Brawler>()->userId) continue;
        if (game->HasBrawler(member.id)) skill().SetGainBrawler(member.id);
        return;
    }
}

BaseSkill& BrawlerSkillRange::skill() const { return Owner().Get<component::Brawler>()->data->GetSkill(); }
