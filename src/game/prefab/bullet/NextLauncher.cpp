#include "game/prefab/bullet/NextLauncher.h"

#include "game/esc/G_ComponentFactory.h"
#include "game/esc/G_LauncherModule.h"

std::shared_ptr<NextLauncher> NextLauncher::Create(const Params& params) {
    const LauncherData* launcher = G_LauncherModule::Get(params.launcherId);
    return launcher ? std::make_shared<NextLauncher>(params, *launcher) : nullptr;
}

NextLauncher::NextLauncher(const Params& params, const LauncherData& launcher)
    : BriefLauncher("NextLauncher", params.world) {
    component::Launcher& launcherC = LauncherC();
    launcherC.brawlerId = params.shootBrawler;
    launcherC.powerId = params.powerId;
    launcherC.launcherId = params.launcherId;
    launcherC.contactInfo = params.contactInfo;
    launcherC.rise = params.rise;
    launcherC.hitType = launcher.data->hitType;
    launcherC.buffType.id = launcher.data->buffId;
    launcherC.data = launcher.data;
    G_ComponentFactory::AddComponentArrayByData(launcher.componentArray, Entity());
}
