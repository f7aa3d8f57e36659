#include "game/ui/login/LoginViewDeprecated.h"

#include "app/manager/EventManager.h"
#include "app/scenes/Registration.h"

LoginViewDeprecated::LoginViewDeprecated(const GC_NEED_REGISTER& data) : CreateRolePanel(data) {
    listen<GC_REGISTER_ERR>(this, [this](const GC_REGISTER_ERR& reply) { ShowError(LocalText(reply.errMsg)); });
    listen<GC_REGISTER_SUCCESS>(this, &Registration::storeId);
}
