// The tables that no module keeps in typed records: the server and the game must still agree on them, so start-up
// checks the shape of their rows. A table leaves this list when a module reads it with DataRow.
#pragma once

namespace TableShapes {
// Logs every wrong row with its file and key.
void Check();
} // namespace TableShapes
