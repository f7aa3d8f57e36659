#include "app/layer/luckdraw/components/LuckDrawButtonLayer.h"

#include <fmt/format.h>

#include "app/events/ShopEvents.h"
#include "app/layer/Toast.h"
#include "app/layer/luckdraw/components/LuckDrawLook.h"
#include "app/layer/luckdraw/data/LuckDrawDataManager.h"
#include "app/manager/EventManager.h"
#include "app/messages_cn/turnTable/TurnTableMessages.h"
#include "app/sdk/EventDataStatistics.h"
#include "app/sdk/VideoManager.h"
#include "app/utility/TimeTexts.h"
#include "engine/Sprite.h"
#include "engine/text/BitmapLabel.h"
#include "game/guide/GuideLayerViewData.h"
#include "game/ui/main/MainViewModule.h"

namespace {
using LuckDrawLook::LowerButton;
using LuckDrawLook::UpperButton;
using Guide = GuideLayerViewData;

constexpr const char* SpinningText = "转盘正在旋转中";
constexpr std::string_view FreeThaw = "isFreeRemoveCD";
constexpr float LowerText = 27;
constexpr float MarkedTextX = 30; // beside the sign of an ad
constexpr float CountdownY = 16;
constexpr Color CountdownGreen{99, 255, 117};

LuckDrawDataManager& wheelData() { return LuckDrawDataManager::getInstance(); }

bool isThawFree() {
    const auto& guide = MainViewModule::get().getNewGuide();
    return guide && (*guide)[FreeThaw].asInt() == 1;
}

bool isGuidedToDraw() {
    const Guide& guide = Guide::getInstance();
    return guide.isNeedGuide() && guide.checkCanStep(Guide::ViewStepID::LotteryStep2);
}

void drawPrize() {
    EventManager::dispatchEvent(LUCK_ENABLE_TOUCH_MASK{});
    if (Guide::getInstance().passStep(Guide::ViewStepID::LotteryStep2)) EventDataStatistics::event("guide_luckdraw");
    EventDataStatistics::event(
        "luckdraw_play",
        Json::object({{"playedTimes", fmt::format("playedTimes_{}", wheelData().drawTimesToday.get())}}));
    wheelData().Draw();
}

void thaw() {
    const bool isFree = isThawFree();
    if (isFree || GetVideoManager().VIDEO_OFF) {
        wheelData().Thaw();
    } else {
        GetVideoManager().showRewardVideo(VideoSlot::lotteryVideoplay);
        EventDataStatistics::event("luckdraw_remove_cd");
    }
    if (isFree) Guide::sendUpdateNewGuide(Json(*MainViewModule::get().getNewGuide()).set(FreeThaw, 0));
}

// During a draw, the buttons only tell that it is running.
TapHandler unlessDrawing(std::function<void()> act) {
    return [act = std::move(act)] { wheelData().isDrawing ? Toast::show(SpinningText) : act(); };
}

void exchangeForVideo() {
    if (!GetVideoManager().VIDEO_OFF) {
        EventDataStatistics::event(
            "luckdraw_view_change",
            Json::object({{"changeTimes", fmt::format("changeTimes_{}", wheelData().changeTimes.get())}}));
    }
    GetVideoManager().showOrGrant(VideoSlot::lotteryRenew);
}
} // namespace

LuckDrawButtonLayer::LuckDrawButtonLayer() {
    _thaw = createButton(LowerButton, "#luck_btn_yellow.png", "立即解冻", LowerText, thaw);
    _freeBatch = createButton(LowerButton, "#luck_btn_green.png", "换一批", LowerText,
                              unlessDrawing([] { EventManager::dispatchEvent(VIDEO_DRAW_CHANGE{}); }));
    _videoBatch =
        createButton(LowerButton, "#luck_btn_green.png", "换一批", LowerText, unlessDrawing(exchangeForVideo));
    _frozen = createButton(UpperButton, "#luck_btn_yellow.png", "转盘冻结中", 24,
                           unlessDrawing([] { Toast::show("转盘正在冰冻状态，请稍后重试。"); }));
    _limit = createButton(UpperButton, "#luck_btn_gray.png", "今日抽奖已达上限", 24,
                          unlessDrawing([] { Toast::show("今天抽奖次数已达上限，请明天再来"); }));
    _draw = createButton(UpperButton, "#luck_btn_yellow.png", "开始抽奖", 30, drawPrize);

    _thawVideo = LuckDrawLook::addVideoMark(*_thaw);
    LuckDrawLook::addVideoMark(*_videoBatch);
    _videoBatch->getLabel()->setX(MarkedTextX);
    _frozen->getNormalNode()->setOpacity(153);
    _frozen->getLabel()->setY(CountdownY);
    _countdown = _frozen->addChild(
        BitmapLabel::create({.font = "fonts/pb_outline_1.fnt", .color = CountdownGreen}),
        {.at = _frozen->size().center() - Vec2{0, CountdownY - 6}, .anchor = Anchor::Center, .scale = 0.656f});

    const auto refresh = [this](int) { updateDrawBtn(); };
    LuckDrawDataManager& data = wheelData();
    for (const Property<int>* state :
         {&data.restTime, &data.changeTimes, &data.freeChangeTimes, &data.drawTimesToday, &data.freeDrawTimes}) {
        keep(state->bind(refresh));
    }
    updateDrawBtn();
    playEntrance();
}

std::shared_ptr<UIButton> LuckDrawButtonLayer::createButton(Vec2 place, const char* face, const char* text, float size,
                                                            TapHandler onTap) {
    const auto button = addChild(UIButton::create(std::move(onTap)), place);
    button->initSpriteLabel(face, {.text = text, .size = size, .offset = {0, 3}, .outline = {Colors::Black, 3}});
    return button;
}

void LuckDrawButtonLayer::updateDrawBtn() {
    for (const auto& button : {_thaw, _freeBatch, _videoBatch, _frozen, _limit, _draw}) button->setVisible(false);
    markThawAsFree(isThawFree());
    const LuckDrawDataManager& data = wheelData();
    if (data.drawTimesToday.get() >= data.drawLimit.get()) return _limit->setVisible(true);
    if (const int rest = data.restTime.get(); rest > 0) {
        _thaw->setVisible(data.drawTimesToday.get() > 1);
        _frozen->setVisible(true);
        return _countdown->setString(timeInUnits(rest, 2));
    }
    _draw->setVisible(true);
    if (data.changeTimes.get() >= data.maxChangeTimes.get()) return;
    const bool isFree = data.freeChangeTimes.get() > 0;
    _freeBatch->setVisible(isFree && !isGuidedToDraw());
    _videoBatch->setVisible(!isFree);
}

void LuckDrawButtonLayer::markThawAsFree(bool isFree) {
    _thawVideo->setVisible(!isFree);
    _thaw->getLabel()->setX(isFree ? 0 : MarkedTextX);
}

void LuckDrawButtonLayer::playEntrance() {
    float delay = 0;
    for (const auto& button : {_thaw, _freeBatch, _videoBatch, _frozen, _limit, _draw}) {
        if (button->isVisible()) LuckDrawLook::bounceIn(*button, delay += 0.1f);
    }
}
