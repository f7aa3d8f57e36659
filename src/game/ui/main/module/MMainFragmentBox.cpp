#include "game/ui/main/module/MMainFragmentBox.h"

#include "app/events/LinkEvents.h"
#include "app/layer/Toast.h"
#include "app/manager/EventManager.h"
#include "app/messages_cn/box/BoxMessages.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "app/utility/AskServer.h"

// The message fields that describe each box.
struct MMainFragmentBox::Fields {
    using Number = int GC_GET_BOX_INFO_MESSAGE::*;
    int rewardBox;
    Number fragments, capacity, openTimes, freeTimes, cost, promiseOpenings, promiseType;

    static const Fields& of(Types box) {
        using Info = GC_GET_BOX_INFO_MESSAGE;
        static constexpr Fields Silver{90001,
                                       &Info::boxFragmentNum,
                                       &Info::boxFragmentLimit,
                                       &Info::patchBoxOpenTimes,
                                       &Info::patchBoxFreeTimesLimit,
                                       &Info::patchBoxCost,
                                       &Info::patchLeftTimes,
                                       &Info::patchItemType};
        static constexpr Fields Gold{90002,
                                     &Info::cupboxFragmentNum,
                                     &Info::cupboxFragmentLimit,
                                     &Info::cupboxOpenTimes,
                                     &Info::cupboxFreeTimesLimit,
                                     &Info::cupboxCost,
                                     &Info::cupLeftTimes,
                                     &Info::cupItemType};
        return box == Cups ? Gold : Silver;
    }
};

void PullBoxInfo() {
    askServer<GC_GET_BOX_INFO_MESSAGE>(CG_GET_BOX_INFO_MESSAGE{}, [] {},
                                       {.isQuiet = true, .isLookUp = true, .isRepeatable = true});
}

MMainFragmentBox::MMainFragmentBox(Types box) : _box(box) {
    _replies += EventManager::addEventListener<GC_GET_BOX_INFO_MESSAGE>(this, &MMainFragmentBox::_OnInfo);
    _replies += EventManager::addEventListener<ASK_ANEW>([this] {
        if (_updateTimes > 0) PullBoxInfo();
    });
}

void MMainFragmentBox::_OnInfo(const GC_GET_BOX_INFO_MESSAGE& info) {
    const Fields& fields = Fields::of(_box);
    const int price = Price();
    _openTimes = info.*fields.openTimes;
    _freeTimes = info.*fields.freeTimes;
    _cost = info.*fields.cost;
    const Promise promise{info.*fields.promiseOpenings, info.*fields.promiseType};
    const bool isNewPromise = std::exchange(_promise, promise) != promise;
    if (++_updateTimes == 1) {
        _fragments = info.*fields.fragments;
        _capacity = info.*fields.capacity;
        update.emit();
    } else {
        SetFragments(info.*fields.fragments, info.*fields.capacity);
        if (price != Price()) update.emit();
    }
    if (isNewPromise) updateGetInfo.emit();
}

void MMainFragmentBox::SetFragments(int fragments, int capacity) {
    const bool isOtherSize = std::exchange(_capacity, capacity) != capacity;
    _add = fragments - std::exchange(_fragments, fragments);
    if (isOtherSize) return update.emit();
    if (_add != 0) now.emit();
}

bool MMainFragmentBox::Open() {
    const auto finish = [this] {
        update.emit();
        PullBoxInfo();
    };
    const auto onReply = [finish](const GC_GET_REWARD& reply) {
        if (reply.success == 0 || !reply.msg.empty()) Toast::show(LocalText(reply.msg));
        finish();
    };
    // A reward may be for something else, but a refusal never is.
    const auto isOwn = [id = Fields::of(_box).rewardBox](const GC_GET_REWARD& reply) {
        return reply.success == 0 || reply.boxId == id;
    };
    return askServer<GC_GET_REWARD>(CG_OPEN_BOX_MESSAGE{.boxType = _box}, onReply,
                                    {.isAnswer = answerWith<GC_GET_REWARD>(isOwn), .onGivenUp = finish});
}
