// The older direct buy for the game's own currencies.
#pragma once

// Keeps invitations away until the reply.
void buyItem(int id);
