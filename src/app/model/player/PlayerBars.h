// What hangs over a player's head: name, hit points with the shield, level, and for the own one the clip.
#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <vector>

#include "engine/Action.h"
#include "engine/Geometry.h"

class Node;
class ProgressBar;
class UILanguageLabel;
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
    ~PlayerBars();

    void setHp(const HpChange& change);
    // The highest order id of a change that was taken; the map layer drops older ones.
    int64_t hpOrderId = -1;
    // Of the longer of the bar and what fills it, in percent.
    float getHpPercentage() const;
    float getShieldPercentage() const;
    void refreshHpLine();
    void updateHpAndNameColor();
    void setLevel(int level);

    // Together, as the player dies, flies, or lands. The landing leaves out where he comes from.
    void setVisible(bool visible);
    void hideOrigin();
    // The fill, which fades in grass with the figure.
    Node& HpFill() const;

    // --- The clip; these do nothing for others.

    void UpdateClipScale(const Weapon& gun);
    void SetClip(float percentage, bool isAction = true);
    void Reloading(float time);
    void NoPowerShake();
    // The tutorial's lesson.
    void GuideClip();

private:
    void buildName(float scale);
    void buildHp(float scale);
    void buildClip(float scale);
    Vec2 getShieldPosition() const;
    // What the whole width of the bar stands for.
    float fullBar() const;
    void showOffsetMaxHp(int offset);
    void showHit(const HpChange& change);

    Player& _player;
    std::shared_ptr<Node> _playerInfoNode;
    std::shared_ptr<UILanguageLabel> _nicknameLabel;
    std::shared_ptr<Node> _location; // none over a dungeon's enemies
    std::shared_ptr<Node> _gender;
    std::shared_ptr<Node> _hpSprite;
    std::shared_ptr<ProgressBar> _hpProgress;
    std::shared_ptr<ProgressBar> _shieldProgress;
    std::vector<std::shared_ptr<Node>> _hpLines;
    std::shared_ptr<Node> _levelBg;
    std::shared_ptr<UILanguageLabel> _levelLabel;
    int _level = 0; // of all the gear together; without any no badge shows

    // --- The clip: none over others.

    std::shared_ptr<Node> _clipProgress;
    std::shared_ptr<ProgressBar> _clipFill;
    std::shared_ptr<ProgressBar> _reloadFill;
    std::shared_ptr<Node> _clipScale;
    int _clipCount = 0; // shots that the marks were made for
    float _percentage = 100;
    ActionId _clipShake = ActionId::None;
};

} // namespace classic
