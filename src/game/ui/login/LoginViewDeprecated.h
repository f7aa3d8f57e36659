// The older registration view: a create-role panel that hears the server's answers itself. Its parent places it.
#pragma once

#include "game/ui/login/CreateRolePanel.h"

class LoginViewDeprecated : public CreateRolePanel {
public:
    static std::shared_ptr<LoginViewDeprecated> Create(const GC_NEED_REGISTER& data) {
        return std::make_shared<LoginViewDeprecated>(data);
    }
    explicit LoginViewDeprecated(const GC_NEED_REGISTER& data);
};
