#include "game/prefab/bullet/model/FixedWarnModel.h"

#include "game/esc/elements/BulletRecords.h"
#include "game/prefab/bullet/model/WarnMarks.h"

void FixedWarnModel::OnJoin() {
    RunAfter(Data<element::Warn>().showDelay, [this] { DelayFinish(); });
}

// A flying bullet gets its point only after its elements have joined.
void FixedWarnModel::Start() {
    BulletOrnament::Start();
    MoveEffectToBullet();
}

void FixedWarnModel::DelayFinish() {
    const auto& data = Data<element::Warn>();
    SetGroundEffect(WarnMarks::Circle(data.r, static_cast<float>(data.duration) / UpdatesPerSecond));
    LeaveAfter(data.duration);
}
