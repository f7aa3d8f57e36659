// What is told in the hub as bullet comments: what the computer players there say and have done, and how battles ended.
#pragma once

#include "app/messages_cn/barrage/BarrageMessages.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "server/rules/Chance.h"

namespace server {

struct Player;

// A comment by or about a computer player, who has that friend.
GC_SEND_BARRAGE gossip(const record::PlayerSceneInfo& about, const std::string& friendName, Chance& chance);

// Announces a victory, and many kills; anything less isn't worth telling.
void tellBattle(Player& player, const GC_PVP_GAME_OVER& result);

} // namespace server
