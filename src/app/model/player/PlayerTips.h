// What appears over or beside a player for a moment: damage, heals, tips and taunts. It also counts kills in a row.
#pragma once

#include <deque>
#include <map>
#include <memory>
#include <string>

#include "engine/Action.h"
#include "engine/Color.h"
#include "engine/Weak.h"
#include "varogame/LocalText.h"

class Node;

namespace classic {

class Player;
struct HpChange;

class PlayerTips {
public:
    explicit PlayerTips(Player& player) : _player(player) {}

    // Notices are shown one after the other.
    void addNoticeTip(const LocalText& text, Color color = {});
    void ShowReloadingTips();
    void addHealTip(int offsetHp);
    void addDamageNumber(const HpChange& change);
    void addDamageRecord(const HpChange& change);
    void addJokeMessage(const std::string& message);
    void addRewardGold(int gold);
    void buffTip(const LocalText& text);

    void AddKillNumber();
    void SetKillNumber(int count);
    int GetKillNumber() const { return _killNumber; }

    void addAttackedPlayer(int64_t userId);
    bool getIsAttackedPlayer(int64_t userId) const;
    void updateAttackedPlayer();

private:
    void showNextNotice();

    Player& _player;
    std::deque<std::shared_ptr<Node>> _notices; // waiting to be shown
    ActionId _noticePause = ActionId::None;
    Weak<Node> _jokeMessage;
    int _killNumber = 0;
    int64_t _comboCountDown = 0; // the second at which the kills in a row end
    std::map<int64_t, double> _attackedPlayers;
};

} // namespace classic
