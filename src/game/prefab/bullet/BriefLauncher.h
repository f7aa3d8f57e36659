// A launcher without an owner: it fires on the launcher system's next pass, like a gun, and is gone soon after.
#pragma once

#include "game/esc/BasePrefab.h"
#include "game/esc/components/Launchers.h"

class BriefLauncher : public BasePrefab {
protected:
    BriefLauncher(std::string_view key, Vec2 world);

    component::Launcher& LauncherC() const { return *GetComponent<component::Launcher>(); }
};
