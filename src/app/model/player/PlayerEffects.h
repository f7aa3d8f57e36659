// The buffs on a player: what each shows, and what it forbids. The server decides when they begin and end.
#pragma once

#include <functional>
#include <map>
#include <string_view>
#include <vector>

#include "engine/Action.h"
#include "engine/Weak.h"

class ProgressRing;
class Sprite;

namespace classic {

class Player;

// As the server creates and removes it. `keepTime` is in milliseconds.
struct BuffRecord {
    int buffId = 0;
    int buffType = 0; // a BuffType
    int effectId = 0;
    int keepTime = 0;
    int stack = 0;
    int maxStack = 0;
    float value = 0;
    int removeType = 0;
};

class PlayerEffects {
public:
    explicit PlayerEffects(Player& player) : _player(player) {}

    void addBuffEffect(const BuffRecord& buff);
    // For a dead player it shows nothing, but removes the record all the same.
    void removeBuffEffect(const BuffRecord& buff);
    bool hasBuff(int buffId) const;
    const std::vector<BuffRecord>& Buffs() const { return _buffs; }
    std::vector<int> getBuffIds() const;
    // For a dead player: ends all that the buffs show or forbid. The records stay until the server removes them.
    void clear();

    // --- What the buffs do to the player.

    bool IsNoAutoAim() const { return _isNoAutoAim; } // blinded
    bool IsNoMove() const { return _isNoMove; }       // rooted
    bool IsFrozen() const { return _isFrozen; }       // neither moves nor attacks
    bool IsReverse() const { return _isReverse; }     // confused: walks the other way
    bool IsDisappear() const { return _isDisappear; } // vanished in smoke
    bool IsCosplay() const { return _isCosplay; }     // disguised as a thing

    // Keeps the wind effect behind a fast runner: 1 if the player faces right, -1 if left.
    void setFacing(float side);

    // Protection after a revival, for some milliseconds.
    void AddGodBuff(int64_t godTime);
    void RemoveGodBuff();
    bool IsGod() const { return _isGod; }
    void updateGod();
    void AddHardBuff();
    void RemoveHardBuff();

    void playSmoke(std::function<void()> callback = {});
    void playAddGold(int number);
    void playDance(std::string_view id);

    // Remote mines: whether this player is near an enemy's mine, and how many enemies are near this player's mines.
    void setMineWarnState(int state);
    void setMineWarnNumber(bool isAdd);
    int getMineWarnNumber() const { return _mineWarnNumber; }

private:
    // The pictures that stay, one of each at most.
    enum class Mark { Defense, NoAutoAim, NoMove, SpeedUp, SpeedDown, Reverse, Poision, Shield, Frozen, Cosplay, Warn };
    struct MarkLook;
    static const MarkLook Looks[];

    void applyBuff(const BuffRecord& buff);
    void endBuff(const BuffRecord& buff);
    // False when it is there already.
    bool addMark(Mark mark, int effectId);
    void removeMark(Mark mark);
    Sprite* markOf(Mark mark) const;

    void addSpeed(int effectId);
    void removeSpeed(int effectId);
    void addNoAutoAim(const BuffRecord& buff);
    void addDisappear();
    void addCosplay(int effectId);
    void removeCosplay();
    void addGreed(int effectId, int number, int z);
    void addShield(int effectId);
    void removeShield(int removeType);
    void addBeforeFrozen(const BuffRecord& buff);
    void removeBeforeFrozen(const BuffRecord& buff);
    void addFrozen();
    void removeFrozen();
    void addTreat();
    void removeTreat();
    void addLighted();
    void addLighting();

    Player& _player;
    std::vector<BuffRecord> _buffs;
    std::map<Mark, Weak<Sprite>> _marks;
    Weak<Sprite> _smoke;
    Weak<Sprite> _godBuff;
    Weak<Sprite> _frost;
    Weak<ProgressRing> _frostGauge;
    float _side = 1;
    ActionId _hardAction = ActionId::None;
    bool _isNoAutoAim = false;
    bool _isNoMove = false;
    bool _isFrozen = false;
    bool _isReverse = false;
    bool _isDisappear = false;
    bool _isCosplay = false;
    bool _isGod = false;
    double _godEndTime = 0;
    int _mineWarnNumber = 0;
};

} // namespace classic
