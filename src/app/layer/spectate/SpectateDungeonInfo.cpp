#include "app/layer/spectate/SpectateDungeonInfo.h"

#include "app/manager/EventManager.h"
#include "app/messages_cn/prepare/PrepareMessages.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"

namespace classic {

SpectateDungeonInfo::SpectateDungeonInfo() {
    listen<GC_ADD_ROLE>(this, &SpectateDungeonInfo::receiveAddRole);
    listen<GC_CHANGE_ROBOT_NUM>(this, &SpectateDungeonInfo::receiveChangeNumber);
    listen<GC_ROBOT_CD>(this, [this](const GC_ROBOT_CD& wave) { announceWave(*this, wave); });
}

// The message also comes again for the wave that is already shown.
void SpectateDungeonInfo::receiveAddRole(const GC_ADD_ROLE& wave) {
    if (wave.groupId != _wave || wave.robotNum != _total) update(wave.groupId, wave.robotNum, wave.robotNum);
}

void SpectateDungeonInfo::receiveChangeNumber(const GC_CHANGE_ROBOT_NUM& wave) {
    update(wave.groupId, wave.robotNum, wave.leftNum);
}

void SpectateDungeonInfo::update(int wave, int total, int left) {
    _wave = wave;
    _total = total;
    show(wave, total, left);
}

} // namespace classic
