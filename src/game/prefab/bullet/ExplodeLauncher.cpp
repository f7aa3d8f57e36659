#include "game/prefab/bullet/ExplodeLauncher.h"

namespace {
std::shared_ptr<const BulletData> bulletDataOf(const ExplodeData& explode) {
    auto data = std::make_shared<BulletData>();
    data->type = G_ELEMENT_TYPES::Explode;
    data->elementArray = {element::Explode{explode}};
    if (explode.duration) {
        data->componentArray = {{.type = G_COMPONENT_TYPES::DURATION_DESTORY, .duration = *explode.duration}};
    }
    return data;
}
} // namespace

ExplodeLauncher::ExplodeLauncher(const Params& params) : BriefLauncher("ExplodeLauncher", params.world) {
    component::Launcher& launcherC = LauncherC();
    launcherC.brawlerId = params.shootBrawler;
    launcherC.powerId = params.powerId;
    launcherC.launcherId = params.id;
    launcherC.contactInfo = params.contactInfo;
    launcherC.hitType = params.explode.hitType;
    launcherC.buffType.id = params.explode.buffId;
    launcherC.visible = params.visible;
    launcherC.data = bulletDataOf(params.explode);
}
