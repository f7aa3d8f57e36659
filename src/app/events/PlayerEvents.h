// Events about the player's profile, purse and account.
#pragma once

#include <cstdint>
#include <string>

#include "app/events/Declare.h"

EVENT(CHANGE_GOLD, (bool, needAnimation))
EVENT(CHANGE_GEM)
EVENT(CHANGE_ORE, (bool, needAnimation))
EVENT(CHANGE_MEDICINE, (bool, needAnimation))
EVENT(CHANGE_FUNGIBLE)
// A kind of ticket changed: `type` is its item type, `number` the new amount.
EVENT(CCY_CHANGE, (int64_t, number), (int, type))

EVENT(CHANGE_EXP)
EVENT(CHANGE_NAME)
EVENT(CHANGE_SIGNATURE_SUCCESS, (std::string, signature))
EVENT(UPDATE_PHOTO)
// Combat power.
EVENT(ForceChange, (int64_t, newForce))
EVENT(ForceShowUp, (int64_t, oldForce), (int64_t, newForce), (int64_t, up))

// `days` is the card's remaining time in seconds.
EVENT(UPDATE_MONTHLY_DAYS, (int64_t, days))
EVENT(UPDATE_WEEK_DAYS, (int64_t, days))
EVENT(UPDATE_TOTALPAY, (int64_t, totalPay))
EVENT(UPDATE_VIP_LV, (int, vip))

EVENT(CHANGE_BOUND_STATE)
EVENT(VALIDATE_SUCCESS)
EVENT(FEEDBACK_STATE)
EVENT(SYSTEM_NOTICE)
EVENT(REFRESH_CP_STATE)
EVENT(JV_GET_SMSCODE_CALLBACK, (std::string, content))
EVENT(JV_SNED_LOGIN_MESSAGE, (int, loginType))
EVENT(SHARE_SUCESS)
