#include "game/buAdSDK/TopAdSDKAnd.h"

#include "Settings.h"
#include "app/layer/SceneOrder.h"
#include "app/sdk/VideoManager.h"
#include "engine/Actions.h"
#include "engine/Director.h"
#include "engine/Log.h"
#include "engine/Scene.h"
#include "engine/Sprite.h"

TopAdSDKAnd::TopAdSDKAnd() {
    if (!Host::adverts().luaInit(Settings::current().advertAppId, [this](auto& event) { _OnEventCallBack(event); })) {
        logError("[TopAdSDKAnd] the SDK could not be started");
    }
}

bool TopAdSDKAnd::ShowRewardVideo(const std::string& slotId) {
    _ResetId();
    _playSlot = slotId;
    _topAdslotId = slotId;
    if (Host::adverts().luaShowRewardVideo(slotId)) return true;
    _ResetId();
    return false;
}

bool TopAdSDKAnd::isAdReady() const { return Host::adverts().isAdReady().value_or(false); }

void TopAdSDKAnd::_OnEventCallBack(const Host::MediationEvent& event) {
    const EventCode code = event.eventType;
    logInfo("[TopAdSDKAnd] event {} of placement {}", static_cast<int>(code), event.slot);
    if (code == EventCode::Loading) return showLoadSign();
    if (code == EventCode::LoadSucceed) return _OnLoaded();
    if (code == EventCode::LoadFailed || code == EventCode::PlayFailed) hideLoadSign();
    if (event.slot != _playSlot) return;
    switch (code) {
        case EventCode::Start:
            _topAdslotId.reset();
            _play.started = true;
            break;
        case EventCode::End:
            _play.ended = true;
            break;
        case EventCode::Reward:
            _play.rewarded = true;
            break;
        case EventCode::Click:
            return _SendEventCallBack(_playSlot, true, code);
        case EventCode::Closed:
            return _SendEventCallBack(_playSlot, _play.started && _play.ended && _play.rewarded, code);
        case EventCode::LoadFailed:
        case EventCode::PlayFailed:
            return _SendEventCallBack(_playSlot, false, code);
        default:
            break;
    }
}

void TopAdSDKAnd::_OnLoaded() {
    hideLoadSign();
    if (!_topAdslotId || Host::adverts().luaShowRewardVideo(std::string(*_topAdslotId))) return;
    logError("[TopAdSDKAnd] the loaded advert could not be shown");
    _SendEventCallBack(_playSlot, false, EventCode::PlayFailed);
}

void TopAdSDKAnd::_SendEventCallBack(std::string slotId, bool result, EventCode eventType) {
    _ResetId();
    GetVideoManager().noteMediated(slotId, result, static_cast<int>(eventType));
}

void TopAdSDKAnd::_ResetId() {
    _playSlot.clear();
    _play = {};
    _topAdslotId.reset();
}

void TopAdSDKAnd::showLoadSign() {
    Scene* scene = Director::runningScene();
    if (!scene || scene->childByName(SpinnerName)) return;
    scene
        ->addChild(Sprite::create("#pb_reconnect_circle.png"),
                   {.at = Director::center(), .scale = 0.8f, .z = SceneOrder::Notice, .name = SpinnerName})
        ->runAction(Actions::forever(Actions::rotateBy(1, 360)));
}

void TopAdSDKAnd::hideLoadSign() {
    if (Scene* scene = Director::runningScene()) scene->removeChildByName(SpinnerName);
}
