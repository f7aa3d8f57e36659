#include "game/ui/LoginViewDeprecated.h"

#include "app/manager/EventManager.h"
#include "app/scenes/Registration.h"

LoginViewDeprecated::LoginViewDeprecated(const GC_NEED_REGISTER& data) : CreateRolePanel(data) {
    using EventManager::addEventListener;
    keep(addEventListener<GC_REGISTER_ERR>(
        [this](const GC_REGISTER_ERR& reply) { ShowError(LocalText(reply.errMsg)); }));
    keep(addEventListener<GC_REGISTER_SUCCESS>(&Registration::storeId));
}
