#include "app/dialog/BoundDialog.h"

#include "app/ui/GeneralButton.h"
#include "app/utility/UserInfo.h"
#include "engine/NineSlice.h"

namespace {
constexpr int BindingToGoogle = 4;

LocalText bindingQuestion(int bindingState) {
    if (bindingState == 1) return "是否将游客账号与微信账号绑定";
    if (bindingState == 2) return "是否将游客账号与QQ账号绑定";
    if (bindingState == BindingToGoogle) return "Binding your visitor account with google account";
    return {};
}
} // namespace

BoundDialog::BoundDialog(Data data)
    : BaseDialog({.sureCallback = std::move(data.sureCallback), .cancelCallback = std::move(data.cancelCallback)}) {
    _btnHeight = 90;
    if (data.type == BoundDialogType::loginBound) askAfterLogin();
    if (data.type > BoundDialogType::loginBound) offerBinding(std::move(data));
}

void BoundDialog::offerBinding(Data data) {
    setTitle("绑定充值");
    setContent(ReadyText(data.content));
    const auto addQQ = [&] { return addBindButton("绑定QQ", "bindQQ", std::move(data.boundQQCallback)); };
    const auto addWX = [&] { return addBindButton("绑定微信", "bindWX", std::move(data.boundWXCallback)); };
    if (data.type == BoundDialogType::wxAndqqBound) {
        const auto qq = addQQ();
        placePair(*qq, *addWX());
        setCloseBtn();
    } else {
        setCancelBtn();
        placePair(*_cancelBtn, *(data.type == BoundDialogType::wxBound ? addWX() : addQQ()));
    }
}

void BoundDialog::askAfterLogin() {
    const int state = UserInfo::tempBoundState();
    _data.needShowSureBtn = state == BindingToGoogle;
    setTitle("账号绑定");
    setContent(bindingQuestion(state));
    setCancelBtn();
    setSureBtn();
}

std::shared_ptr<UIButton> BoundDialog::addBindButton(const LocalText& text, std::string_view name,
                                                     std::function<void()> callback) {
    const auto bind = [this, callback = std::move(callback)] {
        if (callback) callback();
        closeCallback();
    };
    return _bg->addChild(getGeneralButton({.text = text,
                                           .buttonSize = {174, 70},
                                           .btnType = BUTTON_TYPE::CONTROL_BUTTON,
                                           .outlineSize = 2,
                                           .clickSelector = bind}),
                         {.name = name});
}
