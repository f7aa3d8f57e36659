#include "game/prefab/bullet/model/LineWarnModel.h"

#include "game/prefab/bullet/model/BulletModel.h"
#include "game/prefab/bullet/model/WarnMarks.h"

void LineWarnModel::OnJoin() { LeaveAfter(Data<element::Warn>().duration); }

void LineWarnModel::Start() {
    BulletOrnament::Start();
    const auto& data = Data<element::Warn>();
    const auto mark = WarnMarks::Line({data.w, data.h}, static_cast<float>(data.duration) / UpdatesPerSecond);
    mark->setRotation(RotationOf(BulletRad()));
    SetGroundEffect(mark);
}
