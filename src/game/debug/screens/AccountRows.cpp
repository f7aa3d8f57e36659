#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "engine/Director.h"
#include "engine/Scene.h"
#include "game/debug/screens/Rows.h"
#include "game/ui/EditProfileView.h"
#include "game/ui/GameCountinePopup.h"
#include "game/ui/Popup.h"
#include "game/ui/dialog/BindAuccessDialog.h"
#include "game/ui/dialog/BindPhoneDialog.h"
#include "game/ui/dialog/BindXingHeGame.h"
#include "game/ui/dialog/PhoneLoginDialog.h"
#include "game/ui/dialog/RegisterGenderDialog.h"
#include "game/ui/dialog/real/RealNameDialog.h"
#include "game/ui/dialog/real/RealNameEditBox.h"
#include "game/ui/dialog/real/RealNameRewards.h"
#include "game/ui/dialog/real/RealNameWarnThree.h"
#include "game/ui/level/LevelViewModule.h"
#include "game/ui/login/LoginViewDeprecated.h"

namespace DebugScreens {

namespace {
template <class T>
void popUpWithClose(const std::shared_ptr<T>& dialog) {
    dialog->AddClose();
    Popup::Enqueue(dialog);
}

constexpr Row AccountRows[] = {
    {"login_phone", [] { Popup::Enqueue(PhoneLoginDialog::Create()); }},
    {"login_role",
     [] {
         const auto view = LoginViewDeprecated::Create({{LongName}});
         Director::runningScene()->addChild(view, Director::center())->ShowError("NameLength");
     },
     Developers},
    {"login_gender", [] { Director::runningScene()->addChild(RegisterGenderDialog::Create()); }, Developers},
    {"login_continue",
     [] { Director::runningScene()->addChild(GameCountinePopup::Create(LevelViewModule::Tutorial + 10, 1234)); },
     Developers},
    {"account_phone", [] { Popup::Enqueue(BindPhoneDialog::Create()); }, Developers},
    {"account_partner", [] { Popup::Enqueue(BindXingHeGame::Create()); }},
    {"account_bound", [] { Popup::Enqueue(BindAuccessDialog::Create()); }},
    {"account_profile", [] { Popup::Enqueue(EditProfileView::Create({.nickName = ChineseName})); }},
    {"real_name", [] { popUpWithClose(RealNameDialog::Create()); }},
    {"real_name_form", [] { popUpWithClose(RealNameEditBox::Create()); }},
    {"real_name_notice",
     [] {
         const auto dialog = RealNameWarnThree::Create();
         dialog->AddAgreeButton();
         Popup::Enqueue(dialog);
     }},
    {"real_name_reward", [] { Popup::Enqueue(RealNameRewards::Create()); }},
};
} // namespace

std::span<const Row> accountRows() { return AccountRows; }

} // namespace DebugScreens
