// The launchers as the editor works on them: the entries of "launcherData" in their JSON form, with the changes that
// were saved on this device. What changes here reaches the match through G_LauncherModule.
#pragma once

#include <vector>

#include "engine/Json.h"

namespace LauncherEntries {

// The saved list; on a device without one, the packaged list. False, with a toast and a line in the log, when that file
// is broken. What a run has changed is kept until the client ends.
bool Load();
const std::vector<Json>& Data();

// In the place of every entry with the same id, or else at the end. False, and nothing changes, for an entry that the
// match couldn't read. Texts that spell a number become numbers, throughout the list.
bool Put(const Json& entry);
// False when there is no such launcher.
bool Remove(double id);
// False, with a toast and a line in the log, when the list can't be written.
bool Write();

Json convertArrayStrToNum(const Json& value);

} // namespace LauncherEntries
