#include "game/esc/system/ManyTimesSystem.h"

#include "game/esc/Entity.h"
#include "game/esc/components/Launchers.h"

void ManyTimesSystem::OnUpdate(const Entity& entity, component::Launcher& launcherC, float tick) {
    auto* runC = entity.GetEnabled<component::ManyTimesLauncher>();
    if (!runC) return;
    if (!runC->runing) {
        if (launcherC.state != component::Launcher::Firing) return;
        runC->runing = true;
        runC->tempDelay = runC->delay;
        runC->tempLaunch = 1;
    } else if (runC->tempLaunch >= runC->times) {
        runC->runing = false;
        runC->tempDelay = 0;
        runC->tempLaunch = 0;
        launcherC.state = component::Launcher::Idle;
    } else if ((runC->tempDelay -= tick) <= 0) {
        ++runC->tempLaunch;
        runC->tempDelay = runC->delay;
        launcherC.state = component::Launcher::Requested;
    }
}
