// Fires the explosion of a bullet. Add it to the prefab root.
#pragma once

#include "game/prefab/bullet/BriefLauncher.h"

class ExplodeLauncher : public BriefLauncher {
public:
    struct Params {
        int id = 0; // of the launcher that fired the bullet
        ExplodeData explode;
        Vec2 world;
        int64_t shootBrawler = 0;
        int powerId = 0;
        std::optional<BodyInfo> contactInfo;
        bool visible = true;
    };

    static std::shared_ptr<ExplodeLauncher> Create(const Params& params) {
        return std::make_shared<ExplodeLauncher>(params);
    }
    explicit ExplodeLauncher(const Params& params);
};
