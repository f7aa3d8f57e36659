#include "app/sdk/VideoManager.h"

#include "app/manager/EventManager.h"
#include "app/utility/UserInfo.h"
#include "engine/Director.h"
#include "engine/Json.h"
#include "engine/Log.h"
#include "engine/Modules.h"
#include "engine/Platform.h"
#include "engine/Scene.h"
#include "game/ClientConfig.h"
#include "game/buAdSDK/BuAdSDKIOS.h"
#include "game/buAdSDK/TopAdSDKAnd.h"
#include "game/tables/GameData.h"
#include "host/Adverts.h"
#include "varogame/ButtonFactory.h"

namespace {
constexpr int MaskOrder = 99999;

struct SlotRow {
    VideoSlot slot;
    std::string_view key;
    void (*dispatch)(const VideoOutcome&);
    void (*dispatchMediated)(const VideoOutcome&);
};

template <class Event>
void dispatchOutcome(const VideoOutcome& outcome) {
    EventManager::dispatchEvent(Event{.video = outcome});
}

template <class Event, class MediatedEvent>
constexpr SlotRow row(VideoSlot slot, std::string_view key) {
    return {slot, key, dispatchOutcome<Event>, dispatchOutcome<MediatedEvent>};
}

using enum VideoSlot;
constexpr SlotRow Slots[] = {
    row<VIDEO_RESURGENCE, VIDEO_RESURGENCE_TOPON>(resurgence, "resurgence"),
    row<VIDEO_UNLOCKHERO, VIDEO_UNLOCKHERO_TOPON>(unlockHero, "unlockHero"),
    row<VIDEO_MULTIREWARD, VIDEO_MULTIREWARD_TOPON>(multiReward, "multiReward"),
    row<VIDEO_GROWUPREWARD, VIDEO_GROWUPREWARD_TOPON>(growUpReward, "growUpReward"),
    row<VIDEO_PACK, VIDEO_PACK_TOPON>(pack, "pack"),
    row<VIDEO_DRAW_CHANGE, VIDEO_DRAW_CHANGE_TOPON>(lotteryRenew, "lotteryRenew"),
    row<VIDEO_MULTI_REWARD, VIDEO_MULTI_REWARD_TOPON>(lotteryTriple, "lotteryTriple"),
    row<VIDEO_LUCK_DRAW, VIDEO_LUCK_DRAW_TOPON>(lotteryVideoplay, "lotteryVideoplay"),
    row<VIDEO_RENEW_CHIP, VIDEO_RENEW_CHIP_TOPON>(lotteryRenewChip, "lotteryRenewChip"),
    row<VIDEO_LUCK_BATTLE_DRAW, VIDEO_LUCK_BATTLE_DRAW_TOPON>(runBattleTurntable, "runBattleTurntable"),
    row<VIDEO_LUCK_BATTLE_ADD, VIDEO_LUCK_BATTLE_ADD_TOPON>(addBattleTurntable, "addBattleTurntable"),
    row<VIDEO_MODIFY_PERSONAL_DATA, VIDEO_MODIFY_PERSONAL_DATA_TOPON>(modifyPersonalData, "modifyPersonalData"),
    row<VIDEO_TURNTABLE_ADV, VIDEO_TURNTABLE_ADV_TOPON>(runTurnTableadv, "runTurnTableadv"),
    row<WELFARE_NORMAL, WELFARE_NORMAL_TOPON>(welfareNormal, "welfareNormal"),
    row<WELFARE_DOUBLE, WELFARE_DOUBLE_TOPON>(welfareDouble, "welfareDouble"),
    row<NEW_PLAYER_SINE, NEW_PLAYER_SINE_TOPON>(newplayersine, "newplayersine"),
};

const SlotRow& rowOf(VideoSlot slot) {
    return *std::find_if(std::begin(Slots), std::end(Slots), [&](const SlotRow& each) { return each.slot == slot; });
}

struct Notice {
    std::string id;
    std::string result;
};

Notice readNotice(const std::string& text) {
    const size_t comma = text.find(',');
    if (comma == text.npos) return {};
    return {text.substr(0, comma), text.substr(comma + 1)};
}

void removeMask() {
    if (Scene* scene = Director::runningScene()) scene->removeChildByName(VideoManager::MaskName);
}
} // namespace

VideoManager::VideoManager() : VIDEO_OFF(Platform::isDesktop() || !Host::adverts().isAvailable()) {
    const Json table = G_Utility::ReadData(Platform::isIos() ? "adslot_I" : "adslot_A").value_or(Json());
    for (const SlotRow& each : Slots) {
        if (std::string id = table[each.key].asString(); !id.empty()) _slotList[each.slot] = std::move(id);
    }
    if (VIDEO_OFF) return;
    if (Platform::isIos()) {
        _iosSDK = std::make_unique<BuAdSDKIOS>();
    } else if (G_ClientConfig::IsBaseAPK()) {
        _androidAd = std::make_unique<TopAdSDKAnd>();
    }
}

VideoManager::~VideoManager() = default;

std::optional<std::string> VideoManager::GetSlot(VideoSlot key) const {
    const auto found = _slotList.find(key);
    return found == _slotList.end() ? std::nullopt : std::optional(found->second);
}

std::optional<VideoSlot> VideoManager::GetKey(std::string_view id) const {
    for (const auto& [key, placement] : _slotList) {
        if (placement == id) return key;
    }
    return std::nullopt;
}

void VideoManager::showOrGrant(VideoSlot key) {
    if (VIDEO_OFF) return rowOf(key).dispatch({});
    showRewardVideo(key);
}

void VideoManager::showRewardVideo(VideoSlot key) {
    removeMask();
    if (Scene* scene = Director::runningScene()) {
        scene->addChild(ButtonFactory::touchFullScreenButton(), {.z = MaskOrder, .name = MaskName});
    }
    _playing = key;
    _playedThrough = false;
    EventManager::dispatchEvent(VIDEO_START{});
    if (const auto id = GetSlot(key); id && _Request(*id)) return;
    logError("[VideoManager] no video can be shown for {}", rowOf(key).key);
    _Finish(false, _androidAd ? static_cast<int>(Host::MediationEvent::EventCode::LoadFailed) : 0);
}

bool VideoManager::_Request(const std::string& id) {
    if (_iosSDK) return _iosSDK->ShowRewardVideo(id, std::to_string(UserInfo::getUserId()));
    if (_androidAd) return _androidAd->ShowRewardVideo(id);
    return !VIDEO_OFF && Host::adverts().showRewardVideo(id, callStaticMethod, closeCallStaticMethod);
}

bool VideoManager::_IsPlaying(std::string_view id) const {
    const auto key = GetKey(id);
    if (!key) logError("[VideoManager] a notice names a placement that is in no slot");
    return key && key == _playing;
}

void VideoManager::_Finish(bool result, int eventType) {
    const auto key = std::exchange(_playing, std::nullopt);
    if (!key) return;
    removeMask();
    if (_androidAd) {
        rowOf(*key).dispatchMediated({.result = result, .eventType = eventType});
    } else {
        rowOf(*key).dispatch({.result = result, .isClose = true});
    }
}

void VideoManager::callStaticMethod(const std::string& text) {
    VideoManager& manager = GetVideoManager();
    const auto [id, result] = readNotice(text);
    if (!manager._IsPlaying(id) || (result != "0" && result != "1")) return;
    if (std::exchange(manager._playedThrough, true)) return;
    rowOf(*manager._playing).dispatch({.result = result == "1", .isClose = false});
}

void VideoManager::closeCallStaticMethod(const std::string& text) {
    VideoManager& manager = GetVideoManager();
    const auto [id, result] = readNotice(text);
    if (manager._IsPlaying(id)) {
        manager._Finish(result != "0");
    } else if (!manager.GetKey(id)) {
        // The video has closed, so the player must get the screen back even if the notice names an unknown ad.
        manager._Finish(false);
    }
}

void VideoManager::noteLoaded(std::string_view id) {
    if (!_IsPlaying(id) || *_playing > runTurnTableadv) return;
    rowOf(*_playing).dispatch({.result = false, .isClose = false, .isLoad = true});
}

void VideoManager::noteMediated(std::string_view id, bool result, int eventType) {
    if (_IsPlaying(id)) _Finish(result, eventType);
}

VideoManager& GetVideoManager() { return Modules::lasting<VideoManager>(); }
