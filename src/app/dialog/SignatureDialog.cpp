#include "app/dialog/SignatureDialog.h"

#include "app/events/PlayerEvents.h"
#include "app/layer/Toast.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "app/sdk/EventDataStatistics.h"
#include "app/utility/AskServer.h"
#include "app/utility/UserInfo.h"
#include "engine/Actions.h"
#include "engine/Director.h"
#include "engine/NineSlice.h"
#include "varogame/DialogFrame.h"

namespace {
constexpr Size SignatureBox{446, 160};
constexpr Size SignatureTouch{446, 150};
constexpr Vec2 SignaturePadding{23, 5};
constexpr size_t SignatureLength = 30;
} // namespace

SignatureDialog::SignatureDialog(DialogData data) : BaseDialog(std::move(data)) {
    _btnHeight = 70;
    setTitle("change_signature_title");
    const Vec2 place{_cx, 212};
    _bg->addChild(NineSlice::create("#public_white_fillet.png", SignatureBox), place)->setColor(DialogFrame::Panel);
    _input = _bg->addChild(EditBox::create({.size = SignatureTouch,
                                            .fontSize = 30,
                                            .color = Colors::Black,
                                            .placeholder = LocalText("enter_your_signature").resolve(),
                                            .maxLength = SignatureLength,
                                            .wraps = true,
                                            .padding = SignaturePadding,
                                            .onEvent =
                                                [this](EditBox::Event event) {
                                                    if (event == EditBox::Event::Began) slideTo(150);
                                                    if (event == EditBox::Event::Ended) slideTo(0);
                                                }}),
                           {.at = place, .name = "signatureBox"});
    setSureBtn();
    setCloseBtn();
}

void SignatureDialog::slideTo(float rise) {
    using namespace Actions;
    _bg->stopAllActions();
    _bg->runAction(ease(Ease::SineOut, moveTo(0.1f, Director::center() + Vec2{0, rise})));
}

void SignatureDialog::sureCallback() {
    const std::string signature = _input->text();
    if (signature.empty()) return Toast::show("ContentNoEmpty");
    const auto onReply = [dialog = Weak<SignatureDialog>(this), signature](const GC_RESET_SIGNATURE& reply) {
        if (reply.success != 1) return Toast::show(LocalText(reply.errMsg));
        UserInfo::setSignature(signature);
        EventManager::dispatchEvent(CHANGE_SIGNATURE_SUCCESS{signature});
        EventDataStatistics::event("changeSignatureSuccess");
        if (dialog) dialog->closeCallback();
    };
    askServer<GC_RESET_SIGNATURE>(CG_RESET_SIGNATURE{signature}, onReply);
}
