// Fires the follow-up shot of a bullet: the pattern of any launcher, along +x. Add it to the prefab root.
#pragma once

#include "game/prefab/bullet/BriefLauncher.h"

class NextLauncher : public BriefLauncher {
public:
    struct Params {
        int launcherId = 0;
        int64_t shootBrawler = 0;
        int powerId = 0;
        std::optional<BodyInfo> contactInfo;
        Vec2 world;
        Vec2 rise; // from the ground to `world`
    };

    // Null for an unknown launcher.
    static std::shared_ptr<NextLauncher> Create(const Params& params);
    NextLauncher(const Params& params, const LauncherData& launcher);
};
