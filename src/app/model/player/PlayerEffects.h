// The buffs on a player: what each shows, and what it forbids.
#pragma once

#include <functional>
#include <string_view>
#include <vector>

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
    // A dead player shows nothing any more, but loses the record all the same.
    void removeBuffEffect(const BuffRecord& buff);
    bool hasBuff(int buffId) const;
    const std::vector<BuffRecord>& Buffs() const { return _buffs; }
    std::vector<int> getBuffIds() const;
    // Everything ends: what it shows and what it forbids.
    void clear();

    // --- What the buffs do to the player.

    bool IsNoAutoAim() const { return _isNoAutoAim; } // blinded
    bool IsNoMove() const { return _isNoMove; }       // rooted
    bool IsFrozen() const { return _isFrozen; }       // neither moves nor attacks
    bool IsReverse() const { return _isReverse; }     // confused: walks the other way
    bool IsDisappear() const { return _isDisappear; } // vanished in smoke
    bool IsCosplay() const { return _isCosplay; }     // disguised as a thing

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

    // The own remote mines: 1 when this player stands at one of an enemy; how many enemies stand at the own.
    void setMineWarnState(int state);
    void setMineWarnNumber(bool isAdd);
    int getMineWarnNumber() const { return _mineWarnNumber; }

private:
    Player& _player;
    std::vector<BuffRecord> _buffs;
    bool _isNoAutoAim = false;
    bool _isNoMove = false;
    bool _isFrozen = false;
    bool _isReverse = false;
    bool _isDisappear = false;
    bool _isCosplay = false;
    bool _isGod = false;
    int _mineWarnNumber = 0;
};

} // namespace classic
