#include "game/prefab/brawler/overhead/BrawlerSkillRange.h"

#include "app/events/GameEvents.h"
#include "app/manager/EventManager.h"
#include "app/utility/Sound.h"
#include "engine/Director.h"
#include "engine/Sprite.h"
#include "game/dungeon/DungeonGame.h"
#include "game/esc/G_LauncherModule.h"
#include "game/esc/components/Movement.h"
#include "game/prefab/brawler/BrawlerTeam.h"
#include "game/prefab/brawler/data/BaseSkill.h"
#include "game/prefab/brawler/data/BrawlerData.h"
#include "game/ui/fight/SkillButton.h"

namespace {
constexpr float CircleArtRadius = 161, SightArtRadius = 81;
constexpr float LockDistance = 10;
constexpr int GrenadeSkill = 1000601;
} // namespace

void BrawlerSkillRange::AddElementCompoent(component::Element& elementC) {
    elementC.sleeping = true;
    _sight = addChild(Sprite::create("#skill_sight.png"));
    _circle = addChild(Sprite::create("#skill_range.png"));
    setVisible(false);
    listen<GameSkillRange>(this, [this](const GameSkillRange& event) { _OnStateChange(event); });
}

void BrawlerSkillRange::_OnStateChange(const GameSkillRange& event) {
    setVisible(event.visible);
    if (event.color) {
        _sight->setColor(*event.color);
        _circle->setColor(*event.color);
    }
    switch (event.touchType) {
        case Joystick::State::Began:
            return _OnBegan(event.node);
        case Joystick::State::Moved:
            return _MoveSight(skill().SightPoint());
        case Joystick::State::Ended:
            return _CheckGainBrawler();
        case Joystick::State::None:
            return;
    }
}

void BrawlerSkillRange::_OnBegan(Node* stick) {
    _circle->setVisible(skill().RangeRadius() > 0);
    _circle->setScale(skill().RangeRadius() / CircleArtRadius);
    _sight->setVisible(skill().IsSight());
    _sight->setScale(skill().SightRadius() / SightArtRadius);
    if (skill().IsSight()) _ThrowAutoSight(stick);
    if (skill().Id() == GrenadeSkill) playEffect("music/skill/skill_show_5.wav");
}

void BrawlerSkillRange::_ThrowAutoSight(Node* stick) {
    const auto& brawlerC = *Owner().Get<component::Brawler>();
    const float range = skill().RangeRadius();
    const component::Brawler* target =
        G_LauncherModule::NearAttackTarget(brawlerC, std::max(range + skill().SightRadius(), Director::size().width));
    if (!target) return ConverToWordSightPoint(skill().SightPoint());

    Vec2 offset = target->data->Point() - Owner().Get<component::Point>()->Get();
    if (offset.length() > range) offset = offset.normalized() * range;
    _lock = offset;
    if (auto* button = dynamic_cast<SkillButton*>(stick); button && range > 0) {
        const Vec2 knob = offset * (SkillButton::Radius / range);
        button->SetSight(knob.x, knob.y);
    }
    ConverToWordSightPoint(offset);
}

void BrawlerSkillRange::_MoveSight(Vec2 offset) {
    if (_lock && _lock->distanceTo(offset) < LockDistance) return;
    _lock.reset();
    ConverToWordSightPoint(offset);
}

void BrawlerSkillRange::ConverToWordSightPoint(Vec2 offset) {
    _sight->setPosition(offset);
    const Vec2 point = Owner().Get<component::Point>()->Get() + offset;
    skill().SetWorldSightPoint(point.x, point.y);
}

// The first team mate benefits, wherever it stands.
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
