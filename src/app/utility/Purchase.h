// The older direct buy for the game's own currencies.
// Nothing that runs uses it: shops ask with `askServer`.
#pragma once

// Keeps invitations away until the reply.
void buyItem(int id);
