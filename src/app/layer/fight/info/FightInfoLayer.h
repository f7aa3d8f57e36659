// The displays of the first generation's match. Each display is a part in files of its own; the layer tells all parts
// which phase the match is in.
#pragma once

#include "app/layer/BaseLayer.h"
#include "app/layer/fight/info/FightInfoRevival.h"

struct GC_ADD_ROLE;

namespace classic {

class FightInfoClip;
class FightInfoEquips;
class FightInfoObserve;
class FightInfoStart;
class FightInfoWaves;

class FightInfoLayer : public BaseLayer {
public:
    FightInfoLayer();
    ~FightInfoLayer() override;

    // The phases: the waiting area, the jump, the ground.
    void setPrepare() { enterPhase(FightInfoPart::Phase::Prepare); }
    void setJump() { enterPhase(FightInfoPart::Phase::Jump); }
    void setFight() { enterPhase(FightInfoPart::Phase::Fight); }
    // The fight has begun; `setJump` or `setFight` follows.
    void GameStart();
    void OnUpdate(float dt, float mapScale);

    // Shows a dungeon's wave. `GetMonsterTimes` is the number of the last wave that was announced.
    void UpdateDungeonInfo(const GC_ADD_ROLE& wave);
    int GetMonsterTimes() const;
    // The local player has died, and may pay to come back.
    void ShowRespawnTips(const RespawnOffer& offer);
    // A scene may place it above other things.
    const std::shared_ptr<FightInfoRevival>& Revival() const { return _revival; }

    void changeObserveInfo();
    void exitObserveCallback();

    // The tutorial's waiting area shows only what it explains, and points at the clip.
    void setGuide();
    const FightInfoClip& Clip() const { return *_clip; }

private:
    template <class Part, class... Arguments>
    std::shared_ptr<Part> addPart(Arguments&&... arguments) {
        const auto part = addChild(std::make_shared<Part>(std::forward<Arguments>(arguments)...));
        _parts.push_back(part);
        return part;
    }
    void enterPhase(FightInfoPart::Phase phase);
    void showObserve();
    void receiveChangeAliveNumber();

    std::vector<std::shared_ptr<FightInfoPart>> _parts;
    std::shared_ptr<FightInfoWaves> _waves; // only in a dungeon
    std::shared_ptr<FightInfoClip> _clip;
    std::shared_ptr<FightInfoEquips> _equips;
    std::shared_ptr<FightInfoPart> _counters;
    std::shared_ptr<FightInfoPart> _emotes;
    std::shared_ptr<FightInfoPart> _buffs;
    std::shared_ptr<FightInfoStart> _start;
    std::shared_ptr<FightInfoObserve> _observe;
    std::shared_ptr<FightInfoRevival> _revival;
};

} // namespace classic
