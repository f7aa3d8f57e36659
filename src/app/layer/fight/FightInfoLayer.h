// What the player reads during the first generation's match. Each display is a part in files of its own; the layer
// tells them all which phase the match is in.
#pragma once

#include "app/layer/BaseLayer.h"
#include "app/layer/fight/FightInfoPart.h"

struct GC_ADD_ROLE;

namespace classic {

class FightInfoClip;

class FightInfoLayer : public BaseLayer {
public:
    FightInfoLayer();
    ~FightInfoLayer() override;

    // The waiting area, the jump, the ground.
    void setPrepare();
    void setJump();
    void setFight();
    // The fight has begun; `setJump` or `setFight` follows.
    void GameStart();
    void OnUpdate(float dt, float mapScale);

    // A dungeon's wave; how many have come.
    void UpdateDungeonInfo(const GC_ADD_ROLE& wave);
    int GetMonsterTimes() const;

    struct RespawnOffer {
        int maxReLives = 0;
        int useReLives = 0;
        int costGems = 0;
    };
    void ShowRespawnTips(const RespawnOffer& offer);

    void changeObserveInfo();
    void exitObserveCallback();

    // The tutorial shows only what it explains, and points at the clip.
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

    std::vector<std::shared_ptr<FightInfoPart>> _parts;
    std::shared_ptr<FightInfoClip> _clip;
};

} // namespace classic
