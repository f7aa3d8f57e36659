// The guns and paints of the first generation, as other features sell and give them.
#pragma once

#include "app/messages_cn/shop/ShopMessages.h"
#include "server/rules/World.h"

namespace server::Guns {

// Of a gun or one of its paints.
bool owns(Account& account, int id);
// False for what there isn't, and for what is owned already.
bool give(Account& account, int id);
void buy(Player& player, const CG_BUY_ROLE_ITEM& request);

} // namespace server::Guns
