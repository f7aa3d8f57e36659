// A hero's values at the present level. In level-up mode it adds what the next level gives, and the button that buys
// it.
#pragma once

#include "game/ui/dialog/Dialog.h"

class GrowupEffect;
class Label;
class SkinItemData;

class SkinAttributeDialog : public Dialog {
public:
    static std::shared_ptr<SkinAttributeDialog> Create(const SkinItemData& hero, bool isUpLevel = false);

    SkinAttributeDialog(const SkinItemData& hero, bool isUpLevel);

private:
    // A value that the next level may raise.
    struct Line {
        std::shared_ptr<Label> value;
        std::shared_ptr<Label> gain;
        std::shared_ptr<GrowupEffect> effect;
        int decimals = 0;
    };

    Line AddLine(const char* caption, Vec2 at, Color tint, int decimals = 0);
    Line AddPowerLine(float y);
    void AddTitle(const SkinItemData& hero);
    void AddUpLevelTitle(const SkinItemData& hero);
    void AddUpButton(int goldCost);
    void showUpLeveUI(const SkinItemData& hero);
    static void setProperty(const Line& line, double gain, float delay, float endDelay);
    void SendUpLevelMsg();

    Line _damage;
    Line _hp;
    Line _armor;
    Line _attackSpeed;
    Line _power;
};
