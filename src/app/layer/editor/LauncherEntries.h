// The launchers as the editor works on them: the entries of "launcherData" in their JSON form, with the changes that
// were saved on this device. Changes reach the match through G_LauncherModule.
#pragma once

#include <vector>

#include "engine/Json.h"

namespace LauncherEntries {

// Loads the saved list, or the packaged one if the device has none. False, with a toast and a line in the log, if that
// file is broken. Changes are kept until the client ends, so a later call doesn't read the file again.
bool Load();
const std::vector<Json>& Data();

// Replaces every entry with the same id, or else adds the entry at the end. False, and nothing changes, for an entry
// that the match couldn't read. Texts that spell a number become numbers, throughout the list.
bool Put(const Json& entry);
// False when there is no such launcher.
bool Remove(double id);
// False, with a toast and a line in the log, when the list can't be written.
bool Write();

Json convertArrayStrToNum(const Json& value);

} // namespace LauncherEntries
