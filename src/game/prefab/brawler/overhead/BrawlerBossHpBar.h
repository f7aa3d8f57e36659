// A wide bar for one boss, whose hit points are shown in layers of different colors. The part that a hit removes
// flashes white.
#pragma once

#include <functional>

#include "engine/Node.h"

class BrawlerData;
class Sprite;
class UIBMLabel;

class BrawlerBossHpBar : public Node {
public:
    static std::shared_ptr<BrawlerBossHpBar> Create(const BrawlerData& brawlerData) {
        return std::make_shared<BrawlerBossHpBar>(brawlerData);
    }
    explicit BrawlerBossHpBar(const BrawlerData& brawlerData);

    // Called half a second after the hit that kills the boss.
    void RegisterDeadEvent(std::function<void()> callFunc) { _callFunc = std::move(callFunc); }

private:
    void _UpdateHp(int now);
    void _OnUpdate();
    void _OnNormal(int beneath, float percentage);
    void _OnLast(float percentage);
    void _OnSub(int sub);
    void _CreateSubLight(float x, float width);

    int _hp = 0;
    bool _isDead = false;
    float _capacity = 0;   // hit points in a layer
    float _percentage = 0; // of the present layer, from 0 to 1
    std::shared_ptr<Sprite> _layer;
    std::shared_ptr<Sprite> _nextLayer;
    std::shared_ptr<UIBMLabel> _count;
    std::function<void()> _callFunc;
};
