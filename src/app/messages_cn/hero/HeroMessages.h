// Choosing, unlocking and leveling battle heroes.
#pragma once

#include "app/messages_cn/AccountRecords.h"

MESSAGE(CG_SET_USER_HERO, 102101, Logic, plain, (Int, heroId))
MESSAGE(GC_SET_USER_HERO, 102102, Logic, plain, (String, errMsg), (Int, heroId), (Byte, state), (Int, force))
MESSAGE(CG_UNLOCK_USER_HERO, 102103, Logic, plain, (Int, heroId))
MESSAGE(GC_UNLOCK_USER_HERO, 102104, Logic, plain, (String, errMsg), (UserOwnHero, userHero), (Int, gold), (Int, gems))
MESSAGE(CG_USER_HERO_UP_LV, 102105, Logic, plain, (Int, heroId))
MESSAGE(GC_USER_HERO_UP_LV, 102106, Logic, plain, (String, errMsg), (UserOwnHero, userHero), (Int, gold), (Int, gems),
        (Int, force))
MESSAGE(CG_WATCH_ADV_HERO_UP_LV, 102107, Logic, plain, (Int, heroId))
MESSAGE(GC_WATCH_ADV_HERO_UP_LV, 102108, Logic, plain, (String, errMsg), (UserOwnHero, userHero), (Int, force))
