#include "game/ui/dialog/BindPhoneDialog.h"

#include "app/layer/Toast.h"
#include "game/Enums.h"
#include "game/ui/ItemTile.h"
#include "game/ui/dialog/FormField.h"

BindPhoneDialog::BindPhoneDialog()
    : SmsCodeDialog({.titlePicture = "#dialog_bind_text.png",
                     .agreeText = "绑定",
                     .countdown = COUNTDOWNTIME,
                     .size = {698, 600},
                     .formY = -40}) {
    AddToRoot(createItemTile(ItemType::GOLD), {.at = Vec2{-80, 115}});
    AddToRoot(label("金币x5000", Style::Body), {.at = Vec2{-10, 115}, .anchor = Anchor::Left});
}

// The game server has no message for this binding, so the client grants none of the promised gold.
void BindPhoneDialog::_OnVerified(const std::string&) { Toast::show("account_binding_success"); }
