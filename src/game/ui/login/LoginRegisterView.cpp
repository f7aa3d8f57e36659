#include "game/ui/login/LoginRegisterView.h"

#include "app/layer/LoadingSign.h"
#include "app/layer/Toast.h"
#include "app/scenes/Registration.h"
#include "engine/Director.h"
#include "game/ui/login/CreateRolePanel.h"

LoginRegisterView::LoginRegisterView() : ViewContext("LoginRegisterView") {}

void LoginRegisterView::OnEnterContext(const ViewArgs& args) {
    ViewContext::OnEnterContext(args);
    Listen<GC_NEED_REGISTER>(&Registration::sendAutomatic);
    Listen<GC_REGISTER_ERR>(this, &LoginRegisterView::_OnReceiveError);
    Listen<GC_REGISTER_SUCCESS>(&Registration::storeId);
}

void LoginRegisterView::_AddAllElements(const GC_NEED_REGISTER& data) {
    _panel = Add(std::make_shared<CreateRolePanel>(data), {.at = Director::center()});
}

void LoginRegisterView::_OnReceiveError(const GC_REGISTER_ERR& reply) {
    if (_panel) return _panel->ShowError(LocalText(reply.errMsg));
    LoadingSign::hide();
    Toast::show(LocalText(reply.errMsg));
}
