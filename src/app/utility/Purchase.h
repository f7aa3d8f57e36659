// The older direct buy for the game's own currencies.
#pragma once

// Shows the busy sign and keeps invitations away; whoever hears GC_BUY_ITEM ends both.
void buyItem(int id);
