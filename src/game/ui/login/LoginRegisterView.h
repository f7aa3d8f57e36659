// The login view's header view. It registers at once when the server asks, and leaves the name to the server.
#pragma once

#include "game/ui/ViewContext.h"

class CreateRolePanel;
struct GC_NEED_REGISTER;
struct GC_REGISTER_ERR;

class LoginRegisterView : public ViewContext {
public:
    LoginRegisterView();

    void OnEnterContext(const ViewArgs& args) override;
    // Lets the player choose a name instead.
    void _AddAllElements(const GC_NEED_REGISTER& data);

private:
    void _OnReceiveError(const GC_REGISTER_ERR& reply);

    Weak<CreateRolePanel> _panel;
};
