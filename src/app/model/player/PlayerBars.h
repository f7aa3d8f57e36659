// What hangs over a player's head: name, hit points with the shield, level, and for the own one the clip.
#pragma once

#include <cstdint>
#include <optional>

struct GC_CHANGE_HP;

namespace classic {

class Player;
class Weapon;

// A change of hit points, as the server tells it or as a fresh record sets it.
struct HpChange {
    int curHp = 0;
    int maxHp = 0;
    int offsetHp = 0;
    int offsetMaxHp = 0;
    int curShield = 0;
    int offsetShield = 0;
    bool isCrit = false;
    std::optional<int> hitType; // none: no tip and no effect
    std::optional<int> bandageNumber;
    int64_t attackUserId = 0;
    int weaponId = 0;

    static HpChange Of(const GC_CHANGE_HP& message);
};

class PlayerBars {
public:
    // Builds them under the player.
    explicit PlayerBars(Player& player);

    void setHp(const HpChange& change);
    // The highest order id of a change that was taken; the map layer drops older ones.
    int64_t hpOrderId = -1;
    // Of the longer of the bar and what fills it, in percent.
    float getHpPercentage() const;
    float getShieldPercentage() const;
    void refreshHpLine();
    void updateHpAndNameColor();
    void setLevel(int level);

    // Together, as the player dies, flies, or lands.
    void setVisible(bool visible);
    void setOpacity(int opacity);

    // --- The clip; these do nothing for others.

    void UpdateClipScale(const Weapon& gun);
    void SetClip(float percentage, bool isAction = true);
    void Reloading(float time);
    void NoPowerShake();
    // The tutorial's lesson.
    void GuideClip();

private:
    Player& _player;
};

} // namespace classic
