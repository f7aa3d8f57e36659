// Events of the rewarded ads: one for each ad slot, and a twin that the second ad network sends.
#pragma once

#include <optional>

#include "app/events/Declare.h"

// The result of an ad, as the ad bridge reports it. Empty if the reward is granted without a video.
struct VideoOutcome {
    // The video has left the screen.
    bool isOver() const { return isClose != false; }
    // The video has left the screen, and the reward is due.
    bool isRewarded() const { return isOver() && result != false; }

    std::optional<bool> result;  // true: watched to the end, the reward is due
    std::optional<bool> isClose; // false: the video is still on the screen
    bool isLoad = false;         // the video has only finished downloading
    int eventType = 0;           // the second network's code for how the play ended
};

EVENT(VIDEO_START)

EVENT(VIDEO_RESURGENCE, (VideoOutcome, video))
EVENT(VIDEO_UNLOCKHERO, (VideoOutcome, video))
EVENT(VIDEO_MULTIREWARD, (VideoOutcome, video))
EVENT(VIDEO_GROWUPREWARD, (VideoOutcome, video))
EVENT(VIDEO_PACK, (VideoOutcome, video))
EVENT(VIDEO_DRAW_CHANGE, (VideoOutcome, video))
EVENT(VIDEO_MULTI_REWARD, (VideoOutcome, video))
EVENT(VIDEO_LUCK_DRAW, (VideoOutcome, video))
EVENT(VIDEO_RENEW_CHIP, (VideoOutcome, video))
EVENT(VIDEO_LUCK_BATTLE_DRAW, (VideoOutcome, video))
EVENT(VIDEO_LUCK_BATTLE_ADD, (VideoOutcome, video))
EVENT(VIDEO_MODIFY_PERSONAL_DATA, (VideoOutcome, video))
EVENT(VIDEO_TURNTABLE_ADV, (VideoOutcome, video))
EVENT(WELFARE_NORMAL, (VideoOutcome, video))
EVENT(WELFARE_DOUBLE, (VideoOutcome, video))
EVENT(NEW_PLAYER_SINE, (VideoOutcome, video))

EVENT(VIDEO_RESURGENCE_TOPON, (VideoOutcome, video))
EVENT(VIDEO_UNLOCKHERO_TOPON, (VideoOutcome, video))
EVENT(VIDEO_MULTIREWARD_TOPON, (VideoOutcome, video))
EVENT(VIDEO_GROWUPREWARD_TOPON, (VideoOutcome, video))
EVENT(VIDEO_PACK_TOPON, (VideoOutcome, video))
EVENT(VIDEO_DRAW_CHANGE_TOPON, (VideoOutcome, video))
EVENT(VIDEO_MULTI_REWARD_TOPON, (VideoOutcome, video))
EVENT(VIDEO_LUCK_DRAW_TOPON, (VideoOutcome, video))
EVENT(VIDEO_RENEW_CHIP_TOPON, (VideoOutcome, video))
EVENT(VIDEO_LUCK_BATTLE_DRAW_TOPON, (VideoOutcome, video))
EVENT(VIDEO_LUCK_BATTLE_ADD_TOPON, (VideoOutcome, video))
EVENT(VIDEO_MODIFY_PERSONAL_DATA_TOPON, (VideoOutcome, video))
EVENT(VIDEO_TURNTABLE_ADV_TOPON, (VideoOutcome, video))
EVENT(WELFARE_NORMAL_TOPON, (VideoOutcome, video))
EVENT(WELFARE_DOUBLE_TOPON, (VideoOutcome, video))
EVENT(NEW_PLAYER_SINE_TOPON, (VideoOutcome, video))
