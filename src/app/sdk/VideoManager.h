// Rewarded videos. A screen names a slot; the outcome comes as that slot's event (app/events/VideoEvents.h), on
// Android's base package as its "_TOPON" twin. The screen asks the server for the benefit itself.
#pragma once

#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

#include "app/events/VideoEvents.h"

class BuAdSDKIOS;
class TopAdSDKAnd;

enum class VideoSlot {
    resurgence,
    unlockHero,
    multiReward,
    growUpReward,
    pack,
    lotteryRenew,
    lotteryTriple,
    lotteryVideoplay,
    lotteryRenewChip,
    runBattleTurntable,
    addBattleTurntable,
    modifyPersonalData,
    runTurnTableadv,
    welfareNormal,
    welfareDouble,
    newplayersine,
};

class VideoManager {
public:
    static constexpr std::string_view MaskName = "videoTouchMask";

    // Starts the platform's ad SDK.
    VideoManager();
    ~VideoManager();

    // There are no ads on this platform, and their benefits are granted at once.
    const bool VIDEO_OFF;

    // Blocks the screen until the one notice that ends the play. A request that can't be made fails at once.
    void showRewardVideo(VideoSlot key);
    // The same, but with VIDEO_OFF it dispatches the slot's event with an empty outcome.
    void showOrGrant(VideoSlot key);

    // Between slots and the ad network's placement ids.
    std::optional<std::string> GetSlot(VideoSlot key) const;
    std::optional<VideoSlot> GetKey(std::string_view id) const;

    // --- For the bridges. A notice that isn't about the play under way reaches nobody.

    // "<placement id>,<result digit>": the video has run to its end, and the ad is closed.
    static void callStaticMethod(const std::string& text);
    static void closeCallStaticMethod(const std::string& text);
    void noteLoaded(std::string_view id);
    // Ends the play with the slot's "_TOPON" event.
    void noteMediated(std::string_view id, bool result, int eventType);

private:
    bool _Request(const std::string& id);
    bool _IsPlaying(std::string_view id) const;
    void _Finish(bool result, int eventType = 0);

    std::map<VideoSlot, std::string> _slotList;
    std::unique_ptr<BuAdSDKIOS> _iosSDK;
    std::unique_ptr<TopAdSDKAnd> _androidAd;
    std::optional<VideoSlot> _playing;
    bool _playedThrough = false;
};

// Outlives a reset of the modules.
VideoManager& GetVideoManager();
