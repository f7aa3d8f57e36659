// A weapon that is only carried, on the hub map: it turns with the brawler's walk and is put away for a dance.
#pragma once

#include "game/esc/BaseElement.h"
#include "game/esc/elements/BrawlerRecords.h"

class GunSkin;

class MainGunPrefab : public BaseElement {
public:
    enum class StateIndex { Attack = 1, Hide, Normal, Dead, Shooting, Aim, FadeIn, FadeOut };

    explicit MainGunPrefab(const element::MainGun& data);

    GunSkin& Skin() const { return *_skin; }
    void OnUpdate(float tick, float dt) override;

    // The gun's own states, not the brawler's.
    void CleanAllState() { _states = 0; }
    void CleanState(StateIndex index) { _states &= ~Bit(index); }
    void SetState(StateIndex index) { _states |= Bit(index); }
    bool HasState(StateIndex index) const { return _states & Bit(index); }

private:
    static unsigned Bit(StateIndex index) { return 1u << static_cast<int>(index); }
    void SwitchTo(StateIndex index);

    std::shared_ptr<GunSkin> _skin;
    unsigned _states = 0;
};
