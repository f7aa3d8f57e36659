// What hangs over a player's head: name, hit points with the shield, level, and for the local player the clip.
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
    // The highest order id of a change that was applied; the map layer drops older ones.
    int64_t hpOrderId = -1;
    // In percent of the whole bar; see `fullBar`.
    float getHpPercentage() const;
    float getShieldPercentage() const;
    void refreshHpLine();
    void updateHpAndNameColor();
    void setLevel(int level);

    // All of them together, as the player dies, flies or lands. After a landing `hideOrigin` hides location and gender.
    void setVisible(bool visible);
    void hideOrigin();
    // The fill, which fades in grass with the figure.
    Node& HpFill() const;

    // --- The clip. These do nothing for other players.

    void UpdateClipScale(const Weapon& gun);
    void SetClip(float percentage, bool isAction = true);
    void Reloading(float time);
    void NoPowerShake();
    // For the tutorial: leaves one shot in the clip.
    void GuideClip();

private:
    void buildName(float scale);
    void buildHp(float scale);
    void buildClip(float scale);
    Vec2 getShieldPosition() const;
    // The hit points that the whole width of the bar stands for.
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
    int _level = 0; // of all gear together; at 0 the badge is hidden

    // --- The clip. Only the local player has one.

    std::shared_ptr<Node> _clipProgress;
    std::shared_ptr<ProgressBar> _clipFill;
    std::shared_ptr<ProgressBar> _reloadFill;
    std::shared_ptr<Node> _clipScale;
    int _clipCount = 0; // shots that the marks were made for
    float _percentage = 100;
    ActionId _clipShake = ActionId::None;
};

} // namespace classic
