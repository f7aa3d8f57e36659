// The older direct buy for the game's own currencies.
#pragma once

// Keeps invitations away until the reply, which the shop hears as GC_BUY_ITEM.
void buyItem(int id);
