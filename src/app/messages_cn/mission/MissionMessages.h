// Missions and their boxes.
#pragma once

#include "app/messages_cn/Declare.h"

RECORD(MissionInfo, (String, Id), (Int, missionId), (Int, speed), (Int, reward))

MESSAGE(CG_GET_MISSION_LIST, 102301, Logic, plain)
MESSAGE(GC_GET_MISSION_LIST, 102302, Logic, plain, (Int, dayIntegral), (Int, weekIntegral), (LIST(Int), dayRewars),
        (LIST(Int), weekRewars), (LIST(MissionInfo), missions))
MESSAGE(CG_FLUSH_MISSION, 102303, Logic, plain, (String, id))
MESSAGE(GC_FLUSH_MISSION, 102304, Logic, plain, (String, errMsg), (String, removeId), (MissionInfo, mission))
MESSAGE(CG_REWARD_MISSION, 102305, Logic, plain, (String, Id))
MESSAGE(GC_REWARD_MISSION, 102306, Logic, plain, (String, errMsg), (Int, dayIntegral), (Int, weekIntegral),
        (Int, curGold), (Int, curSoul), (MissionInfo, mission))
MESSAGE(CG_REWARD_MISSION_BOX, 102307, Logic, plain, (Int, boxId))
MESSAGE(GC_REWARD_MISSION_BOX, 102308, Logic, plain, (String, errMsg), (Int, boxId), (Int, curGold), (Int, curSoul),
        (LIST(Int), dayRewars), (LIST(Int), weekRewars))
MESSAGE(GC_UPDATE_MISSION, 102309, Logic, plain, (MissionInfo, mission))
