// What the record of a brawler holds in every mode: who it is, where it stands, its hit points and its states.
#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "engine/Geometry.h"
#include "game/esc/Entity.h"
#include "game/esc/components/StateSender.h"
#include "game/prefab/body/BodyDefined.h"
#include "game/prefab/brawler/data/BrawlerSource.h"
#include "varogame/Property.h"

class BaseBrawlerData {
public:
    BaseBrawlerData(const BaseBrawlerData&) = delete;
    BaseBrawlerData& operator=(const BaseBrawlerData&) = delete;

    // The record last received.
    const BrawlerSource& Source() const { return _source; }
    // Players above 0, monsters below.
    int64_t Id() const { return _source.userId; }
    int HeroId() const { return _heroId; }
    const std::string& Name() const { return _source.nickname; }
    void SetName(const std::string& name) { _source.nickname = name; }
    int ModelId() const { return _source.modelId; }
    // How long a monster takes to appear, in milliseconds.
    int64_t CreateTime() const { return _source.cdTime; }

    // If the head image is too short to be an address, the hero's id is used instead.
    void SetPhoto(const record::PlayerCombatInfo& record);
    const std::string& Photo() const { return photo.get(); }
    int64_t Power() const { return power.get(); }
    // The experience that its death drops.
    int OwnExp() const { return ownExp.get(); }
    void SetOwnExp(int exp) { ownExp.set(exp); }

    const std::optional<::BodyInfo>& BodyInfo() const { return _bodyInfo; }
    void SetBodyInfo(std::optional<::BodyInfo> info) { _bodyInfo = info; }
    Size BodySize() const { return _bodySize; }
    void SetBodySize(Size size) { _bodySize = size; }
    BrawlerDefined::AttackBitMask AttackBitMask() const { return _attackBitMask; }
    void SetAttackBitMask(BrawlerDefined::AttackBitMask mask) { _attackBitMask = mask; }
    BrawlerDefined::Category Category() const { return _category; }
    void SetCategory(BrawlerDefined::Category category) { _category = category; }

    // Where the prefab last placed its node.
    Vec2 Point() const { return _point; }
    void SetPoint(Vec2 point) { _point = point; }
    bool IsRight() const { return _isRight; }
    void SetRight() { _isRight = true; }
    void SetLeft() { _isRight = false; }
    int64_t AttackTarget() const { return _attackTarget; }
    void SetAttackTarget(int64_t userId) { _attackTarget = userId; }

    int Hp() const { return hp.get(); }
    int HpMax() const { return hpMax.get(); }
    void SetHpMax(int value) { hpMax.set(value); }
    // Up to the maximum.
    void AddHp(int value);
    BrawlerDefined::ShowState ShowState() const { return showState.get(); }
    void OutLine() { showState.set(BrawlerDefined::ShowState::OutLine); }
    void OnLine() { showState.set(BrawlerDefined::ShowState::None); }

    // All through the entity's state sender, which is null before InitData.
    component::StateSender* GetState() const { return _stateC.get(); }
    bool HasState(AllStateIndex state) const { return _stateC && _stateC->HasState(state); }
    void PushTempState(AllStateIndex state, bool force = false) { _stateC->Push(state, force); }
    void CleanState(AllStateIndex state) { _stateC->CleanState(state); }
    // Tells nobody.
    void SetState(AllStateIndex state, bool value) { _stateC->SetState(state, value); }

    void PlayDance(int danceId);
    int Dance() const { return _danceId; }

    // For views to bind to; the methods write them.
    Property<int> hp;
    Property<int> hpMax;
    Property<int64_t> power;
    Property<int> ownExp;
    Property<BrawlerDefined::ShowState> showState;
    Property<std::string> photo;

protected:
    BaseBrawlerData() = default;
    ~BaseBrawlerData() = default;

    void _Attach(Entity& brawlerEntity);
    void _SetSource(const BrawlerSource& source);
    bool _IsOnLine() const { return _source.isOutLine != 1; }

    BrawlerSource _source;
    Ref<Entity> _brawlerEntity;
    int _heroId = 0;

private:
    Ref<component::StateSender> _stateC;
    std::optional<::BodyInfo> _bodyInfo;
    Size _bodySize{};
    BrawlerDefined::AttackBitMask _attackBitMask{};
    BrawlerDefined::Category _category{};
    Vec2 _point{};
    bool _isRight = true;
    int64_t _attackTarget = 0;
    int _danceId = 0;
};
