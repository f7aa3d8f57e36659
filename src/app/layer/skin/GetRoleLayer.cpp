#include "app/layer/skin/GetRoleLayer.h"

#include "app/i18n/i18n.h"
#include "app/ui/GeneralButton.h"
#include "engine/ColorRect.h"
#include "engine/Director.h"
#include "engine/Sprite.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Arrange.h"
#include "varogame/BackKey.h"
#include "varogame/ButtonFactory.h"

GetRoleLayer::GetRoleLayer(int roleId, bool /*isWorn*/) {
    const Size screen = Director::size();
    addChild(ButtonFactory::touchFullScreenButton(), Director::center());
    addChild(ColorRect::create(Color::hex(0x3fe8f1), screen));
    addChild(cover(Sprite::create("bg_layer.png"), screen), Director::center());
    addChild(getGeneralButton({.text = "ok",
                               .buttonSize = {174, 70},
                               .btnType = BUTTON_TYPE::CONTROL_BUTTON,
                               .outlineSize = 2,
                               .clickSelector = [this] { _OnClickOk(); }}),
             {.at = Vec2{screen.width / 2, 0.1f * screen.height}, .name = "ok"});
    _AddFigure(roleId);
    const std::string folder = fmt::format("getRole_{}", i18n::getLangageFolder());
    addChild(Skeleton::create("spine/" + folder + "/getRole"), Vec2{screen.width / 2, 0.3f * screen.height})
        ->play("animation", false);
    onBackKey(*this, [this] { _OnClickOk(); });
}

void GetRoleLayer::_AddFigure(int roleId) {
    const Size screen = Director::size();
    const auto figure = addChild(Skeleton::create(fmt::format("spine/mainPlayer/{}", roleId)),
                                 Vec2{screen.width / 2, (130 - 10) * screen.height / 750});
    // If the figure has no skin of that name, it wears the normal one.
    if (!figure->setSkin(i18n::getRoleInfo(roleId).name)) figure->setSkin("normal");
    figure->play("await", true);
}

void GetRoleLayer::_OnClickOk() {
    if (_closeFunc) _closeFunc();
    removeFromParent();
}
